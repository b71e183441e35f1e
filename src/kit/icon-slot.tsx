import { isValidElement, type ComponentType, type ReactElement } from 'react'

/** An icon, given as its component or as an element. */
export type Icon = ComponentType<{ className?: string }> | ReactElement

export function IconSlot({ icon: Given }: { icon: Icon }) {
  return isValidElement(Given) ? Given : <Given />
}

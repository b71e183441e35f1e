import { isolated, withoutOverrides } from '@/core/translation/isolated'
import { RIGHT_TO_LEFT } from '@/kit/text-direction'

export type TextParameters = Record<string, number | string | boolean>

const PLACEHOLDER = /\{\{([A-Za-z0-9_]+)\}\}|\{([A-Za-z0-9_]+)\}/g

/**
 * Fills "{name}" and "{{name}}"; one without a value stays as written. Where both directions meet, each name and sum
 * keeps its own, and the words around it theirs.
 */
export function fillPlaceholders(text: string, parameters?: TextParameters): string {
  if (parameters === undefined) return text
  const meet = [text, ...Object.values(parameters)].some((part) => typeof part === 'string' && RIGHT_TO_LEFT.test(part))
  return text.replace(PLACEHOLDER, (written, double: string | undefined, single: string | undefined) => {
    const name = double ?? single ?? ''
    const value = Object.hasOwn(parameters, name) ? parameters[name] : undefined
    if (value === undefined) return written
    return meet && typeof value === 'string' && !/^\d*$/.test(value) ? isolated(value) : withoutOverrides(String(value))
  })
}

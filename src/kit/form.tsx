import type { ComponentProps } from 'react'
import { refusePress } from '@/kit/button'

type FormProps = Omit<ComponentProps<'form'>, 'onSubmit'> & { onSubmit: (form: HTMLFormElement) => void }

/** A form that its page sends itself: the browser doesn't leave for another address. */
export const Form = ({ onSubmit, ...form }: FormProps) => (
  <form
    onSubmit={(event) => {
      event.preventDefault()
      onSubmit(event.currentTarget)
    }}
    {...form}
  />
)

/** For what stands around a form: until the answer it goes on showing what was sent. The focus stays, too. */
export const staysAsSent = (isSending: boolean) =>
  isSending && { 'aria-disabled': true, onChangeCapture: refusePress, onClickCapture: refusePress }

import type { ComponentProps } from 'react'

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

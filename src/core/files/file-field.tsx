import { type ChangeEvent, type ComponentProps, useRef } from 'react'
import { Button } from '@/kit/button'

type FileFieldProps = Omit<ComponentProps<typeof Button>, 'onClick'> & {
  /** Media types and endings, as browsers take them: "image/*", ".zip". */
  accept?: string
  onChoose: (file: File) => void
  inputTestId?: string
}

/** A button that hands over a chosen file and is ready for the same one again; sending it is the page's part. */
export function FileField({ accept, onChoose, inputTestId, ...button }: FileFieldProps) {
  const chooser = useRef<HTMLInputElement>(null)
  function hand({ target }: ChangeEvent<HTMLInputElement>) {
    const [file] = target.files ?? []
    target.value = ''
    if (file !== undefined) onChoose(file)
  }
  return (
    <>
      <input ref={chooser} type="file" accept={accept} onChange={hand} hidden data-testid={inputTestId} />
      <Button variant="outline" {...button} onClick={() => chooser.current?.click()} />
    </>
  )
}

import { Fragment, type ReactNode } from 'react'

interface FilledTextProps {
  /** From `t` without parameters. */
  text: string
  /** What stands for "{{name}}", such as a sum in `Money`. */
  parts: Readonly<Record<string, ReactNode>>
}

/** A whole sentence of the catalogues with elements in its places, wherever a language puts them. */
export function FilledText({ text, parts }: FilledTextProps) {
  return text
    .split(/\{\{(\w+)\}\}/)
    .map((piece, index) => <Fragment key={index}>{index % 2 === 1 ? <bdi>{parts[piece]}</bdi> : piece}</Fragment>)
}

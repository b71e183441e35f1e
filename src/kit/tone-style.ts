/** Text in the colours that carry a meaning. */
export const toneStyle = {
  default: 'text-foreground',
  muted: 'text-muted-foreground',
  primary: 'text-primary-text',
  success: 'text-success',
  info: 'text-info',
  warning: 'text-warning',
  destructive: 'text-destructive-text',
  coin: 'text-coin',
}

export type Tone = keyof typeof toneStyle

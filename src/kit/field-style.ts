/** What every field that takes text or a choice looks like. 16 px of type keep iOS from zooming in. */
export const fieldStyle = [
  'w-full min-w-0 rounded-md border border-input bg-background/60 px-3 text-base text-foreground',
  'transition-colors duration-150 placeholder:text-muted-foreground',
  'focus-visible:border-ring focus-visible:outline-offset-0',
  'aria-invalid:border-destructive aria-invalid:outline-destructive aria-invalid:focus-visible:border-destructive disabled:cursor-not-allowed disabled:opacity-50',
].join(' ')

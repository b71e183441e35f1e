/** The dimmed page behind dialogs and sheets. */
export const backdropStyle =
  'fixed inset-0 z-50 bg-black/60 transition-opacity duration-200 data-ending-style:opacity-0 data-starting-style:opacity-0'

/** Holds a dialog: near the thumb on phones, in the middle on wide screens. */
export const dialogPlaceStyle =
  'fixed inset-0 z-50 flex items-end justify-center p-2 pt-[calc(env(safe-area-inset-top)+0.5rem)] pb-[calc(env(safe-area-inset-bottom)+0.5rem)] sm:items-center sm:p-6 sideways:p-2'

export const dialogPopupStyle = [
  'opens relative flex max-h-full max-w-full justify-center outline-none transition-[opacity,translate,scale] duration-200',
  'data-ending-style:translate-y-4 data-ending-style:opacity-0 data-starting-style:translate-y-4 data-starting-style:opacity-0',
  'sm:data-ending-style:translate-y-0 sm:data-ending-style:scale-97 sm:data-starting-style:translate-y-0 sm:data-starting-style:scale-97',
].join(' ')

/** A scrollbar that takes room is thin: a wide one would lie under the close button. */
export const dialogCardStyle =
  'rests flex w-[calc(100vw-1rem)] max-w-lg scrollbar-thin flex-col gap-4 overflow-y-auto overscroll-contain rounded-lg border bg-popover p-5 [--frame-top:-1.25rem] text-popover-foreground tall:scroll-pb-44 shadow-xl shadow-black/30 sm:w-[calc(100vw-3rem)]'

/** The buttons stay in sight below a long form; the shadows cover what passes above them and in the card's edge. */
export const dialogFooterStyle = [
  'flex flex-col-reverse gap-2 sm:flex-row sm:justify-end',
  'tall:sticky tall:bottom-0 tall:z-10 tall:bg-popover',
  'tall:shadow-[0_1.25rem_var(--popover),0_-0.5rem_0.5rem_var(--popover)]',
].join(' ')

/** Small panels beside their trigger: popovers, menus, selects. */
export const floatingStyle = [
  '*:rests max-h-(--available-height) max-w-(--available-width) origin-(--transform-origin) overflow-y-auto overscroll-contain rounded-lg border bg-popover text-popover-foreground shadow-lg shadow-black/25 outline-none',
  'transition-[opacity,scale] duration-150 data-ending-style:scale-95 data-ending-style:opacity-0 data-starting-style:scale-95 data-starting-style:opacity-0',
].join(' ')

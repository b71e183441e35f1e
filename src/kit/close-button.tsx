import { Dialog } from '@base-ui/react/dialog'
import { X } from 'lucide-react'
import { buttonVariants } from '@/kit/button'
import { cn } from '@/kit/cn'
import { useKitWords } from '@/kit/kit-words'

/** Closes the dialog or sheet around it, from the corner where its lines end. */
export function CloseButton({ className }: { className?: string }) {
  const { close } = useKitWords()
  return (
    <Dialog.Close
      aria-label={close}
      className={cn(
        buttonVariants({ variant: 'ghost', size: 'icon' }),
        'absolute end-2 top-2 bg-popover text-muted-foreground hover:bg-popover hover:text-foreground active:bg-popover',
        className,
      )}
    >
      <X />
    </Dialog.Close>
  )
}

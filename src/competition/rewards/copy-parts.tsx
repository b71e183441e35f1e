import { Check, Copy } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Input } from '@/kit/input'

const CopyIcon = ({ isCopied }: { isCopied: boolean }) => (isCopied ? <Check aria-hidden /> : <Copy aria-hidden />)

interface CopyProps {
  isCopied: boolean
  copyLabel: string
  onCopy: () => void
}

/** A code or an address that is there to be passed on, with a button that copies it. */
export function CopyField({ isCopied, copyLabel, onCopy, className, children, ...props }: ComponentProps<'input'> & CopyProps) {
  return (
    <div className="flex gap-2">
      <Input readOnly dir="ltr" className={cn('min-w-0 flex-1 font-mono text-sm', className)} {...props} />
      <Button variant="outline" size="icon" aria-label={copyLabel} onClick={onCopy} data-testid={`button-copy-${props.id}`}>
        <CopyIcon isCopied={isCopied} />
      </Button>
      {children}
    </div>
  )
}

/** The reference under which the last claim was credited. */
export function ReferenceCard({ label, reference, isCopied, copyLabel, onCopy }: CopyProps & { label: string; reference: string }) {
  return (
    <Card data-testid="card-last-reference">
      <CardContent className="flex flex-wrap items-center justify-between gap-x-4 gap-y-3">
        <div className="flex min-w-0 flex-col gap-0.5">
          <span className="text-xs text-muted-foreground">{label}</span>
          <bdi className="font-mono text-sm break-all">{reference}</bdi>
        </div>
        <Button variant="outline" size="sm" onClick={onCopy} data-testid="button-copy-reference">
          <CopyIcon isCopied={isCopied} />
          {copyLabel}
        </Button>
      </CardContent>
    </Card>
  )
}

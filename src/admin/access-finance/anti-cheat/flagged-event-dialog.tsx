/*
 * Shows one flagged gift event in a dialog and lets staff copy its transaction reference. The
 * parent holds the chosen event and passes null when none is chosen; RecordDialog receives that
 * record and hands the event to the render function for its fields. Copying ends in a toast for
 * success or for failure, so the result is visible either way.
 */
import { Copy } from 'lucide-react'
import type { FlaggedGiftEvent } from '@/admin/access-finance/anti-cheat/gift-reports'
import { PlayerName } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { copyText } from '@/core/links/copy-text'
import { formatUsd } from '@/core/money/money'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { toast } from '@/kit/toast-manager'

/**
 * The toast waits for copyText to answer, so success is not announced before the copy has been
 * reported as done.
 */
async function copyReference(reference: string): Promise<void> {
  if (await copyText(reference)) toast({ title: 'Reference copied', description: 'Transaction reference copied to clipboard.' })
  else toast({ variant: 'destructive', title: 'Copy failed', description: 'Unable to copy reference ID.' })
}

export function FlaggedEventDialog({ event, onClose }: { event: FlaggedGiftEvent | null; onClose: () => void }) {
  // The key joins player, time and reference because the event carries no id of its own, and the
  // reference can be empty. With an empty reference the fallback text is shown and the button is
  // disabled, so copyReference isn't called with nothing to copy.
  return (
    <RecordDialog
      record={event}
      keyOf={({ userId, createdAt, reference }) => `${userId} ${createdAt} ${reference}`}
      onClose={onClose}
      title="Flagged Event Details"
      description="Inspect selected anti-cheat event and copy the reference for deeper trace lookup."
    >
      {({ userId, type, amount, createdAt, reference }) => (
        <>
          <DetailList>
            <Detail label="User:">
              <PlayerName player={userId} className="font-mono" />
            </Detail>
            <Detail label="Type:">{type}</Detail>
            <Detail label="Amount:">
              <Money>{formatUsd(amount)}</Money>
            </Detail>
            <Detail label="Time:">{momentText(createdAt)}</Detail>
          </DetailList>
          <div className="flex items-center gap-3 rounded-md bg-muted p-3 text-sm">
            <bdi className="min-w-0 flex-1 font-mono wrap-anywhere">{reference || 'No reference attached'}</bdi>
            <Button variant="outline" size="sm" disabled={reference === ''} onClick={() => void copyReference(reference)}>
              <Copy aria-hidden /> Copy
            </Button>
          </div>
        </>
      )}
    </RecordDialog>
  )
}

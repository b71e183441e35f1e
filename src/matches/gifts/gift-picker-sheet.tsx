import { useQuery } from '@tanstack/react-query'
import { Check, Gift, SendHorizontal } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { type ChallengeSeat, formatChallengeAmount } from '@/challenges/challenge-records'
import { type GiftInventoryItem, giftInventoryQuery } from '@/challenges/gift-shop/gift-inventory'
import { useApiAction } from '@/core/actions/use-api-action'
import { useTerms } from '@/core/actions/use-terms'
import { giftLook } from '@/core/gifts/gift-looks'
import { type GiftRecord, giftsQuery } from '@/core/gifts/gift-reads'
import { ProjectCurrencySymbol } from '@/core/money/project-currency'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { wait } from '@/core/helpers/wait'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { Sheet, SheetContent, SheetHeader, SheetTitle } from '@/kit/sheet'
import { Skeleton } from '@/kit/skeleton'
import { Spinner } from '@/kit/spinner'

export type SendGift = (giftId: string, recipientId: string, gift: { price: number; name: string }) => void

const MOST_GIFTS = 12

interface GiftPickerSheetProps {
  seats: readonly ChallengeSeat[]
  open: boolean
  onClose: () => void
  onSendGift: SendGift
  disabled?: boolean
  /** The player for whom the sheet was opened. */
  suggestedId?: string
}

interface Recipient {
  id: string
  name: string
  initial: string
  avatar: string | null | undefined
}

function recipientOf({ id, seat, name, player }: ChallengeSeat): Recipient {
  const known = name.trim()
  const initial = [...(known || String(seat))][0]?.toUpperCase() ?? ''
  return { id, name: known || `Player ${seat}`, initial, avatar: player?.avatarUrl }
}

const SENDING_SHOWS = 400

/** How many of a gift the sender has bought before: these are sent first, without a new payment. */
const ownedOf = (shelf: readonly GiftInventoryItem[] | undefined, giftId: string | null) =>
  shelf?.find((item) => item.giftId === giftId)?.quantity ?? 0

export function GiftPickerSheet({ seats, open, onClose, onSendGift, disabled = false, suggestedId }: GiftPickerSheetProps) {
  const { t, localized } = useI18n()
  const { user } = useAuth()
  const read = { ...giftsQuery, enabled: open }
  const { data: catalogue, isPending, error, refetch } = useQuery(read)
  const inventory = { ...giftInventoryQuery, enabled: open && user !== null }
  const { data: shelf } = useQuery(inventory)
  const [giftId, setGiftId] = useState<string | null>(null)
  const [recipientId, setRecipientId] = useState<string | null>(null)
  const [wasOpen, setWasOpen] = useState(open)

  const gifts = (catalogue ?? []).filter(({ isActive }) => isActive).slice(0, MOST_GIFTS)
  const recipients = seats.filter(({ id }) => id !== String(user?.id)).map(recipientOf)
  const picked = recipients.find(({ id }) => id === recipientId)
  const suggested = recipients.find(({ id }) => id === suggestedId)
  const recipient = picked ?? suggested ?? (recipients.length === 1 ? recipients[0] : undefined)
  const gift = gifts.find(({ id }) => id === giftId)
  const nameOf = ({ name, nameAr }: GiftRecord) => localized(name, nameAr)

  if (open !== wasOpen) {
    setWasOpen(open)
    // The sheet was opened for a player: the one picked last time mustn't get the gift.
    if (open && suggested) setRecipientId(null)
  }

  const price = useTerms(read, (offered) => offered?.find(({ id }) => id === giftId)?.price, t('common.priceChanged'))
  const isOwned = useTerms(inventory, (own) => ownedOf(own, giftId) > 0, t('common.priceChanged'))
  const sending = useApiAction(
    async ([chosen, to]: [GiftRecord, Recipient]) => {
      onSendGift(chosen.id, to.id, { price: chosen.price, name: chosen.name })
      await wait(SENDING_SHOWS)
    },
    {
      terms: [price, isOwned],
      then: () => {
        setGiftId(null)
        onClose()
      },
    },
  )

  return (
    // A gift that is being sent is paid even if the sheet closes: it stays open until then.
    <Sheet open={open} onOpenChange={() => !sending.isSending && onClose()}>
      <SheetContent side="bottom" data-testid="gift-picker">
        <SheetHeader className="shrink-0">
          <SheetTitle className="flex items-center gap-2">
            <Gift className="size-5 text-primary-text" aria-hidden />
            {localized('Send Gift', 'إرسال هدية')}
          </SheetTitle>
          <p className="text-sm text-muted-foreground">
            {localized(
              'Choose a gift and recipient, then send instantly in the live match',
              'اختر الهدية والمستلم ثم أرسل مباشرة داخل المباراة',
            )}
          </p>
        </SheetHeader>

        <section className="flex shrink-0 flex-col gap-2">
          <h3 className="text-sm font-medium">{localized('Choose recipient', 'اختر المستلم')}</h3>
          <div className="grid grid-cols-2 gap-2">
            {recipients.map((seat) => (
              <RecipientButton
                key={seat.id}
                recipient={seat}
                isChosen={seat.id === recipient?.id}
                onPress={() => setRecipientId(seat.id === recipientId ? null : seat.id)}
              />
            ))}
          </div>
        </section>

        <div className="-mx-3 -my-2 min-h-52 flex-1 overflow-y-auto overscroll-contain px-3 py-2">
          <div className="grid grid-cols-2 gap-2 min-[20rem]:grid-cols-3">
            {isPending && Array.from({ length: 6 }, (_, index) => <Skeleton key={index} className="h-28" />)}
            {gifts.map((offered) => (
              <GiftCard
                key={offered.id}
                gift={offered}
                owned={ownedOf(shelf, offered.id)}
                name={nameOf(offered)}
                isPicked={offered === gift}
                disabled={disabled}
                onPress={() => setGiftId(offered.id === giftId ? null : offered.id)}
              />
            ))}
          </div>
          {error && !catalogue && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
          {catalogue && gifts.length === 0 && (
            <p className="py-8 text-center text-sm text-muted-foreground">
              {localized('No gifts available right now', 'لا توجد هدايا متاحة الآن')}
            </p>
          )}
        </div>

        <footer className="flex shrink-0 flex-col gap-3 border-t pt-3">
          <div className="flex gap-x-4 text-sm max-[20rem]:flex-col">
            <Choice label={localized('Recipient:', 'المستلم:')}>
              {recipient?.name ?? localized('Not selected', 'غير محدد')}
            </Choice>
            <Choice label={localized('Gift:', 'الهدية:')}>{gift ? nameOf(gift) : localized('Not selected', 'غير محددة')}</Choice>
          </div>
          <Button
            size="lg"
            disabled={!gift || !recipient || disabled || sending.isSending}
            onClick={() => gift && recipient && sending.run([gift, recipient])}
            data-testid="button-send-gift-fullscreen"
          >
            {sending.isSending ? (
              <>
                <Spinner /> {localized('Sending...', 'جاري الإرسال...')}
              </>
            ) : gift ? (
              <>
                <SendHorizontal className="rtl:-scale-x-100" aria-hidden />
                <span className="min-w-0 truncate">
                  {localized('Send', 'إرسال')} <bdi>{nameOf(gift)}</bdi>
                </span>
                <Badge className="bg-black/15 text-current">
                  <GiftCost gift={gift} owned={ownedOf(shelf, gift.id)} />
                </Badge>
              </>
            ) : (
              localized('Select a gift', 'اختر هدية')
            )}
          </Button>
        </footer>
      </SheetContent>
    </Sheet>
  )
}

/** What a gift costs, or how many of it are there to be sent. */
function GiftCost({ gift, owned }: { gift: GiftRecord; owned: number }) {
  if (owned > 0) return <span className="tabular">x{owned}</span>
  return <Money>{formatChallengeAmount(gift.price, 'project')}</Money>
}

function Choice({ label, children }: { label: string; children: ReactNode }) {
  return (
    <p className="flex min-w-0 flex-1 gap-1.5">
      <span className="shrink-0 text-muted-foreground">{label}</span>
      <span dir="auto" className="truncate font-medium">
        {children}
      </span>
    </p>
  )
}

const choiceStyle =
  'relative flex min-w-0 items-center rounded-lg border bg-card p-2 outline-none transition-[border-color,background-color,scale] duration-150 enabled:hover:bg-muted focus-visible:outline-2 focus-visible:outline-ring disabled:opacity-50'
const chosenStyle = 'border-primary bg-primary/12 enabled:hover:bg-primary/12'

interface RecipientButtonProps {
  recipient: Recipient
  isChosen: boolean
  onPress: () => void
}

function RecipientButton({ recipient, isChosen, onPress }: RecipientButtonProps) {
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      onClick={onPress}
      className={cn(choiceStyle, 'min-h-12 gap-2 text-start', isChosen && chosenStyle)}
      data-testid={`gift-recipient-${recipient.id}`}
    >
      <Avatar name={recipient.name} letters={recipient.initial} src={recipient.avatar} size={32} aria-hidden />
      <span className="flex min-w-0 flex-1">
        <span dir="auto" className="truncate text-sm font-medium">
          {recipient.name}
        </span>
      </span>
      {isChosen && <Check className="size-4 shrink-0 text-primary-text" aria-hidden />}
    </button>
  )
}

const motions: Readonly<Record<string, string>> = { spin: 'motion-safe:animate-spin', rain: 'motion-safe:animate-bounce' }

interface GiftCardProps {
  gift: GiftRecord
  owned: number
  name: string
  isPicked: boolean
  disabled: boolean
  onPress: () => void
}

function GiftCard({ gift, owned, name, isPicked, disabled, onPress }: GiftCardProps) {
  const { icon: Icon, tile } = giftLook(gift.iconUrl)
  const motion = motions[gift.animationType] ?? 'motion-safe:animate-pulse'
  return (
    <button
      type="button"
      aria-pressed={isPicked}
      disabled={disabled}
      onClick={onPress}
      className={cn(choiceStyle, 'flex-col gap-1 px-1 py-2.5 text-center', isPicked && [chosenStyle, 'z-10 scale-105'])}
      data-testid={`gift-${gift.id}`}
    >
      <span className={cn('flex size-11 items-center justify-center rounded-lg', tile)}>
        <Icon className={cn('size-6', isPicked && motion)} aria-hidden />
      </span>
      <span dir="auto" className="max-w-full truncate text-sm font-medium">
        {name}
      </span>
      <span dir="ltr" className="flex items-center gap-1 text-xs text-muted-foreground">
        {owned === 0 && (
          <span aria-hidden>
            <ProjectCurrencySymbol />
          </span>
        )}
        <GiftCost gift={gift} owned={owned} />
      </span>
      {isPicked && (
        <span className="absolute -end-1 -top-1 flex size-5 items-center justify-center rounded-full bg-primary text-primary-foreground">
          <Check className="size-3.5" strokeWidth={3} aria-hidden />
        </span>
      )}
    </button>
  )
}

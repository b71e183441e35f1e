import { Images, Timer } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { briefAmount } from '@/core/money/money'
import { readNumber } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DetailList, Detail } from '@/kit/detail-list'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Skeleton } from '@/kit/skeleton'
import { toast } from '@/kit/toast-manager'
import type { ChatFeature, ChatFeatureView } from '@/messaging/chat/paid/chat-features'

interface FeatureTexts {
  icon: typeof Timer
  title: TranslationKey
  description: TranslationKey
  benefits: readonly TranslationKey[]
  done: TranslationKey
}

const texts: Record<ChatFeature, FeatureTexts> = {
  media: {
    icon: Images,
    title: 'chat.buyMedia',
    description: 'chat.buyMediaDesc',
    benefits: ['chat.mediaBenefit1', 'chat.mediaBenefit2', 'chat.mediaBenefit3', 'chat.yoursForGood'],
    done: 'chat.mediaBought',
  },
  'auto-delete': {
    icon: Timer,
    title: 'chat.buyAutoDelete',
    description: 'chat.buyAutoDeleteDesc',
    benefits: ['chat.autoDeleteBenefit1', 'chat.autoDeleteBenefit2', 'chat.autoDeleteBenefit3', 'chat.yoursForGood'],
    done: 'chat.autoDeleteBought',
  },
}

interface FeaturePurchaseDialogProps {
  feature: ChatFeature
  open: boolean
  onOpenChange: (open: boolean) => void
  onBought?: () => void
  view: ChatFeatureView
}

export function FeaturePurchaseDialog({ feature, open, onOpenChange, onBought, view }: FeaturePurchaseDialogProps) {
  const { t } = useI18n()
  const [isBuying, setBuying] = useState(false)
  const { icon: Icon, title, description, benefits, done } = texts[feature]
  // The status may tell, while the dialog is open, that the player has the feature already.
  const isOpen = open && view.status?.hasAccess !== true
  const buy = async (price: number) => {
    setBuying(true)
    const result = await view.purchase()
    setBuying(false)
    if (result.success) {
      onOpenChange(false)
      onBought?.()
      toast({ title: t(done), description: briefAmount(price, 'USD') })
    }
    return result
  }
  const list = (
    <ul className="flex flex-col gap-1.5 text-sm">
      {benefits.map((benefit) => (
        <li key={benefit}>✅ {t(benefit)}</li>
      ))}
    </ul>
  )
  return (
    <Dialog open={isOpen} onOpenChange={onOpenChange} dismissible={!isBuying}>
      <DialogContent data-testid={`dialog-buy-${feature}`}>
        <DialogHeader>
          <DialogTitle className="flex items-center gap-2">
            <Icon className="size-5 shrink-0 text-primary-text" aria-hidden />
            {t(title)}
          </DialogTitle>
          <DialogDescription>{t(description)}</DialogDescription>
        </DialogHeader>
        {view.status !== undefined ? (
          <Offer price={view.status.price} isBuying={isBuying} onBuy={buy} onCancel={() => onOpenChange(false)}>
            {list}
          </Offer>
        ) : (
          <>
            {view.error === null ? (
              <Skeleton className="h-22 w-full" />
            ) : (
              <QueryErrorState error={view.error} onRetry={view.readAgain} compact />
            )}
            {list}
          </>
        )}
      </DialogContent>
    </Dialog>
  )
}

interface OfferProps {
  /** What stands between the price and the buttons. */
  children: ReactNode
  price: number
  isBuying: boolean
  onBuy: (price: number) => ReturnType<ChatFeatureView['purchase']>
  onCancel: () => void
}

function Offer({ children, price, isBuying, onBuy, onCancel }: OfferProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const [error, setError] = useState<string | null>(null)
  const balance = readNumber(user?.balance)
  // Where it isn't known, the server judges.
  const isCovered = balance === undefined || balance >= price
  const sum = (amount: number) => briefAmount(amount, 'USD')

  const buy = async () => {
    setError(null)
    const result = await onBuy(price)
    if (!result.success) setError(result.error)
  }
  return (
    <>
      <DetailList className="rounded-lg bg-muted px-4">
        <Detail label={t('p2p.price')}>
          <Money>{sum(price)}</Money>
        </Detail>
        <Detail label={t('play.yourBalance')}>
          <Money tone={isCovered ? 'success' : 'destructive'}>{balance === undefined ? '–' : sum(balance)}</Money>
        </Detail>
      </DetailList>
      {children}
      {error !== null && (
        <p role="alert" className="text-sm text-destructive-text">
          {error}
        </p>
      )}
      <DialogFooter>
        <Button variant="secondary" onClick={onCancel} disabled={isBuying}>
          {t('common.cancel')}
        </Button>
        <Button onClick={() => void buy()} loading={isBuying} disabled={!isCovered} data-testid="button-buy-chat-feature">
          {isBuying && t('chat.buying')}
          {!isBuying && !isCovered && t('chat.tooLittleMoney')}
          {!isBuying && isCovered && (
            <Money className="whitespace-normal">{t('chat.buyFor', { price: sum(price) })}</Money>
          )}
        </Button>
      </DialogFooter>
    </>
  )
}

import { useQuery, type UseQueryResult } from '@tanstack/react-query'
import { Gift } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { type GiftInventoryItem, giftInventoryQuery } from '@/challenges/gift-shop/gift-inventory'
import { lastRead } from '@/core/api/last-read'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useTerms } from '@/core/actions/use-terms'
import { soldGiftLook } from '@/core/gifts/gift-looks'
import { type GiftRecord, giftsQuery, readGifts } from '@/core/gifts/gift-reads'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { coinWalletQuery, moneyKeys } from '@/wallet/wallet-reads'

function GiftIcon({ name }: { name: string }) {
  const { icon: Icon, tile } = soldGiftLook(name)
  return (
    <span className={`flex size-11 items-center justify-center rounded-lg ${tile}`} aria-hidden>
      <Icon className="size-6" />
    </span>
  )
}

const soldGifts = (answer: unknown) => readGifts(answer).filter(({ isActive }) => isActive)

/** Sells gifts one at a time, and shows those that wait to be sent in a match. */
export function GiftShopDialog({ open, onOpenChange }: { open: boolean; onOpenChange: (open: boolean) => void }) {
  const { t } = useI18n()
  const gifts = useQuery({ ...giftsQuery, select: soldGifts })
  const inventory = useQuery(giftInventoryQuery)
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle className="flex items-center gap-2">
            <Gift className="size-5 shrink-0 text-primary-text" aria-hidden /> {t('challenges.giftShop')}
          </DialogTitle>
          <DialogDescription>{t('challenges.giftShopDesc')}</DialogDescription>
        </DialogHeader>
        <CoinsLeft />
        <Shelves gifts={gifts} inventory={inventory} />
      </DialogContent>
    </Dialog>
  )
}

/** Every purchase is one press: the player sees what is left. */
function CoinsLeft() {
  const { t } = useI18n()
  const { user } = useAuth()
  const coins = useQuery({ ...coinWalletQuery, enabled: user !== null })
  if (coins.data === undefined) return null
  const total = lastRead(coins)?.total
  return (
    <p className="flex items-center justify-between flex-wrap gap-x-4 rounded-lg bg-muted px-4 py-3 text-sm" data-testid="text-coins-left">
      {t('wallet.availableBalance')}
      {total === undefined ? '–' : <ProjectCurrencyAmount amount={total} className="text-base font-semibold" />}
    </p>
  )
}

interface ShelvesProps {
  gifts: UseQueryResult<GiftRecord[]>
  inventory: UseQueryResult<GiftInventoryItem[]>
}

function Shelves({ gifts, inventory }: ShelvesProps) {
  const { t } = useI18n()
  const [tab, setTab] = useState('shop')
  return (
    <Tabs value={tab} onValueChange={setTab}>
      <TabsList>
        <TabsTrigger value="shop">{t('challenges.shop')}</TabsTrigger>
        <TabsTrigger value="inventory">{t('challenges.inventory')}</TabsTrigger>
      </TabsList>
      <TabsContent value="shop" className="h-[min(24rem,50dvh)] overflow-y-auto">
        <Gifts
          read={gifts}
          columns="grid-cols-2"
          empty={t('challenges.noGiftsToBuy')}
        >
          {(gift) => <GiftCard key={gift.id} gift={gift} />}
        </Gifts>
      </TabsContent>
      <TabsContent value="inventory" className="h-[min(24rem,50dvh)] overflow-y-auto">
        <Gifts
          read={inventory}
          columns="grid-cols-3"
          empty={t('challenges.noGifts')}
          action={{ label: t('challenges.shop'), onClick: () => setTab('shop') }}
        >
          {(item) => <InventoryCard key={item.id} item={item} />}
        </Gifts>
      </TabsContent>
    </Tabs>
  )
}

interface GiftsProps<Item> {
  read: UseQueryResult<Item[]>
  columns: string
  empty: string
  /** The button of an empty list. */
  action?: { label: string; onClick: () => void }
  children: (item: Item) => ReactNode
}

function Gifts<Item>({ read, columns, empty, action, children }: GiftsProps<Item>) {
  if (read.isPending) {
    return (
      <div className={`grid gap-2 ${columns}`}>
        {Array.from({ length: 6 }, (_, index) => (
          <Skeleton key={index} className="h-36" />
        ))}
      </div>
    )
  }
  if (read.data === undefined) return <QueryErrorState error={read.error} onRetry={() => void read.refetch()} />
  if (read.data.length === 0) return <EmptyState icon={Gift} title={empty} action={action} />
  return <div className={`grid gap-2 ${columns}`}>{read.data.map(children)}</div>
}

const cardStyle = 'flex min-w-0 flex-col items-center gap-1 rounded-lg border p-3 text-center'

function GiftCard({ gift }: { gift: GiftRecord }) {
  const { t, localized } = useI18n()
  // The time makes each press a new input: two presses buy two gifts.
  const buy = useApiAction((_press: number) => sendApiRequest('POST', '/api/gifts/purchase', { giftId: gift.id, quantity: 1 }), {
    terms: [useTerms(giftsQuery, (gifts) => gifts?.find(({ id }) => id === gift.id)?.price, t('common.priceChanged'))],
    done: { title: t('common.success'), description: t('challenges.giftPurchased') },
    refreshes: [giftInventoryQuery.queryKey, ...moneyKeys],
    failed: t('challenges.unexpectedError'),
    lost: t('challenges.giftNoAnswer'),
  })
  return (
    <div className={cardStyle} data-testid={`card-gift-${gift.id}`}>
      <GiftIcon name={gift.iconUrl} />
      <span dir="auto" className="max-w-full truncate text-sm font-medium">
        {localized(gift.name, gift.nameAr)}
      </span>
      <span className="text-xs text-muted-foreground">
        <bdi>
          {gift.coinValue} {gift.coinValue === 1 ? 'coin' : 'coins'}
        </bdi>
      </span>
      <Button
        size="sm"
        variant="secondary"
        className="mt-1 w-full"
        onClick={() => buy.run(performance.now())}
        data-testid={`button-buy-${gift.id}`}
      >
        <ProjectCurrencyAmount amount={gift.price} />
      </Button>
    </div>
  )
}

function InventoryCard({ item }: { item: GiftInventoryItem }) {
  const { localized } = useI18n()
  return (
    <div className={cardStyle} data-testid={`card-inventory-${item.giftId}`}>
      <GiftIcon name={item.iconUrl} />
      <span dir="auto" className="max-w-full truncate text-sm font-medium">
        {localized(item.giftName, item.giftNameAr)}
      </span>
      <Badge variant="secondary" className="tabular">
        x{item.quantity}
      </Badge>
    </div>
  )
}

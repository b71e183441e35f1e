/*
 * Lists the payment methods a trader has stored, with a button for adding one and a delete button
 * in each row. The list and the add dialog share one state object from the parent, so the button
 * merely sets the open flag there. A row doesn't take itself out after a delete: its request names
 * the reads to refresh, and the list follows from the data.
 */
import { BadgeCheck, Plus, Trash2, WalletCards } from 'lucide-react'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Section } from '@/kit/page'
import { useHeldRows } from '@/kit/use-held-rows'
import { WrittenText } from '@/kit/written-text'
import { MethodIcon, methodNames } from '@/trading/method-look'
import { AddMethodDialog } from '@/trading/settings/add-method-dialog'
import type { OwnMethodsState } from '@/trading/settings/use-own-methods'
import type { P2PPaymentMethod } from '@/trading/trading-records'

/** Where the trader is paid. */
export function OwnMethods({ methods }: { methods: OwnMethodsState }) {
  const { t } = useI18n()
  const { own } = methods
  // The rows drawn are the ones this hook returns, not own.data itself. It tells them apart by id
  // and needs both list on the card and left on each row's wrapper.
  const { rows, list, left } = useHeldRows(own.data ?? [], ({ id }) => id)
  // Empty and failed are told apart by own.data, not by rows: a loaded empty array shows the empty
  // state, and missing data shows the error with a retry. If a refetch fails while older data is
  // there, the list stays.
  return (
    <Section
      title={t('p2p.settings.paymentMethods')}
      description={t('p2p.settings.paymentMethodsDesc')}
      actions={
        <Button onClick={() => methods.setOpen(true)} data-testid="button-add-payment">
          <Plus aria-hidden />
          {t('p2p.settings.addPayment')}
        </Button>
      }
    >
      {own.isPending ? (
        <ListSkeleton rows={2} />
      ) : (
        <ListCard ref={list}>
          {rows.map((method) => (
            <div key={method.id} {...left(method)}>
              <MethodRow method={method} />
            </div>
          ))}
          {own.data?.length === 0 && <EmptyState icon={WalletCards} title={t('p2p.settings.noPaymentMethods')} />}
          {!own.data && <QueryErrorState error={own.error} onRetry={() => void own.refetch()} />}
        </ListCard>
      )}
      <AddMethodDialog methods={methods} />
    </Section>
  )
}

/**
 * Each row has an action of its own, so a running delete shows on that row's button alone.
 */
function MethodRow({ method }: { method: P2PPaymentMethod }) {
  const { t } = useI18n()
  const { title, detail } = methodNames(method)
  // Offer eligibility is read under its own key, so it has to be named here beside the method list
  // to be refreshed after a delete.
  const removal = useApiAction(() => sendApiRequest('DELETE', apiPath`/api/p2p/payment-methods/${method.id}`), {
    refreshes: [['/api/p2p/payment-methods'], ['/api/p2p/offer-eligibility']],
    done: { title: t('common.success'), description: t('p2p.settings.paymentDeleted') },
  })
  // Title, detail and account number sit in bdi elements because each may run in another direction
  // than the page, and without them Latin and Arabic text could reorder each other. The delete
  // button's label includes the title, so screen readers can tell the rows' buttons apart.
  return (
    <ListRow
      data-testid={`payment-method-${method.id}`}
      media={<MethodIcon type={method.type} />}
      title={
        <span className="flex flex-wrap items-center gap-2">
          <bdi>
            <WrittenText>{title}</WrittenText>
          </bdi>
          {method.countryCode && <Badge variant="outline">{method.countryCode}</Badge>}
          {method.isVerified && <BadgeCheck className="size-4 text-success" role="img" aria-label={t('p2p.profile.verified')} />}
        </span>
      }
      description={
        <>
          {detail && <bdi className="block wrap-anywhere">{detail}</bdi>}
          <bdi className="block font-mono wrap-anywhere">
            <WrittenText>{method.accountNumber}</WrittenText>
          </bdi>
        </>
      }
      end={
        <Button
          variant="ghost"
          size="icon"
          aria-label={`${t('common.delete')}: ${title}`}
          loading={removal.isBusy}
          onClick={() => removal.run()}
          data-testid={`button-delete-payment-${method.id}`}
        >
          <Trash2 className="text-destructive-text" aria-hidden />
        </Button>
      }
    />
  )
}

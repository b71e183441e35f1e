import { useState } from 'react'
import { methodKeys } from '@/admin/access-finance/payment-methods/method-records'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { numberOf, recordOf } from '@/core/records/read-values'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { SearchableSelect } from '@/core/parts/searchable-select'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Checkbox } from '@/kit/checkbox'

const bulkActions = [
  { value: 'activate', label: 'Activate selected methods' },
  { value: 'deactivate', label: 'Deactivate selected methods' },
  { value: 'enable_withdrawal', label: 'Enable withdrawals for selected' },
  { value: 'disable_withdrawal', label: 'Disable withdrawals for selected' },
  { value: 'delete', label: 'Delete selected methods' },
]

interface SelectAllProps {
  selected: number
  listed: number
  onSelectAll: (all: boolean) => void
  testId: string
}

/** Mixed while some are selected; ticking it then selects the others too. */
export function SelectAll({ selected, listed, onSelectAll, testId }: SelectAllProps) {
  const isMixed = selected > 0 && selected < listed
  return (
    <Checkbox
      checked={selected > 0 && selected === listed}
      indeterminate={isMixed}
      onCheckedChange={(checked) => onSelectAll(isMixed || checked)}
      aria-label="Select all payment methods"
      data-testid={testId}
    />
  )
}

interface BulkBarProps {
  ids: readonly string[]
  listed: number
  onSelectAll: (all: boolean) => void
}

/** One action for every selected method; only deleting asks first. */
export function BulkBar({ ids, listed, onSelectAll }: BulkBarProps) {
  const { t } = useI18n()
  const [action, setAction] = useState('activate')
  const [isAsking, setAsking] = useState(false)
  const bulk = useApiAction(() => askApi('POST', '/api/admin/payment-methods/bulk-action', { ids, action }), {
    refreshes: methodKeys,
    done: (answer) => ({
      title: 'Success',
      description: `Bulk action completed on ${numberOf(recordOf(answer).affectedCount)} method(s)`,
    }),
    then: () => {
      onSelectAll(false)
      setAsking(false)
    },
  })
  return (
    <div className="flex flex-wrap items-center gap-3">
      <SelectAll selected={ids.length} listed={listed} onSelectAll={onSelectAll} testId="checkbox-select-all-payment-methods" />
      <bdi className="text-sm text-muted-foreground">{ids.length} selected</bdi>
      <SearchableSelect
        value={action}
        onValueChange={setAction}
        options={bulkActions}
        placeholder="Choose bulk action"
        searchPlaceholder="Type to filter action"
        emptyText="No actions found"
        className="sm:w-72"
        triggerTestId="select-bulk-action"
        searchInputTestId="input-search-bulk-action"
      />
      <Button
        variant="secondary"
        loading={bulk.isSending && !isAsking}
        disabled={ids.length === 0 || bulk.isSending}
        onClick={() => (action === 'delete' ? setAsking(true) : bulk.run())}
        data-testid="button-apply-bulk-action"
      >
        Apply to selected
      </Button>
      <ConfirmDialog
        open={isAsking}
        variant="destructive"
        title="Delete selected payment methods"
        description={`Are you sure you want to delete ${ids.length} selected method(s)? This action cannot be undone.`}
        confirmLabel="Delete selected"
        cancelLabel={t('common.cancel')}
        loading={bulk.isSending}
        onConfirm={() => bulk.run()}
        onCancel={() => setAsking(false)}
      />
    </div>
  )
}

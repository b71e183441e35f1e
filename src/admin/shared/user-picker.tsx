import { queryOptions, useQuery } from '@tanstack/react-query'
import { ChevronsUpDown } from 'lucide-react'
import { useState } from 'react'
import { readTextsById } from '@/admin/shared/read-texts'
import { readList } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { latinDigits } from '@/core/helpers/latin-digits'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { CommandList } from '@/kit/command-list'
import { FormRow } from '@/kit/form-row'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

const MOST_OFFERED = 10

const namesQuery = queryOptions({
  queryKey: ['/api/admin/users'],
  select: (answer: unknown) => readList(answer, readTextsById('username', 'nickname', 'accountId', 'email')),
})

interface UserPickerProps {
  id: string
  label?: string
  value: string
  onValueChange: (id: string, username: string) => void
  /** Kept by the caller, so that it is still there when the picker is shown again. */
  search: string
  onSearchChange: (text: string) => void
  triggerTestId?: string
}

/** One user out of all, found by any part of the name, the account id or the address. */
export function UserPicker({ id, label, value, onValueChange, search, onSearchChange, triggerTestId }: UserPickerProps) {
  const { localized } = useI18n()
  const { data, error, refetch } = useQuery(namesQuery)
  const [isOpen, setOpen] = useState(false)
  if (data === undefined && error) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  const chosen = data?.find((user) => user.id === value)
  const wanted = latinDigits(search).trim().toLowerCase()
  const found = (data ?? []).filter(({ username, nickname, accountId, email }) =>
    [username, nickname, accountId, email].some((text) => text.toLowerCase().includes(wanted)),
  )
  return (
    <FormRow label={label ?? localized('Select User', 'اختر المستخدم')} htmlFor={id}>
      <Popover open={isOpen} onOpenChange={setOpen}>
        <PopoverTrigger
          render={
            <Button
              id={id}
              variant="outline"
              role="combobox"
              aria-expanded={isOpen}
              disabled={data === undefined}
              className="w-full justify-between font-normal"
              data-testid={triggerTestId}
            >
              <span className={cn('truncate', !chosen && 'text-muted-foreground')}>
                {chosen?.username ?? localized('Select user...', 'اختر مستخدم...')}
              </span>
              <ChevronsUpDown className="text-muted-foreground" aria-hidden />
            </Button>
          }
        />
        <PopoverContent align="start" className="w-(--anchor-width) min-w-64 p-0">
          <CommandList
            query={search}
            onQueryChange={onSearchChange}
            placeholder={localized('Search user...', 'ابحث عن مستخدم...')}
            emptyText={localized('No user found', 'لم يتم العثور على مستخدم')}
            items={found.slice(0, MOST_OFFERED).map((user) => ({
              value: user.id,
              selected: user.id === value,
              label: (
                <span className="flex flex-col" data-testid={`option-user-${user.id}`}>
                  <bdi>{user.username}</bdi>
                  {[user.email, user.accountId].filter(Boolean).map((text) => (
                    <bdi key={text} className="truncate text-xs text-muted-foreground">
                      {text}
                    </bdi>
                  ))}
                </span>
              ),
            }))}
            onChoose={(next) => {
              onValueChange(next, found.find((user) => user.id === next)?.username ?? next)
              setOpen(false)
            }}
            inputTestId="input-search-user"
          />
        </PopoverContent>
      </Popover>
    </FormRow>
  )
}

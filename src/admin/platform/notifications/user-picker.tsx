/*
 * Offers a searchable dropdown for choosing one user by id. The whole user list is fetched once
 * under one key and filtered in the browser as the text changes. The chosen id and the search text
 * belong to the parent and come back through callbacks; the component itself keeps just whether
 * the dropdown is open.
 */
import { queryOptions, useQuery } from '@tanstack/react-query'
import { ChevronsUpDown } from 'lucide-react'
import { useState } from 'react'
import { isRecord, readList, readText, textOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { CommandList } from '@/kit/command-list'
import { FormRow } from '@/kit/form-row'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

/**
 * Limits how many matches are drawn, not how many are searched: with 25 matches the first 10
 * appear, and more typing brings up the others.
 */
const MOST_OFFERED = 10

const usersQuery = queryOptions({
  queryKey: ['/api/admin/users'],
  // Cuts each user down to the three fields used here. An entry without a readable id gives
  // undefined, as it could not be chosen.
  select: (answer: unknown) =>
    readList(answer, (value) =>
      isRecord(value) && readText(value.id)
        ? { id: textOf(value.id), username: textOf(value.username), email: textOf(value.email) }
        : undefined,
    ),
})

interface UserPickerProps {
  /**
   * The id of the chosen user. An empty text matches no user, and the button then shows its
   * prompt.
   */
  value: string
  onValueChange: (id: string) => void
  /** Outlives the picker. */
  search: string
  onSearchChange: (text: string) => void
}

/** One user out of all, found by any part of the user name or the address. */
export function UserPicker({ value, onValueChange, search, onSearchChange }: UserPickerProps) {
  const { localized } = useI18n()
  const { data, error, refetch } = useQuery(usersQuery)
  const [isOpen, setOpen] = useState(false)
  // Stands after the hooks, since React needs them called in the same order on each render. With
  // data from an earlier load, a failed refetch doesn't replace the picker.
  if (data === undefined && error) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  // Looked up in the full list, so the button keeps showing the name even when the search hides
  // that user.
  const chosen = data?.find(({ id }) => id === value)
  // Both sides are lowercased: "AL" becomes "al" and finds "Falcon". An empty search is contained
  // in every text, so all users match and the first ten are offered.
  const wanted = search.toLowerCase()
  const found = (data ?? []).filter(({ username, email }) =>
    [username, email].some((text) => text.toLowerCase().includes(wanted)),
  )
  return (
    <FormRow label={localized('Select User', 'اختر المستخدم')} htmlFor="broadcast-user">
      <Popover open={isOpen} onOpenChange={setOpen}>
        <PopoverTrigger
          render={
            <Button
              id="broadcast-user"
              variant="outline"
              role="combobox"
              aria-expanded={isOpen}
              disabled={data === undefined}
              className="w-full justify-between font-normal"
              data-testid="button-select-user"
            >
              <span className={cn('truncate', !chosen && 'text-muted-foreground')}>
                {chosen?.username ?? localized('Select user...', 'اختر مستخدم...')}
              </span>
              <ChevronsUpDown className="text-muted-foreground" aria-hidden />
            </Button>
          }
        />
        <PopoverContent align="start" className="w-(--anchor-width) p-0">
          <CommandList
            query={search}
            onQueryChange={onSearchChange}
            placeholder={localized('Search user...', 'ابحث عن مستخدم...')}
            emptyText={localized('No user found', 'لم يتم العثور على مستخدم')}
            items={found.slice(0, MOST_OFFERED).map(({ id, username, email }) => ({
              value: id,
              selected: id === value,
              label: (
                <span className="flex flex-col" data-testid={`option-user-${id}`}>
                  <bdi>{username}</bdi>
                  {email && <bdi className="truncate text-xs text-muted-foreground">{email}</bdi>}
                </span>
              ),
            }))}
            onChoose={(id) => {
              // Reports the id first, then closes the dropdown. The search text isn't cleared
              // here, so reopening shows the same matches.
              onValueChange(id)
              setOpen(false)
            }}
            inputTestId="input-search-user"
          />
        </PopoverContent>
      </Popover>
    </FormRow>
  )
}

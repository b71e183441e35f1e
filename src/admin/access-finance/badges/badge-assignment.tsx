/*
 * Lets staff pick a player and a badge, assign the one to the other, and remove badges the player
 * already holds. The chosen player's id links the two halves: it goes into the assignment request
 * and also decides whose badges are listed underneath. Assigning and removing refresh the same set
 * of query keys, so both changes reach the queries those keys cover. The player search runs on the
 * server, while the badge choices come from the list passed in by the parent.
 */
import { useQuery } from '@tanstack/react-query'
import { X } from 'lucide-react'
import { useState } from 'react'
import {
  type AssignedBadge,
  assignedBadgesQuery,
  assignmentKeys,
  type TrustBadge,
  badgeUsersQuery,
} from '@/admin/access-finance/badges/badge-records'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SearchableSelect } from '@/core/parts/searchable-select'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useRestingText } from '@/core/helpers/use-resting-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Skeleton } from '@/kit/skeleton'
import { useHeldRows } from '@/kit/use-held-rows'

/** Gives a badge to a player, and takes it back. */
export function BadgeAssignment({ badges }: { badges: readonly TrustBadge[] }) {
  const { localized } = useI18n()
  // The search text and the chosen player are separate state. Typing a new search changes the
  // choices but doesn't clear userId, so the selection and its list of badges stay until another
  // player is picked.
  const [search, setSearch] = useState('')
  const [userId, setUserId] = useState('')
  const [badgeId, setBadgeId] = useState('')
  // On at the start, so a plain assignment asks the server to replace the player's present badges
  // unless staff switch this off first.
  const [replaceExisting, setReplaceExisting] = useState(true)
  // The field shows the typed text directly, while the query gets it by way of useRestingText.
  // Keep the two apart, because the query follows its own argument and not the field.
  const users = useQuery(badgeUsersQuery(useRestingText(search)))
  // The body is built when the request is sent, from the ids and the switch as they stand in the
  // form. The button is disabled while either id is empty, so a request without a player or badge
  // doesn't start from here.
  const assignment = useApiAction(() => askApi('POST', '/api/admin/badges/assign', { userId, badgeId, replaceExisting }), {
    refreshes: assignmentKeys,
    done: {
      title: localized('Badge Assigned', 'تم منح الشارة'),
      description: localized('Badge and entitlements were applied', 'تم تطبيق الشارة وصلاحياتها'),
    },
  })
  // Inactive badges are left out of the choices. A player with nickname 'Sam' and username 'sam7'
  // reads 'Sam (sam7)', and without a nickname 'sam7 (sam7)'; the account id isn't shown but still
  // serves as a keyword. The key on HeldBadges remounts it for each player, so no row or pending
  // state passes from one player to the next.
  return (
    <TitledCard
      title={localized('Assign Badge to User', 'منح الشارة للمستخدم')}
      description={localized(
        'Assigning a badge activates trust level and applies its P2P/challenge limit boosts',
        'عند منح الشارة، يتم تفعيل مستوى الثقة ورفع حدود P2P والتحدي حسب إعدادات الشارة',
      )}
      layout="@container flex flex-col gap-4"
    >
      <div className="grid gap-4 @xl:grid-cols-3">
        <TextFormRow
          id="badge-user-search"
          label={localized('Search User', 'بحث المستخدم')}
          value={search}
          onValueChange={setSearch}
          placeholder={localized('Username or account ID', 'الاسم أو المعرف')}
          data-testid="input-user-search"
        />
        <FormRow label={localized('User', 'المستخدم')} htmlFor="badge-user">
          <SearchableSelect
            id="badge-user"
            value={userId}
            onValueChange={setUserId}
            options={(users.data ?? []).map(({ id, username, nickname, accountId }) => ({
              value: id,
              label: `${nickname || username} (${username})`,
              keywords: [username, nickname, accountId],
            }))}
            placeholder={localized('Select user', 'اختر مستخدم')}
            searchPlaceholder={localized('Type to search user', 'اكتب للبحث عن المستخدم')}
            emptyText={localized('No matching user', 'لا يوجد مستخدم مطابق')}
            triggerTestId="select-assign-user"
            searchInputTestId="input-search-assign-user"
          />
          {users.isLoading && (
            <p className="text-xs text-muted-foreground">{localized('Loading users...', 'جاري تحميل المستخدمين...')}</p>
          )}
          {users.error && !users.data && <QueryErrorState compact error={users.error} onRetry={() => void users.refetch()} />}
        </FormRow>
        <FormRow label={localized('Badge', 'الشارة')} htmlFor="badge-to-assign">
          <SearchableSelect
            id="badge-to-assign"
            value={badgeId}
            onValueChange={setBadgeId}
            options={badges
              .filter(({ isActive }) => isActive)
              .map(({ id, name, nameAr, level }) => ({
                value: id,
                label: `L${level} - ${localized(name, nameAr)}`,
                keywords: [name, nameAr, String(level)],
              }))}
            placeholder={localized('Select badge', 'اختر شارة')}
            searchPlaceholder={localized('Type to search badge', 'اكتب للبحث عن الشارة')}
            emptyText={localized('No matching badge', 'لا توجد شارة مطابقة')}
            triggerTestId="select-assign-badge"
            searchInputTestId="input-search-assign-badge"
          />
        </FormRow>
      </div>
      <SwitchRow
        label={localized('Replace existing badges', 'استبدال الشارات الحالية')}
        checked={replaceExisting}
        onChange={setReplaceExisting}
        testId="switch-replace-existing-badges"
      />
      <Button
        className="self-start max-sm:w-full"
        loading={assignment.isSending}
        disabled={userId === '' || badgeId === ''}
        onClick={() => assignment.run()}
        data-testid="button-assign-badge"
      >
        {localized('Assign Badge', 'منح الشارة')}
      </Button>
      {userId !== '' && <HeldBadges key={userId} userId={userId} />}
    </TitledCard>
  )
}

/**
 * Mounted only once a player is chosen, so its query doesn't run with an empty id.
 */
function HeldBadges({ userId }: { userId: string }) {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(assignedBadgesQuery(userId))
  // The list is drawn from the rows of useHeldRows and not straight from data, with badgeId as the
  // identity of a row. The hook's ref belongs on the list and the props from left on each item, so
  // keep both in place when the markup changes.
  const { rows, list, left } = useHeldRows(data ?? [], ({ badgeId }) => badgeId)
  // The note about no badges tests data and not rows, so it depends on the server's answer alone;
  // while data is undefined neither that note nor an error for a present list appears. A failed
  // refresh keeps the badges already loaded. The list element itself stays mounted in every state,
  // which keeps the ref attached.
  return (
    <div className="flex flex-col gap-2 rounded-lg bg-muted p-3">
      <h3 className="text-sm font-medium">{localized('Current User Badges', 'الشارات الحالية للمستخدم')}</h3>
      {isPending && <Skeleton className="h-8 w-48" />}
      {error && !data && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data?.length === 0 && (
        <p className="text-sm text-muted-foreground">
          {localized('No assigned badges for this user', 'لا توجد شارات مخصصة لهذا المستخدم')}
        </p>
      )}
      <ul ref={list} className="flex flex-wrap gap-2">
        {rows.map((badge) => (
          <li key={badge.badgeId} {...left(badge)}>
            <HeldBadge userId={userId} badge={badge} />
          </li>
        ))}
      </ul>
    </div>
  )
}

/**
 * Each held badge has its own removal action, so the spinner appears on the button that was
 * pressed and the other badges can still be removed meanwhile.
 */
function HeldBadge({ userId, badge: { badgeId, level, name, nameAr } }: { userId: string; badge: AssignedBadge }) {
  const { localized } = useI18n()
  // The address names both the player and the badge, because the same badge can be held by many
  // players and the request has to take it from this one.
  const removal = useApiAction(() => askApi('DELETE', apiPath`/api/admin/badges/users/${userId}/${badgeId}`), {
    refreshes: assignmentKeys,
    done: {
      title: localized('Badge Removed', 'تمت إزالة الشارة'),
      description: localized('Badge removed from user', 'تمت إزالة الشارة من المستخدم'),
    },
  })
  // Also used in the button's label for screen readers; the button shows nothing but a cross, so
  // without the name several of them would sound alike.
  const shown = localized(name, nameAr)
  return (
    <div className="flex items-center gap-2 rounded-full border bg-card ps-2 text-sm">
      <Badge variant="secondary">L{level}</Badge>
      <bdi>{shown}</bdi>
      <Button
        variant="ghost"
        size="icon-sm"
        loading={removal.isBusy}
        onClick={() => removal.run()}
        aria-label={`${localized('Remove', 'إزالة')} ${shown}`}
        data-testid={`button-remove-assigned-badge-${badgeId}`}
      >
        <X className="size-4" aria-hidden />
      </Button>
    </div>
  )
}

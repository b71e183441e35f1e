/*
 * Shows the application's sections as a list of switches, each saving its own change at once, so
 * there is no form and no save button. Entries come from the server, while a local table supplies
 * icons and descriptions for the keys it knows. The page text is English throughout, with no
 * lookups for other languages.
 */
import { queryOptions, useQuery } from '@tanstack/react-query'
import {
  Gamepad2,
  Gift,
  Headset,
  House,
  LayoutGrid,
  MessageSquareWarning,
  Receipt,
  Settings,
  Store,
  Swords,
  Wallet,
  type LucideIcon,
} from 'lucide-react'
import { EnglishPage } from '@/admin/shared/page-language'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { isRecord, type Read, readList, readText, textOf } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { IconSlot } from '@/kit/icon-slot'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Page, PageHeader } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

const FLAGS = '/api/admin/feature-flags'

/**
 * Looked up by a flag's key for its text and icon. A section missing here still appears, with the
 * server's description and the settings icon.
 */
const known: Readonly<Record<string, { text: string; icon: LucideIcon }>> = {
  dashboard: { text: 'Main dashboard showing user stats and recent activity', icon: House },
  wallet: { text: 'Deposit and withdrawal functionality', icon: Wallet },
  challenges: { text: 'Create and join multiplayer challenges', icon: Swords },
  play: { text: 'Access to all available games', icon: Gamepad2 },
  p2p: { text: 'Peer-to-peer trading marketplace', icon: Store },
  free: { text: 'Free rewards and bonuses section', icon: Gift },
  transactions: { text: 'Transaction history and records', icon: Receipt },
  complaints: { text: 'User complaint and support system', icon: MessageSquareWarning },
  support: { text: 'Customer support contact methods', icon: Headset },
  settings: { text: 'User account settings', icon: Settings },
}

/**
 * Builds one row from an entry, or gives undefined without a readable id, because the switch needs
 * the id to address its request.
 */
function readFlag(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  // The key may arrive under either field; key wins, and sectionKey is used when key is empty.
  const key = textOf(value.key) || textOf(value.sectionKey)
  // A missing name is made from the key: "free-play" turns into "free play", which the page shows
  // capitalised. The description works the other way round, with the local text ahead of the
  // server's, so for a key in the table above a text changed on the server won't show.
  return {
    id: textOf(value.id),
    key,
    name: textOf(value.name) || key.replace('-', ' '),
    description: (Object.hasOwn(known, key) && known[key]?.text) || textOf(value.description),
    isEnabled: value.isEnabled === true,
  }
}

/**
 * Derived from the reader, so it follows any change to the fields above. The undefined case is for
 * Read to deal with, not for users of the type.
 */
export type FeatureFlag = Read<typeof readFlag>

/**
 * Fetching is left to the client's default queryFn, and select turns the raw answer into rows.
 */
const flagsQuery = queryOptions({ queryKey: [FLAGS], select: (answer: unknown) => readList(answer, readFlag) })

/** Which sections players find in their navigation. */
export default function SectionControlsPage() {
  const { data, error, isPending, refetch } = useQuery(flagsQuery)
  // Loading, failure, an empty list and a filled list are separate conditions. Saving sends just
  // the new isEnabled for that one id, then refreshes two keys: this list, which updates the
  // badge, and the public settings, so that whatever reads them doesn't keep the old state.
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Section Controls" description="Enable or disable sections of the application" />
        {isPending && <ListSkeleton />}
        {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data?.length === 0 && <EmptyPanel icon={LayoutGrid} title="No sections configured. Seed the database first." />}
        {data && data.length > 0 && (
          <ListCard>
            {data.map((flag) => (
              <ListRow
                key={flag.id}
                media={
                  <IconTile className="[&_svg]:size-5">
                    <IconSlot icon={(Object.hasOwn(known, flag.key) && known[flag.key]?.icon) || Settings} />
                  </IconTile>
                }
                title={
                  <span className="flex flex-wrap items-center gap-2">
                    <span className="capitalize">{flag.name}</span>
                    <Badge variant={flag.isEnabled ? 'default' : 'secondary'}>{flag.isEnabled ? 'Active' : 'Disabled'}</Badge>
                  </span>
                }
                description={flag.description}
                end={
                  <SavedSwitch
                    isBare
                    label={flag.name}
                    isOn={flag.isEnabled}
                    save={(isEnabled) => askApi('PATCH', apiPath`/api/admin/feature-flags/${flag.id}`, { isEnabled })}
                    refreshes={[[FLAGS], ['/api/settings/public']]}
                    done={{ title: 'Section Updated', description: 'Section visibility has been updated' }}
                    failed={{ variant: 'destructive', title: 'Error', description: 'Failed to update section' }}
                    testId={`switch-section-${flag.key}`}
                  />
                }
              />
            ))}
          </ListCard>
        )}
      </Page>
    </EnglishPage>
  )
}

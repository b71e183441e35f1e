/*
 * Shows the games of /api/games as cards with a search field, category chips and a shelf of the
 * most played. One query feeds the page, and both the shelf and the narrowed list are recalculated
 * from it on each render. A single state value says what the dialog holds: nothing, a blank form
 * or one game. Administrators also get buttons to add, edit and delete; those actions name the
 * query's key for refreshing and do not edit the cached list themselves.
 */
import { queryOptions, useQuery } from '@tanstack/react-query'
import { Gamepad2, type LucideIcon, Pencil, Plus, Spade, Star, Trash2, TrendingUp, Trophy } from 'lucide-react'
import { useState } from 'react'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'
import { useAuth } from '@/core/session/auth-provider'
import { NumberFormRow } from '@/core/shared/number-form-row'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { TextFormRow } from '@/core/shared/text-form-row'
import type { TranslationKey } from '@/core/translation/english'
import { localeOf } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { FormRow } from '@/kit/form-row'
import { IconSlot } from '@/kit/icon-slot'
import { ListSkeleton } from '@/kit/list'
import { Page, PageHeader, Section } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'

/**
 * Belongs to this page alone and differs from gameCategories: table and live exist only here, and
 * labels are translation keys. The order sets that of the chips and of the select. A game whose
 * category is not listed still appears under all games, with the Gamepad2 icon.
 */
const categories: Readonly<Record<string, { label: TranslationKey; icon: LucideIcon }>> = {
  slots: { label: 'games.categories.slots', icon: Spade },
  table: { label: 'games.categories.table', icon: Gamepad2 },
  cards: { label: 'games.categories.cards', icon: Star },
  live: { label: 'games.categories.live', icon: TrendingUp },
  crash: { label: 'games.categories.crash', icon: Trophy },
}
/**
 * The const tuple keeps the exact words, which are joined into translation keys such as
 * games.volatilityLevels.low. A new level therefore needs a translation of that name.
 */
const volatilities = ['low', 'medium', 'high'] as const
/**
 * Also joined into translation keys, under games.statuses.
 */
const statuses = ['active', 'inactive', 'maintenance'] as const

/**
 * Does three jobs: the starting values of a new game, the source of the GameForm type, and the
 * list of fields that readGame copies. A field added here is therefore also read from the server
 * and sent on save. The values are text so that the inputs can hold them directly.
 */
const newGame = {
  name: '',
  description: '',
  category: 'slots',
  rtp: '95.00',
  houseEdge: '5.00',
  volatility: 'medium',
  minBet: '1.00',
  maxBet: '1000.00',
  status: 'active',
}
type GameForm = typeof newGame
/** For the browser, which keeps the form from being sent. */
const TWO_DECIMALS = String.raw`\d+(\.\d{1,2})?`
/**
 * Separates what can be edited from what is only shown. Only form is sent as a request body; the
 * id goes into the path and the two totals are for display.
 */
interface ManagedGame {
  id: string
  playCount: number
  totalVolume: number
  form: GameForm
}

/**
 * Gives undefined for a value that is not a record or has no readable id, because the id is the
 * card's React key and part of the edit and delete paths.
 */
function readGame(value: unknown): ManagedGame | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  // The names come from newGame at run time, which is what makes the cast of the rebuilt object
  // below match GameForm.
  const names = Object.keys(newGame) as (keyof GameForm)[]
  return {
    id: textOf(value.id),
    playCount: numberOf(value.playCount),
    totalVolume: numberOf(value.totalVolume),
    form: Object.fromEntries(names.map((name) => [name, textOf(value[name])])) as GameForm,
  }
}

/**
 * The key doubles as the path, and fetching is left to the query client's default function. The
 * cache keeps the raw answer, while select turns it into games for each reader.
 */
const gamesQuery = queryOptions({ queryKey: ['/api/games'], select: (answer: unknown) => readList(answer, readGame) })

/** The single games as cards. Players who are administrators change them with their own session. */
export default function GameManagementPage() {
  const { t } = useI18n()
  const { user } = useAuth()
  const { data, error, isPending, refetch } = useQuery(gamesQuery)
  // Null means closed, 'new' a blank form, and a game the one being edited, as it was when its
  // button was pressed.
  const [open, setOpen] = useState<ManagedGame | 'new' | null>(null)
  const [category, setCategory] = useState('all')
  const [search, setSearch] = useState('')
  // Shared by all the cards, so a running delete disables every delete button and not just the one
  // pressed.
  const deletion = useApiAction((id: string) => askApi('DELETE', apiPath`/api/games/${id}`), {
    refreshes: [gamesQuery.queryKey],
    done: { title: t('common.success'), description: t('games.deleteSuccess') },
  })
  // False while there is no user, so the buttons and the dialog are left out until an
  // administrator is known.
  const isAdmin = user?.role === 'admin'
  // Lets the steps below run before the answer arrives. The markup tests data itself, since an
  // empty array here cannot tell loading from having no games.
  const games = data ?? []
  // Both conditions must hold, and letter case is ignored. Category 'slots' with search 'GOLD'
  // keeps a slots game named Golden Reel and drops a table game of that name.
  const found = games.filter(
    ({ form }) => (category === 'all' || form.category === category) && form.name.toLowerCase().includes(search.toLowerCase()),
  )
  // Uses toSorted because sort would reorder the query's own array and with it the main list. Play
  // counts of 5, 40, 12 and 8 give the games with 40, 12 and 8; with fewer than three games the
  // shelf is shorter.
  const favourites = games.toSorted((one, other) => other.playCount - one.playCount).slice(0, 3)
  // Hides the shelf while the user is looking for something, and decides whether an empty list
  // suggests other filters or adding a first game.
  const isNarrowed = category !== 'all' || search !== ''
  // The error panel needs data to be undefined, so a failed refresh leaves the loaded games on
  // screen. The heading looks the category up with a fallback because 'all' is not in the table.
  // Shelf cards get a rank and no buttons; a game may stand both there and in the list below.
  return (
    <Page width="wide">
      <PageHeader
        back="/dashboard"
        title={t('games.management')}
        description={t('games.managementDescription')}
        actions={
          isAdmin && (
            <Button onClick={() => setOpen('new')} data-testid="button-add-game">
              <Plus aria-hidden /> {t('games.addGame')}
            </Button>
          )
        }
      />
      <SearchField
        value={search}
        onValueChange={setSearch}
        placeholder={t('games.searchPlaceholder')}
        data-testid="input-search-games"
      />
      <FilterBar>
        <Chip selected={category === 'all'} onClick={() => setCategory('all')} data-testid="filter-category-all">
          {t('games.allGames')}
        </Chip>
        {Object.entries(categories).map(([key, { label, icon }]) => (
          <Chip key={key} selected={category === key} onClick={() => setCategory(key)} data-testid={`filter-category-${key}`}>
            <IconSlot icon={icon} /> {t(label)}
          </Chip>
        ))}
      </FilterBar>
      {isPending && <ListSkeleton />}
      {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
      {!isNarrowed && favourites.length > 0 && (
        <Section title={t('games.mostPlayed')}>
          <div className="grid gap-3 md:grid-cols-3">
            {favourites.map((game, index) => (
              <GameCard key={game.id} game={game} rank={index + 1} testId={`card-featured-game-${game.id}`} />
            ))}
          </div>
        </Section>
      )}
      {data && (
        <Section
          title={
            <>
              {t(categories[category]?.label ?? 'games.allGames')} <Badge variant="secondary">{found.length}</Badge>
            </>
          }
        >
          {found.length === 0 && (
            <EmptyPanel
              icon={Gamepad2}
              title={t('games.noGamesFound')}
              description={t(isNarrowed ? 'games.tryAdjusting' : 'games.addFirstGame')}
            />
          )}
          <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
            {found.map((game) => (
              <GameCard key={game.id} game={game} testId={`card-game-${game.id}`}>
                {isAdmin && (
                  <div className="flex gap-2">
                    <Button
                      variant="outline"
                      className="flex-1"
                      onClick={() => setOpen(game)}
                      data-testid={`button-edit-game-${game.id}`}
                    >
                      <Pencil aria-hidden /> {t('common.edit')}
                    </Button>
                    <Button
                      variant="destructive"
                      size="icon"
                      aria-label={`${t('common.delete')}: ${game.form.name}`}
                      disabled={deletion.isPending}
                      onClick={() => deletion.run(game.id)}
                      data-testid={`button-delete-game-${game.id}`}
                    >
                      <Trash2 />
                    </Button>
                  </div>
                )}
              </GameCard>
            ))}
          </div>
        </Section>
      )}
      {isAdmin && (
        <RecordDialog
          record={open}
          onClose={() => setOpen(null)}
          title={(record) => t(record === 'new' ? 'games.addNewGame' : 'games.editGame')}
        >
          {(record) => <GameFields game={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
        </RecordDialog>
      )}
    </Page>
  )
}

interface GameCardProps {
  game: ManagedGame
  /** Among the most played. */
  rank?: number
  /**
   * Passed in by the caller because the same game can be drawn twice on the page and needs a
   * different id in each place.
   */
  testId: string
  /**
   * Room for the edit and delete buttons, which only the main list fills, and only for
   * administrators.
   */
  children?: React.ReactNode
}

/**
 * Draws one card in two forms, chosen by whether rank is given. With a rank it shows the place and
 * the play totals; without one it adds the volatility and the bet limits. The test is against
 * undefined, so it does not depend on the rank's value.
 */
function GameCard({ game, rank, testId, children }: GameCardProps) {
  const { t, language } = useI18n()
  const { playCount, totalVolume, form } = game
  // Groups digits by the rules of the chosen language. It is meant for the numeric totals; the bet
  // limits are printed as the text they are stored in.
  const number = (value: number) => value.toLocaleString(localeOf(language))
  // Looks the stored text up among the known levels, so an unknown or blank value leaves the badge
  // out.
  const volatility = volatilities.find((level) => level === form.volatility)
  return (
    <Card data-testid={testId}>
      <CardContent className="flex flex-col gap-3 text-sm">
        <div className="flex items-center gap-3">
          <span className="flex size-10 shrink-0 items-center justify-center rounded-lg bg-muted [&_svg]:size-5">
            <IconSlot icon={categories[form.category]?.icon ?? Gamepad2} />
          </span>
          <div className="min-w-0 flex-1">
            <p className="truncate font-semibold">
              <bdi>{form.name}</bdi>
            </p>
            <p className="text-muted-foreground capitalize">{form.category}</p>
          </div>
          {rank !== undefined && <Badge variant="coin">#{rank}</Badge>}
        </div>
        <div className="flex flex-wrap gap-1.5">
          <Badge variant={form.status === 'active' ? 'default' : 'secondary'}>{form.status}</Badge>
          {rank === undefined && volatility && (
            <Badge variant="outline">
              {volatility} {t('games.volatilityLabel')}
            </Badge>
          )}
          <Badge variant="outline">
            {form.rtp}% {t('games.rtp')}
          </Badge>
        </div>
        {rank === undefined ? (
          <>
            <p className="tabular text-muted-foreground">
              {t('games.minBet')} ${form.minBet} · {t('games.maxBet')} ${form.maxBet}
            </p>
            <p className="tabular text-muted-foreground">
              {number(playCount)} {t('games.plays')} · ${number(totalVolume)} {t('games.vol')}
            </p>
          </>
        ) : (
          <p className="tabular text-muted-foreground">
            {t('games.totalPlays')} {number(playCount)} · {t('games.volume')} ${number(totalVolume)}
          </p>
        )}
        {children}
      </CardContent>
    </Card>
  )
}

/**
 * One form for both jobs: a null game creates, any other is updated. It keeps its own copy of the
 * values, so closing the dialog without saving leaves the listed game as it was.
 */
function GameFields({ game, onClose }: { game: ManagedGame | null; onClose: () => void }) {
  const { t } = useI18n()
  // The initial value is read on the first render only, so a different game given to a mounted
  // form would not replace what is typed. Sharing newGame is fine because each change makes a new
  // object.
  const [form, setForm] = useState(game?.form ?? newGame)
  // Sends the complete form in both cases, so a PATCH repeats the unchanged fields too. The list's
  // key and onClose are handed over as options and are not called here.
  const saving = useApiAction(
    () => (game ? askApi('PATCH', apiPath`/api/games/${game.id}`, form) : askApi('POST', '/api/games', form)),
    {
      refreshes: [gamesQuery.queryKey],
      done: { title: t('common.success'), description: t(game ? 'games.updateSuccess' : 'games.createSuccess') },
      then: onClose,
    },
  )
  // Builds the props of a typed input. Each one is marked required, and the number rows add a
  // two-decimal pattern: '12.5' and '12.50' fit, '12.505' and '.5' do not.
  const field = (name: keyof GameForm, label: TranslationKey, testId: string) => ({
    id: `managed-${name}`,
    label: t(label),
    required: true,
    value: form[name],
    // Copies the form of this render and replaces one field, so the other answers are kept.
    onValueChange: (text: string) => setForm({ ...form, [name]: text }),
    'data-testid': testId,
  })
  // The counterpart of field for a fixed set of options. The same id goes to the row and to the
  // select, which ties the label to its control. Options come with their labels already
  // translated.
  const choice = (name: keyof GameForm, label: TranslationKey, testId: string, options: { value: string; label: string }[]) => (
    <FormRow label={t(label)} htmlFor={`managed-${name}`}>
      <Select
        id={`managed-${name}`}
        value={form[name]}
        onValueChange={(value) => setForm({ ...form, [name]: value })}
        options={options}
        triggerTestId={testId}
      />
    </FormRow>
  )
  return (
    <form
      className="flex flex-col gap-4"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load a new page in place of
        // the request sent by saving.run.
        event.preventDefault()
        saving.run()
      }}
    >
      <TextFormRow {...field('name', 'games.gameName', 'input-game-name')} />
      <div className="grid gap-4 sm:grid-cols-2">
        {choice(
          'category',
          'games.category',
          'select-category',
          Object.entries(categories).map(([value, { label }]) => ({ value, label: t(label) })),
        )}
        {choice(
          'volatility',
          'games.volatilityLabel',
          'select-volatility',
          volatilities.map((value) => ({ value, label: t(`games.volatilityLevels.${value}`) })),
        )}
        <NumberFormRow {...field('rtp', 'games.rtpPercent', 'input-rtp')} pattern={TWO_DECIMALS} />
        <NumberFormRow {...field('houseEdge', 'games.houseEdgePercent', 'input-house-edge')} pattern={TWO_DECIMALS} />
        <NumberFormRow {...field('minBet', 'games.minAmount', 'input-min-bet')} pattern={TWO_DECIMALS} />
        <NumberFormRow {...field('maxBet', 'games.maxAmount', 'input-max-bet')} pattern={TWO_DECIMALS} />
      </div>
      {choice(
        'status',
        'games.statusLabel',
        'select-status',
        statuses.map((value) => ({ value, label: t(`games.statuses.${value}`) })),
      )}
      <Button type="submit" className="w-full" loading={saving.isPending} data-testid="button-save-game">
        {t(game ? 'games.updateGame' : 'games.createGame')}
      </Button>
    </form>
  )
}

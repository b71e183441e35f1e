import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import {
  allGames,
  emptyGame,
  EXTERNAL_GAMES,
  type ExternalGame,
  externalGamesQuery,
  gameCategories,
  type NumberField,
  type SwitchField,
} from '@/admin/games-promotions/external-games/external-game-reads'
import { Area, type Fields, Pair, Text } from '@/admin/games-promotions/external-games/field-rows'
import { IntegrationFields } from '@/admin/games-promotions/external-games/integration-fields'
import { WholeField } from '@/admin/games-promotions/whole-field'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { safeExternalUrl } from '@/core/links/external-links'
import { recordOf, textOf } from '@/core/records/read-values'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SwitchRow } from '@/core/parts/settings-card'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

interface GameFieldsProps {
  /** Null for a new one. */
  game: ExternalGame | null
  onClose: () => void
}

/** One hosted game. */
export function GameFields({ game, onClose }: GameFieldsProps) {
  // Whatever the page filters by, read only for a save.
  const games = useQuery({ ...externalGamesQuery(allGames), enabled: false })
  const { values, change, latest } = useRecordForm(games, game, (record) => record?.input ?? emptyGame)
  const [tab, setTab] = useState('basic')
  const saving = useApiAction(
    async () => {
      const body = await latest()
      return game ? askApi('PATCH', apiPath`/api/admin/external-games/${game.id}`, body) : askOnce('POST', EXTERNAL_GAMES, body)
    },
    {
      refreshes: [[EXTERNAL_GAMES]],
      done: (answer) =>
        game
          ? { title: 'Game updated' }
          : { title: 'Game created', description: `${textOf(recordOf(answer).nameEn)} added successfully` },
      then: onClose,
    },
  )
  return (
    <Form className="flex flex-col gap-4" onSubmit={() => saving.run()}>
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList className="max-sm:*:px-1">
          <TabsTrigger value="basic">Basic Info</TabsTrigger>
          <TabsTrigger value="integration">Integration</TabsTrigger>
          <TabsTrigger value="config">Config</TabsTrigger>
          <TabsTrigger value="display">Display</TabsTrigger>
        </TabsList>
        <TabsContent value="basic" className="flex flex-col gap-4">
          <BasicFields values={values} change={change} />
        </TabsContent>
        <TabsContent value="integration" className="flex flex-col gap-4">
          <IntegrationFields values={values} change={change} />
        </TabsContent>
        <TabsContent value="config" className="flex flex-col gap-4">
          <ConfigFields values={values} change={change} />
        </TabsContent>
        <TabsContent value="display" className="flex flex-col gap-4">
          <DisplayFields values={values} change={change} />
        </TabsContent>
      </Tabs>
      <DialogFooter>
        <Button type="button" variant="outline" disabled={saving.isSending} onClick={onClose}>
          Cancel
        </Button>
        <Button type="submit" loading={saving.isSending}>
          {saving.isSending ? 'Saving...' : game ? 'Update Game' : 'Create Game'}
        </Button>
      </DialogFooter>
    </Form>
  )
}

const BasicFields = (fields: Fields) => (
  <>
    <Pair>
      <Text {...fields} name="nameEn" label="Name (English) *" placeholder="Block Puzzle" />
      <Text {...fields} name="nameAr" label="Name (Arabic) *" dir="rtl" placeholder="لغز المكعبات" />
      <Area {...fields} name="descriptionEn" label="Description (English)" />
      <Area {...fields} name="descriptionAr" label="Description (Arabic)" dir="rtl" />
    </Pair>
    <FormRow label="Category" htmlFor="game-category">
      <Select
        id="game-category"
        value={fields.values.category}
        onValueChange={(category) => fields.change({ category })}
        options={gameCategories}
      />
    </FormRow>
    <Pair>
      <Text {...fields} name="developerName" label="Developer Name" />
      <Text {...fields} name="version" label="Version" placeholder="1.0.0" />
    </Pair>
  </>
)

function ConfigFields({ values, change }: Fields) {
  const number = (name: NumberField, label: string) => (
    <WholeField
      id={`game-${name}`}
      label={label}
      value={values[name]}
      otherwise={emptyGame[name]}
      onValueChange={(value) => change({ [name]: value })}
    />
  )
  const bet = (name: 'minBet' | 'maxBet', label: string) => (
    <NumberFormRow
      id={`game-${name}`}
      label={label}
      placeholder={emptyGame[name]}
      value={values[name]}
      onValueChange={(text) => change({ [name]: text })}
    />
  )
  const toggle = (name: SwitchField, label: string, description: string) => (
    <SwitchRow label={label} description={description} checked={values[name]} onChange={(isOn) => change({ [name]: isOn })} />
  )
  return (
    <>
      <Pair>
        {number('minPlayers', 'Min Players')}
        {number('maxPlayers', 'Max Players')}
        {bet('minBet', 'Min Bet')}
        {bet('maxBet', 'Max Bet')}
      </Pair>
      {toggle('isFreeToPlay', 'Free to Play', 'Allow playing without betting')}
      {toggle('hasInGameCurrency', 'Has In-Game Currency', 'Game uses debit/credit during play')}
      {toggle('enableOffline', 'Enable Offline Mode', 'Cache game files for offline play')}
      {number('sortOrder', 'Sort Order')}
    </>
  )
}

function DisplayFields(fields: Fields) {
  const { values, change } = fields
  const icon = safeExternalUrl(values.iconUrl)
  return (
    <>
      <Text {...fields} name="iconUrl" label="Icon URL" placeholder="https://..." />
      <Text {...fields} name="thumbnailUrl" label="Thumbnail URL" placeholder="https://..." />
      <div className="flex items-end gap-2">
        <input
          type="color"
          aria-label="Accent Color"
          value={/^#[\da-f]{6}$/i.test(values.accentColor) ? values.accentColor : '#6366f1'}
          onChange={({ target }) => change({ accentColor: target.value })}
          className="h-11 w-14 shrink-0 rounded-md border border-input bg-transparent p-1"
        />
        <div className="min-w-0 flex-1">
          <Text {...fields} name="accentColor" label="Accent Color" placeholder="#6366f1" />
        </div>
      </div>
      <FormRow label="Orientation" htmlFor="game-orientation">
        <Select
          id="game-orientation"
          value={values.orientation}
          onValueChange={(orientation) => change({ orientation })}
          options={[
            { value: 'both', label: 'Both' },
            { value: 'portrait', label: 'Portrait' },
            { value: 'landscape', label: 'Landscape' },
          ]}
        />
      </FormRow>
      {icon && (
        <p className="flex items-center gap-3 text-sm text-muted-foreground">
          <img src={icon} alt="" className="size-16 rounded-lg bg-muted object-cover" /> Icon preview
        </p>
      )}
    </>
  )
}

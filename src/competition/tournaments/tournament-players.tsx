import { Trophy } from 'lucide-react'
import { byPlacement } from '@/competition/tournaments/bracket'
import type { TournamentParticipant } from '@/competition/tournaments/tournament-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { ListCard } from '@/kit/list'
import { ListRow } from '@/kit/page'
import { tints } from '@/kit/tints'

const PLACES = [
  { label: '1st', look: tints.amber.soft },
  { label: '2nd', look: tints.gray.soft },
  { label: '3rd', look: tints.orange.soft },
]

export function TournamentPlayers({ participants }: { participants: readonly TournamentParticipant[] }) {
  return (
    <ListCard>
      {byPlacement(participants).map((participant, index) => {
        const { id, name, profilePicture, seed, wins, losses, isEliminated } = participant
        return (
          <ListRow
            key={id}
            className={isEliminated ? 'opacity-70' : undefined}
            media={
              <span className="flex items-center gap-3">
                <bdi className="tabular w-7 text-sm text-muted-foreground">{`#${seed || index + 1}`}</bdi>
                <Avatar src={profilePicture} name={name} letters={[...name][0]?.toLocaleUpperCase()} />
              </span>
            }
            title={<bdi>{name}</bdi>}
            description={<bdi className="tabular">{`${wins}W - ${losses}L`}</bdi>}
            end={<Place participant={participant} />}
          />
        )
      })}
    </ListCard>
  )
}

function Place({ participant: { placement, isEliminated } }: { participant: TournamentParticipant }) {
  const { localized } = useI18n()
  const place = placement === undefined ? undefined : PLACES[placement - 1]
  if (place !== undefined) {
    return (
      <Badge className={place.look}>
        {placement === 1 && <Trophy aria-hidden />}
        {place.label}
      </Badge>
    )
  }
  if (!isEliminated || placement !== undefined) return null
  return (
    <Badge variant="outline" className="border-destructive-text text-destructive-text">
      {localized('Eliminated', 'مُقصى')}
    </Badge>
  )
}

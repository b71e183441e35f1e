import { useParams } from 'wouter'
import { TournamentDetail } from '@/competition/tournaments/tournament-detail'
import { TournamentList } from '@/competition/tournaments/tournament-list'

export default function TournamentsPage() {
  const { id } = useParams()
  return id === undefined ? <TournamentList /> : <TournamentDetail id={id} />
}

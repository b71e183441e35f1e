import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import type { World } from '../world'
import type { Challenge } from './challenge'
import { settingsFor } from './challenge-settings'

/** Milliseconds between the moves that the platform makes for somebody who is gone: never more than a player has. */
const autoplayPace = ({ timeLimit }: Challenge) => Math.min(30, timeLimit) * 1000
/** A reload is no absence. */
const UNNOTICED = 2000

interface Absence {
  challenge: Challenge
  match: Match
  userId: string
  /** When the platform takes over. */
  endsAt: number
  isAutoplay: boolean
  /** Nobody is told of players who haven't arrived yet. */
  isTold: boolean
  cancel(): void
}

/** Players who are away from their running match, and who plays for them. */
export class Absences {
  private readonly away = new Set<Absence>()

  constructor(
    private readonly world: World,
    private readonly tell: (challenge: Challenge, frame: object) => void,
  ) {}

  /** The match begins without the player. */
  await(challenge: Challenge, match: Match, userId: string): void {
    this.add(challenge, match, userId)
  }

  begin(challenge: Challenge, match: Match, userId: string): void {
    const absence = this.add(challenge, match, userId)
    const stop = this.world.clock.after(UNNOTICED, () => {
      absence.isTold = true
      this.announce(absence)
    })
    const { cancel } = absence
    absence.cancel = () => {
      stop()
      cancel()
    }
  }

  end(match: Match, userId: string): void {
    for (const absence of this.away) {
      if (absence.match !== match || absence.userId !== userId) continue
      absence.cancel()
      this.away.delete(absence)
      match.paces.delete(userId)
    }
  }

  endAll(match: Match): void {
    for (const { userId, match: other } of this.away) if (other === match) this.end(match, userId)
  }

  /** What somebody who comes later has to know. */
  framesFor(match: Match): object[] {
    return [...this.away].filter((absence) => absence.match === match && absence.isTold).map((absence) => this.frameOf(absence))
  }

  private add(challenge: Challenge, match: Match, userId: string): Absence {
    this.end(match, userId)
    const grace = settingsFor(this.world, challenge.gameType).reconnectGraceSeconds * 1000
    const absence: Absence = {
      challenge,
      match,
      userId,
      isTold: false,
      isAutoplay: false,
      endsAt: this.world.clock.now() + grace,
      cancel: this.world.clock.after(grace, () => {
        Object.assign(absence, { isAutoplay: true, isTold: true })
        match.paces.set(userId, autoplayPace(challenge))
        this.announce(absence)
      }),
    }
    this.away.add(absence)
    return absence
  }

  private announce(absence: Absence): void {
    this.tell(absence.challenge, this.frameOf(absence))
  }

  private frameOf({ challenge, userId, isAutoplay, endsAt }: Absence): object {
    const username = matchesOf(this.world).nameOf(userId)
    if (isAutoplay) {
      return { type: 'player_absent_auto', payload: { username, turnTimeLimitMs: autoplayPace(challenge), reason: 'disconnect' } }
    }
    const secondsLeft = Math.max(1, Math.ceil((endsAt - this.world.clock.now()) / 1000))
    return { type: 'player_disconnected_grace', payload: { username, graceMs: secondsLeft * 1000 } }
  }
}

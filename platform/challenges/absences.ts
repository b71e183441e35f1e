import type { Match } from '../games/match'
import { matchesOf } from '../games/matches'
import type { World } from '../world'
import type { Challenge } from './challenge'
import { settingsFor } from './challenge-settings'

/** Milliseconds between the moves that the platform makes for somebody who is gone: never more than a player has. */
const autoplayPace = ({ timeLimit }: Challenge) => Math.min(30, timeLimit) * 1000
/** A reload is no absence. */
const UNNOTICED = 2000
/** Milliseconds that a player has to open a match that begins. */
export const ARRIVAL = 5000

interface Absence {
  challenge: Challenge
  match: Match
  userId: string
  /** When the platform takes over. */
  endsAt: number
  isAutoplay: boolean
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

  /** After that many milliseconds the others hear of it. */
  begin(challenge: Challenge, match: Match, userId: string, unnoticed = UNNOTICED): void {
    const absence = this.add(challenge, match, userId)
    const stop = this.world.clock.after(unnoticed, () => {
      absence.isTold = true
      this.announce(absence)
    })
    const { cancel } = absence
    absence.cancel = () => {
      stop()
      cancel()
    }
  }

  /** The player is back. */
  end(match: Match, userId: string): void {
    const absence = this.forget(match, userId)
    if (absence?.isTold) this.tell(absence.challenge, { type: 'player_returned', payload: { username: this.nameOf(userId) } })
  }

  endAll(match: Match): void {
    for (const { userId, match: other } of this.away) if (other === match) this.forget(match, userId)
  }

  private forget(match: Match, userId: string): Absence | undefined {
    const absence = [...this.away].find((other) => other.match === match && other.userId === userId)
    if (absence === undefined) return undefined
    absence.cancel()
    this.away.delete(absence)
    match.paces.delete(userId)
    return absence
  }

  /** What somebody who comes later has to know. */
  framesFor(match: Match): object[] {
    return [...this.away].filter((absence) => absence.match === match && absence.isTold).map((absence) => this.frameOf(absence))
  }

  private add(challenge: Challenge, match: Match, userId: string): Absence {
    this.forget(match, userId)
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

  private nameOf(userId: string): string {
    return matchesOf(this.world).nameOf(userId)
  }

  private announce(absence: Absence): void {
    this.tell(absence.challenge, this.frameOf(absence))
  }

  private frameOf({ challenge, userId, isAutoplay, endsAt }: Absence): object {
    const username = this.nameOf(userId)
    if (isAutoplay) {
      return { type: 'player_absent_auto', payload: { username, turnTimeLimitMs: autoplayPace(challenge), reason: 'disconnect' } }
    }
    const secondsLeft = Math.max(1, Math.ceil((endsAt - this.world.clock.now()) / 1000))
    return { type: 'player_disconnected_grace', payload: { username, graceMs: secondsLeft * 1000 } }
  }
}

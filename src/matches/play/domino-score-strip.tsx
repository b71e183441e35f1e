/*
 * Shows two seats side by side with name and score, and an absence badge when the room reports
 * one. Seats come from the scene and scores from `dominoScores`.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import { AbsenceBadge } from '@/matches/table/absence-banner'
import { dominoScores } from '@/matches/table/domino-texts'
import type { PlayScene } from '@/matches/table/play-scene'

/** The first two players' scores above a domino table. */
export function DominoScoreStrip({ scene }: { scene: PlayScene }) {
  // Kept whole, because `dominoScores` takes the translation object itself.
  const i18n = useI18n()
  const { seats, room, isPlaying } = scene
  // Matched to the seats by id and not by position, so the order of the rows doesn't matter. A
  // seat without a row shows 0.
  const scores = dominoScores(scene, i18n)
  return (
    <div className="relative">
      {room.absence && <AbsenceBadge notice={room.absence} isPlaying={isPlaying} />}
      <div className="grid grid-cols-2 gap-2">
        {seats.slice(0, 2).map(({ seat, id, name }) => (
          <div key={id} className="flex min-w-0 items-center gap-2 rounded-lg border bg-card px-3 py-1">
            <span dir="auto" className="min-w-0 flex-1 truncate text-sm font-medium">
              {name || `Player ${seat}`}
            </span>
            <span className="text-xs text-muted-foreground">{i18n.t('domino.score')}</span>
            <b className="tabular text-base font-semibold">{scores.find((row) => row.id === id)?.score ?? 0}</b>
          </div>
        ))}
      </div>
    </div>
  )
}

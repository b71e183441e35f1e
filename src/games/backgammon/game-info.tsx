import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/backgammon/backgammon.module.css'
import { otherSide, type PerSide, type Side } from '@/games/backgammon/sides'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardHeader } from '@/kit/card'

interface GameInfoProps {
  /** Null for a spectator. */
  side: Side | null
  username: string
  /** Whose side a spectator sees the board from. */
  watched: string | undefined
  /** Null while the match knows none. */
  opponent: string | null
  bar: PerSide
  borneOff: PerSide
}

export function GameInfo({ side, username, watched, opponent, bar, borneOff }: GameInfoProps) {
  const { t, localized } = useI18n()
  const isBarInUse = bar.white > 0 || bar.black > 0
  return (
    <Card className="gap-3">
      <CardHeader>
        <h2 className="text-base font-semibold">{t('backgammon.gameInfo')}</h2>
      </CardHeader>
      <CardContent className="flex flex-col gap-3 text-sm">
        <PlayerRow
          caption={side ? t('backgammon.you') : localized('Viewer', 'المشاهد')}
          name={username}
          badge={side ? t(`backgammon.${side}`) : localized('Spectator', 'مشاهد')}
        />
        {side === null && watched !== undefined && (
          <PlayerRow caption={localized('Player', 'لاعب')} name={watched} badge={t('backgammon.white')} />
        )}
        {opponent !== null && (
          <PlayerRow
            caption={side === null ? localized('Player', 'لاعب') : t('backgammon.opponent')}
            name={opponent}
            badge={t(`backgammon.${otherSide(side ?? 'white')}`)}
          />
        )}
        <CountRow caption={t('backgammon.borneOff')}>
          <Count side="white">{borneOff.white}/15</Count>
          <Count side="black">{borneOff.black}/15</Count>
        </CountRow>
        {isBarInUse && (
          <CountRow caption={t('backgammon.onBar')}>
            <Count side="white">{bar.white}</Count>
            <Count side="black">{bar.black}</Count>
          </CountRow>
        )}
      </CardContent>
    </Card>
  )
}

function PlayerRow({ caption, name, badge }: { caption: string; name: string; badge: string }) {
  return (
    <div className="flex items-center justify-between gap-3">
      <div className="min-w-0">
        <p className="text-xs text-muted-foreground">{caption}</p>
        <p className="truncate font-medium">{name}</p>
      </div>
      <Badge variant="secondary">{badge}</Badge>
    </div>
  )
}

function CountRow({ caption, children }: { caption: string; children: ReactNode }) {
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1 border-t pt-3">
      <span className="text-muted-foreground">{caption}</span>
      <span dir="ltr" className="flex gap-4">
        {children}
      </span>
    </div>
  )
}

function Count({ side, children }: { side: Side; children: ReactNode }) {
  return (
    <span className="tabular flex items-center gap-1.5 font-medium">
      <span className={`${styles.disc} size-4`} data-side={side} />
      {children}
    </span>
  )
}

/*
 * Fills the screen with a panel when a match has no table to show: a failure text with buttons, or
 * a loading label. The stage decides the way out. A missing session or another game's match offers
 * only the way back, an unusable view only a retry, and a failed connection both.
 */
import type { ReactNode } from 'react'
import { useLocation } from 'wouter'
import { useI18n } from '@/core/translation/i18n-provider'
import { connectionErrorText } from '@/games/match/connection-error'
import type { MatchGame } from '@/games/match/match-games'
import type { MatchStage } from '@/games/match/match-stage'
import { Button } from '@/kit/button'
import { FailedPanel, LoadingPanel } from '@/kit/states'

interface MatchNoticeProps {
  game: MatchGame
  stage: Exclude<MatchStage, 'table'>
  error: string | null
  onReconnect: () => void
}

/** Stands in the place of the table while there is none to show. */
export function MatchNotice({ game, stage, error, onReconnect }: MatchNoticeProps) {
  const i18n = useI18n()
  const { t } = i18n
  const isChess = game.key === 'chess'
  const back = <BackButton to={game.back} />
  const retry = (
    <Button onClick={onReconnect} data-testid={isChess ? 'button-retry' : 'button-reconnect'}>
      {t(isChess ? 'common.retry' : 'common.reconnect')}
    </Button>
  )
  switch (stage) {
    case 'no-session':
      return <Failure text={t(game.invalidSession)}>{back}</Failure>
    case 'wrong-game':
      return <Failure text={t('chess.wrongGameType')}>{back}</Failure>
    case 'invalid-view':
      return <Failure text={t('chess.invalidGameState')}>{retry}</Failure>
    case 'failed':
      return (
        <Failure text={connectionErrorText(error, i18n)}>
          {back}
          {retry}
        </Failure>
      )
    // Connecting, reconnecting and loading end up here. The stage's own name picks the label from
    // the game's record, so a further stage without a case needs a text under that same name.
    default:
      // Plain loading turns live announcements off; the two connection stages leave the panel's
      // own setting alone.
      return <LoadingPanel label={t(game[stage])} aria-live={stage === 'loading' ? 'off' : undefined} className="min-h-[60dvh]" />
  }
}

/**
 * The bdi element isolates the text's direction, since an English failure can stand on an Arabic
 * page.
 */
function Failure({ text, children }: { text: string; children: ReactNode }) {
  return (
    <div className="flex min-h-[60dvh] flex-col justify-center gap-2">
      <FailedPanel title={<bdi>{text}</bdi>} className="min-h-0 py-4" />
      <div className="flex flex-wrap justify-center gap-3">{children}</div>
    </div>
  )
}

/**
 * The test id drops the leading slash: "/chess" would give "button-back-chess".
 */
function BackButton({ to }: { to: MatchGame['back'] }) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  return (
    <Button variant="secondary" onClick={() => navigate(to)} data-testid={`button-back-${to.slice(1)}`}>
      {t('common.back')}
    </Button>
  )
}

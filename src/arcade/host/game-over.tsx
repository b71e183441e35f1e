import { ArrowLeft } from 'lucide-react'
import { useLocation } from 'wouter'
import { BalanceLine } from '@/arcade/host/balance-line'
import { GameSums } from '@/arcade/host/game-sums'
import type { VisitSums } from '@/arcade/host/use-game-money'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface GameOverProps {
  balance: number | undefined
  sums: VisitSums
  isClosedByServer: boolean
  onPlayAgain: () => void
}

export function GameOver({ balance, sums, isClosedByServer, onPlayAgain }: GameOverProps) {
  const { t, textOr } = useI18n()
  const [, navigate] = useLocation()
  return (
    <div className="absolute inset-0 flex animate-enter items-center justify-center overflow-y-auto bg-black/60 p-4">
      <section className="opens flex w-full max-w-xs flex-col gap-4 rounded-lg border bg-popover p-5 text-center">
        <div role="status" className="flex flex-col items-center gap-1">
          <h2 className="text-lg font-semibold">{textOr('game_over', t('chess.gameOver'))}</h2>
          {isClosedByServer && <p className="text-sm">{t('arcade.endedHere')}</p>}
          <BalanceLine balance={balance} />
          <GameSums {...sums} />
        </div>
        <div className="flex flex-col gap-2">
          <Button onClick={onPlayAgain}>{textOr('play_again', t('common.playAgain'))}</Button>
          <Button variant="outline" onClick={() => navigate('/games')}>
            <ArrowLeft className="rtl:-scale-x-100" aria-hidden /> {textOr('back_to_games', t('games.title'))}
          </Button>
        </div>
      </section>
    </div>
  )
}

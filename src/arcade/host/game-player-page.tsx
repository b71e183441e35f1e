import { ArrowLeft, CircleAlert, RotateCw } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useLocation, useParams } from 'wouter'
import { type ExternalGameSession, startGameSession } from '@/arcade/host/external-game-session'
import { HostedGame } from '@/arcade/host/hosted-game'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { LoadingPanel } from '@/kit/states'

type Start = { session: ExternalGameSession } | { error: string } | null

/** Opens one session for each visit and each further game. */
function useGameStart(slug: string) {
  const [start, setStart] = useState<Start>(null)
  const [attempt, setAttempt] = useState(0)
  useEffect(() => {
    let isCurrent = true
    const open = async () => {
      // React may mount a page twice in a row: only the second one opens a session.
      await Promise.resolve()
      if (!isCurrent) return
      const answer = await startGameSession(slug)
      if (isCurrent) setStart(typeof answer === 'string' ? { error: answer } : { session: answer })
    }
    void open()
    return () => {
      isCurrent = false
    }
  }, [slug, attempt])
  const startAgain = () => {
    setStart(null)
    setAttempt((before) => before + 1)
  }
  return { start, startAgain, fail: (error: string) => setStart({ error }) }
}

export default function GamePlayerPage() {
  const { slug = '' } = useParams()
  const { textOr, localized } = useI18n()
  const { start, startAgain, fail } = useGameStart(slug)
  if (start === null) {
    return <LoadingPanel label={textOr('loading_game', localized('Loading game...', 'جارٍ تحميل اللعبة...'))} className="min-h-[60dvh]" />
  }
  if ('error' in start) return <FailedGame error={start.error} onRetry={startAgain} />
  return <HostedGame session={start.session} slug={slug} onPlayAgain={startAgain} onFail={fail} />
}

function FailedGame({ error, onRetry }: { error: string; onRetry: () => void }) {
  const { t, textOr, localized } = useI18n()
  const [, navigate] = useLocation()
  return (
    <div role="alert" className="flex min-h-[60dvh] flex-col items-center justify-center gap-4 px-6 py-10 text-center">
      <span className="flex size-14 items-center justify-center rounded-full bg-destructive/12 text-destructive-text">
        <CircleAlert className="size-7" aria-hidden />
      </span>
      <div className="flex max-w-sm flex-col gap-1">
        <h1 className="text-base font-semibold">{textOr('game_load_failed', localized('Failed to load game', 'تعذر تحميل اللعبة'))}</h1>
        <p className="text-sm wrap-anywhere text-muted-foreground" dir="auto">
          {error}
        </p>
      </div>
      <div className="flex gap-2">
        <Button variant="outline" onClick={() => navigate('/games')}>
          <ArrowLeft className="rtl:-scale-x-100" aria-hidden /> {textOr('back', t('common.back'))}
        </Button>
        <Button onClick={onRetry}>
          <RotateCw aria-hidden /> {textOr('retry', localized('Retry', t('common.retry')))}
        </Button>
      </div>
    </div>
  )
}

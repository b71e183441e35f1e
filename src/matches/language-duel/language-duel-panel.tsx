import { ArrowRight, CircleCheck, Clock, Trophy } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { languageName } from '@/challenges/challenge-rules'
import { isSendKey } from '@/core/helpers/keyboard'
import { useI18n } from '@/core/translation/i18n-provider'
import type { GameView } from '@/games/match/match-records'
import { TableStatus } from '@/games/match/table-status'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Input } from '@/kit/input'
import { type LanguageDuelView, readDuelView } from '@/matches/language-duel/duel-view'

interface LanguageDuelPanelProps {
  playerView: GameView | null
  /** Keyed by player id. */
  playerNames: Readonly<Record<string, string>>
  ownId: string
  isSpectator: boolean
  canPlay: boolean
  onSubmitAnswer?: (answerText: string, responseMs: number) => void
}

/** Shows one word after the other; the players translate it. */
export function LanguageDuelPanel(props: LanguageDuelPanelProps) {
  const { playerView, playerNames, ownId, isSpectator, canPlay, onSubmitAnswer } = props
  const { t, language } = useI18n()
  const duel = readDuelView(playerView)
  const mayAnswer = duel.isMyTurn && canPlay && !isSpectator
  const opponent = duel.scores.find(({ playerId }) => playerId !== ownId)?.playerId ?? ''
  const answered = duel.isOpponentFaster
    ? t('languageduel.wasFaster', { name: playerNames[opponent] ?? opponent })
    : duel.hasOpponentSubmission && t('languageduel.opponentSubmissionAvailable')
  const accuracy = duel.mySubmission && `${t('languageduel.accuracy')}: ${duel.mySubmission.accuracy}%`
  return (
    <Card data-testid="language-duel-panel">
      {/* Closer on a phone held sideways: the word and the field for the answer are in sight together. */}
      <CardContent className="flex flex-col gap-4 sideways:gap-2">
        <header className="flex flex-wrap items-center gap-x-3 gap-y-2">
          <CardTitle className="me-auto">{t('languageduel.title')}</CardTitle>
          {mayAnswer && <Badge>{t('domino.yourTurn')}</Badge>}
          {isSpectator && <Badge variant="secondary">{t('catalog.spectators')}</Badge>}
          {!isSpectator && !mayAnswer && duel.currentTurn !== '' && duel.currentTurn !== ownId && (
            <Badge variant="secondary">{t('domino.opponentTurn')}</Badge>
          )}
          <Terms duel={duel} />
        </header>

        <div className="flex flex-col items-center gap-2 py-2 text-center sm:gap-4 sm:py-6 sideways:gap-0 sideways:py-0 [@media(height<48rem)]:py-0">
          <p
            dir="auto"
            lang={duel.nativeLanguageCode}
            aria-live="polite"
            className="max-w-full text-2xl font-semibold wrap-anywhere sm:text-[5rem] sm:leading-tight sideways:text-2xl"
            data-testid="duel-prompt"
          >
            <span key={duel.prompt.id} className="inline-block animate-enter">
              {duel.prompt.word || '—'}
            </span>
          </p>
          <p id="duel-task" className="text-base font-medium text-muted-foreground">
            {t('languageduel.writeIn', { language: languageName(duel.targetLanguageCode, language) })}
          </p>
        </div>

        {!isSpectator && <AnswerRow duel={duel} mayAnswer={mayAnswer} onSubmitAnswer={onSubmitAnswer} />}
        <Submissions duel={duel} answered={answered} />

        {duel.scores.length > 0 && (
          <ul className="grid grid-cols-2 gap-2">
            {duel.scores.map(({ playerId, score }) => (
              <li
                key={playerId}
                className={cn(
                  'flex min-w-0 items-center gap-2 rounded-lg border px-3 py-2',
                  playerId === duel.currentTurn && 'border-primary/60',
                )}
              >
                <span dir="auto" className="min-w-0 flex-1 truncate text-sm text-muted-foreground">
                  {playerNames[playerId] ?? playerId}
                </span>
                <Trophy className="size-4 shrink-0 text-coin" aria-hidden />
                <b className="tabular text-base font-semibold">{score}</b>
              </li>
            ))}
          </ul>
        )}
        <TableStatus
          event={`${duel.roundNumber} ${duel.currentTurn}`}
          news={[accuracy, answered, mayAnswer && t('domino.yourTurn')]}
        />
      </CardContent>
    </Card>
  )
}

function Terms({ duel }: { duel: LanguageDuelView }) {
  const { t } = useI18n()
  return (
    <div className="flex basis-full flex-col gap-0.5 text-sm text-muted-foreground sideways:flex-row sideways:gap-x-4">
      <p className="flex flex-wrap gap-x-2">
        <span>
          {t('tarneeb.round')} #{duel.roundNumber}
        </span>
        <span aria-hidden>•</span>
        <span>
          {t('baloot.targetPoints')}: {duel.pointsToWin}
        </span>
        <span aria-hidden>•</span>
        <span>
          {t('languageduel.mode')}: {t(`languageduel.mode.${duel.mode}`)}
        </span>
      </p>
      <p className="flex flex-wrap items-center gap-x-2">
        <span>
          {t('settings.language')}: <bdi>{duel.nativeLanguageCode}</bdi>
        </span>
        <ArrowRight className="size-3.5 rtl:-scale-x-100" aria-label="→" />
        <span>
          {t('languageduel.answerLanguage')}: <bdi>{duel.targetLanguageCode}</bdi>
        </span>
      </p>
    </div>
  )
}

function Submissions({ duel: { mySubmission }, answered }: { duel: LanguageDuelView; answered: string | false }) {
  const { t } = useI18n()
  return (
    <div className="flex min-h-5 flex-col gap-1 text-sm">
      {mySubmission && (
        <p className="flex flex-wrap items-center gap-x-3 gap-y-1">
          <span className="font-medium">{t('languageduel.yourSubmission')}</span>
          <span className="inline-flex items-center gap-1.5 text-muted-foreground">
            {t('languageduel.accuracy')}: {mySubmission.accuracy}% • <Clock className="size-4" aria-hidden />
            <bdi>{Math.round(mySubmission.responseMs / 1000)}s</bdi>
          </span>
        </p>
      )}
      {answered && (
        <p className="flex items-center gap-1.5 text-info">
          <CircleCheck className="size-4 shrink-0" aria-hidden />
          {answered}
        </p>
      )}
    </div>
  )
}

interface AnswerRowProps {
  duel: LanguageDuelView
  mayAnswer: boolean
  onSubmitAnswer: LanguageDuelPanelProps['onSubmitAnswer']
}

function AnswerRow({ duel, mayAnswer, onSubmitAnswer }: AnswerRowProps): ReactNode {
  const { t } = useI18n()
  const question = JSON.stringify([duel.prompt.id, duel.roundNumber, duel.currentTurn])
  const [typed, setTyped] = useState({ question, text: '' })
  const text = typed.question === question ? typed.text : ''
  const input = useRef<HTMLInputElement>(null)
  const asked = useRef({ question: '', at: 0 })
  const hasAnswered = useRef(false)
  const answer = text.trim()

  // `BoardLane` hides the panel for a moment and starts its effects again: the same question keeps its start.
  useEffect(() => {
    if (asked.current.question !== question) asked.current = { question, at: performance.now() }
  }, [question])

  // The field is disabled between the turns and loses the focus: a player who has answered before gets it back.
  useEffect(() => {
    if (mayAnswer && hasAnswered.current && document.activeElement === document.body) input.current?.focus()
  }, [mayAnswer])

  const submit = () => {
    if (!mayAnswer || !onSubmitAnswer || answer === '') return
    hasAnswered.current = true
    onSubmitAnswer(answer, Math.max(0, Math.round(performance.now() - asked.current.at)))
    setTyped({ question, text: '' })
  }
  return (
    <div className="flex gap-2">
      <Input
        ref={input}
        dir="auto"
        lang={duel.targetLanguageCode}
        value={text}
        onChange={(event) => setTyped({ question, text: event.target.value })}
        onKeyDown={(event) => isSendKey(event) && submit()}
        placeholder={t('languageduel.yourAnswer')}
        aria-label={t('languageduel.yourAnswer')}
        aria-describedby="duel-task"
        disabled={!mayAnswer}
        enterKeyHint="send"
        autoComplete="off"
        autoCapitalize="off"
        spellCheck={false}
        data-testid="input-duel-answer"
      />
      <Button disabled={!mayAnswer || answer === ''} onClick={submit} data-testid="button-submit-duel-answer">
        {t('common.submit')}
      </Button>
    </div>
  )
}

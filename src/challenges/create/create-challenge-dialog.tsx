import { useQuery } from '@tanstack/react-query'
import { ChevronDown } from 'lucide-react'
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLocation } from 'wouter'
import { createChallenge } from '@/challenges/challenge-changes'
import { challengeGamesQuery, gameStyle } from '@/challenges/challenge-games'
import { playGiftPolicyQuery, zep9SoloConfigQuery } from '@/challenges/challenge-reads'
import { type ChallengeCreateRequest, formatChallengeAmount } from '@/challenges/challenge-records'
import { languagePair } from '@/challenges/challenge-rules'
import { ConversionPanel } from '@/challenges/conversion/conversion-panel'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import {
  type CreateForm,
  emptyForm,
  fixedFee,
  settled,
  stakeTrouble,
  toRequest,
  missingIn,
  troubleWith,
} from '@/challenges/create/create-form'
import { GameOptions } from '@/challenges/create/game-options'
import { InvitedFriend, useNamedFriend } from '@/challenges/create/invited-friend'
import { OpponentFields, VisibilityField } from '@/challenges/create/opponent-fields'
import { StakeFields } from '@/challenges/create/stake-fields'
import { StakeLine } from '@/challenges/stake-line'
import { useStakeRefusal } from '@/challenges/use-stake-refusal'
import { useStakeTerms } from '@/challenges/use-stake-terms'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { forgetDraft, useDraft } from '@/core/actions/drafts'
import { onSessionUserChange } from '@/core/access/session-events'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { numberIn } from '@/core/helpers/typed-number'
import { playSound } from '@/core/sound/sound-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { useGameLook } from '@/games/match/use-game-look'
import { Button } from '@/kit/button'
import { Choice } from '@/kit/choice'
import { cn } from '@/kit/cn'
import { DialogFooter } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { MoneyDialog } from '@/wallet/money-dialog'
import { coinSettingsQuery } from '@/wallet/wallet-reads'

interface CreateChallengeDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  conversion: QuickConversion
  /** The id of a player whom the form opens with. */
  opponentId: string | null
  /** The session ended while the form was open. */
  onSignedOut: () => void
  /** The challenge was made; where no answer came, it may have been. */
  onCreated: () => void
}

/** Keeps what was filled in until a challenge was made of it. */
export function CreateChallengeDialog({ open, onOpenChange, conversion, opponentId, onSignedOut, onCreated }: CreateChallengeDialogProps) {
  const i18n = useI18n()
  const { t, localized } = i18n
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const refusal = useStakeRefusal<ChallengeCreateRequest>(conversion, ({ betAmount }) => betAmount)
  // A player who lacks the money leaves for the wallet, and finds the form filled in afterwards.
  const [given, setForm] = useDraft('challenge', emptyForm)
  const { data: friend, isLoading: isFriendAwaited } = useNamedFriend(opponentId)
  const games = useQuery(challengeGamesQuery)
  const offered = games.data?.filter(({ isClosed }) => !isClosed)
  const lookOf = useGameLook()
  const policy = useQuery(playGiftPolicyQuery)
  const solo = useQuery({ ...zep9SoloConfigQuery, enabled: open && user !== null })

  const dollarsOnly = useQuery(coinSettingsQuery).data?.useInGames === false
  const terms = { projectOnly: policy.data?.projectOnly === true, dollarsOnly, games: offered, solo: solo.data }
  // Against the AI agent a fee is shown as the stake. The draft keeps the typed one, for another opponent.
  const typed = settled(given, { ...terms, solo: undefined })
  const form = settled(typed, terms)
  const isFee = fixedFee(form, terms) !== undefined
  const change = (part: Partial<CreateForm>) => setForm({ ...typed, ...part })
  const invite = useEffectEvent((friendAccountId: string) => change({ opponent: 'friend', friendAccountId }))
  const invitedId = friend?.accountId
  useEffect(() => {
    if (invitedId !== undefined) invite(invitedId)
  }, [invitedId])

  const stake = numberIn(form.stake) ?? 0
  const isInCoins = form.currency === 'project'
  const match = {
    gameType: form.game ?? '',
    betAmount: stake,
    currencyType: form.currency,
    opponentType: form.opponent,
    isFriendly: solo.data ? isFee : undefined,
  }
  // Coins can't be changed back: none are sold for a stake that the game doesn't take.
  const isOffered = isFee || stakeTrouble(form, games.data ?? [], i18n) === null
  const missingCoins = isInCoins && isOffered ? Math.max(0, stake - (conversion.coinBalance ?? stake)) : 0
  const isAwaited = policy.isLoading || (form.opponent === 'zep9' && solo.isLoading)

  const endWithSession = useEffectEvent(onSignedOut)
  useEffect(() => (open ? onSessionUserChange(() => endWithSession()) : undefined), [open])

  const send = async (request: ChallengeCreateRequest) => {
    const challenge = await createChallenge(request)
    forgetDraft('challenge')
    return challenge
  }
  const create = useApiAction(send, {
    terms: useStakeTerms(match),
    ...refusal,
    done: () => {
      playSound('success')
      return { title: t('common.success'), description: t('challenges.created') }
    },
    onFailure: (error, request) => {
      playSound('error')
      refusal.onFailure(error, request)
    },
    onUncertain: onCreated,
    then: (challenge, { opponentType }) => {
      onCreated()
      if (opponentType === 'zep9' && challenge) navigate(`/challenge/${challenge.id}/play`)
    },
  })

  const fields = useRef<HTMLDivElement>(null)
  const [isChecked, setChecked] = useState(false)
  const submit = () => {
    const missingField = missingIn(form)
    setChecked(missingField !== null)
    if (missingField !== null) {
      fields.current?.querySelector<HTMLElement>(missingField === 'game' ? 'button' : '#challenge-stake')?.focus()
      return
    }
    const trouble = troubleWith(form, games.data ?? [], terms, i18n)
    if (trouble !== null) create.refuse(trouble)
    else create.run(toRequest(form))
  }

  return (
    <MoneyDialog
      open={open}
      onOpenChange={onOpenChange}
      isSending={create.isSending}
      title={t('challenges.createChallenge')}
      description={t('challenges.createDescription')}
    >
      <InvitedFriend form={form} friend={friend} isAwaited={isFriendAwaited} />
      <div ref={fields} className="contents">
        {offered?.length ? (
          <Choice
            label={t('challenges.selectGame')}
            error={isChecked && form.game === null && t('challenges.fillAll')}
            chosen={form.game}
            onChoose={(game) => change({ game })}
            hasPictures
            options={offered.map(({ type, name }) => ({
              value: type,
              // The server's list has English names alone.
              label: lookOf(type).name === type ? name : localized(name, lookOf(type).name),
              icon: <GameTile game={type} icon={gameStyle(type).icon} color={gameStyle(type).color} />,
              testId: `button-game-${type}`,
            }))}
          />
        ) : games.isError ? (
          <QueryErrorState
            compact
            error={games.error}
            otherwise={t('challenges.noGamesAvailable')}
            onRetry={() => void games.refetch()}
          />
        ) : (
          <p className="text-sm text-muted-foreground">{t(games.isLoading ? 'common.loading' : 'challenges.noGamesAvailable')}</p>
        )}
        <StakeFields
          form={form}
          change={change}
          conversion={conversion}
          isFee={isFee}
          isMissing={isChecked && form.game !== null && missingIn(form) === 'stake'}
          projectOnly={terms.projectOnly}
          dollarsOnly={dollarsOnly}
        />
      </div>
      {form.game !== null && stake > 0 && <StakeLine challenge={match} when="before" className="shrink-0 text-sm" />}
      {form.game === 'languageduel' && (
        <p className="text-sm">{languagePair([form.nativeLanguage.trim(), form.targetLanguage.trim()], i18n)}</p>
      )}
      {missingCoins > 0 && <ConversionPanel conversion={{ ...conversion, ...conversion.forCoins(missingCoins) }} />}
      <MoreOptions>
        <GameOptions form={form} change={change} />
        <VisibilityField form={form} change={change} />
        <OpponentFields form={form} change={change} />
      </MoreOptions>
      <DialogFooter>
        <Button variant="secondary" disabled={create.isSending} onClick={() => onOpenChange(false)}>
          {t('common.cancel')}
        </Button>
        <Button loading={create.isSending || isAwaited} onClick={submit} data-testid="button-submit-challenge">
          {t('challenges.create')} {stake > 0 && <Money>{formatChallengeAmount(stake, form.currency)}</Money>}
        </Button>
      </DialogFooter>
    </MoneyDialog>
  )
}

/** On phones behind a button; folded again whenever the dialog has closed. */
function MoreOptions({ children }: { children: ReactNode }) {
  const { localized } = useI18n()
  const [isShown, show] = useState(false)
  const button = useRef<HTMLButtonElement>(null)
  // They unfold behind the buttons at the dialog's foot.
  useEffect(() => {
    if (isShown) button.current?.scrollIntoView({ block: 'start', behavior: 'smooth' })
  }, [isShown])
  return (
    <>
      <Button ref={button} variant="ghost" aria-expanded={isShown} onClick={() => show(!isShown)} className="sm:hidden">
        {localized('More options', 'خيارات إضافية')}
        <ChevronDown className={cn('transition-transform duration-150', isShown && 'rotate-180')} aria-hidden />
      </Button>
      <div className={cn('flex flex-col gap-4', !isShown && 'max-sm:hidden')}>{children}</div>
    </>
  )
}

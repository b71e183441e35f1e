import { useEffect, useState } from 'react'
import { formatChallengeAmount } from '@/challenges/challenge-records'
import { wholeCents } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { prefersLessMotion } from '@/core/helpers/prefers-less-motion'
import { Money } from '@/kit/money'

/** Milliseconds. The counting starts when the dialog has opened. */
const STARTS = 150
const ENDS = 900

/** Counts up to the sum, fast at first. */
function useClimb(sum: number, isNews: boolean): number {
  const [climbs] = useState(() => isNews && !prefersLessMotion())
  const [share, setShare] = useState(climbs ? 0 : 1)
  useEffect(() => {
    if (!climbs) return undefined
    const begun = performance.now()
    const climb = (now: number) => {
      const passed = Math.min(1, Math.max(0, (now - begun - STARTS) / (ENDS - STARTS)))
      setShare(1 - (1 - passed) ** 3)
      if (passed < 1) frame = requestAnimationFrame(climb)
    }
    let frame = requestAnimationFrame(climb)
    return () => cancelAnimationFrame(frame)
  }, [climbs])
  return share === 1 ? sum : wholeCents(sum * share)
}

/** What a match has paid, counted up. Screen readers hear the whole sum at once. */
export function WonSum({ sum, currencyType, isNews }: { sum: number; currencyType: string; isNews: boolean }) {
  const shown = useClimb(sum, isNews)
  const spoken = shown === sum ? undefined : { role: 'img', 'aria-label': `+${formatChallengeAmount(sum, currencyType)}` }
  return (
    <p className="text-2xl font-semibold text-success" data-testid="match-payout">
      <Money dir="ltr" className="inline-flex items-center gap-1" {...spoken}>
        {currencyType === 'project' ? (
          <>
            +<ProjectCurrencyAmount amount={shown} />
          </>
        ) : (
          `+${formatChallengeAmount(shown, currencyType)}`
        )}
      </Money>
    </p>
  )
}

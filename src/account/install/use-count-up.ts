import { useEffect, useRef, useState } from 'react'

const STEPS = 60

/** Counts up to the target once the marked element has come into view; at once where motion isn't wanted. */
export function useCountUp(target: number, duration = 2000) {
  const ref = useRef<HTMLDivElement>(null)
  const [step, setStep] = useState(0)

  useEffect(() => {
    if (ref.current === null) return undefined
    let timer: ReturnType<typeof setInterval> | undefined
    const start = () => {
      if (matchMedia('(prefers-reduced-motion: reduce)').matches) return setStep(STEPS)
      let done = 0
      timer = setInterval(() => {
        done += 1
        setStep(done)
        if (done === STEPS) clearInterval(timer)
      }, duration / STEPS)
    }
    const observer = new IntersectionObserver(
      ([entry]) => {
        if (entry?.isIntersecting !== true) return
        observer.disconnect()
        start()
      },
      { threshold: 0.3 },
    )
    observer.observe(ref.current)
    return () => {
      observer.disconnect()
      clearInterval(timer)
    }
  }, [duration])
  return { ref, count: step === STEPS ? target : Math.floor((target * step) / STEPS) }
}

import { CircleAlert, RotateCw, WifiOff } from 'lucide-react'
import { Component, type ComponentProps, type ReactNode, useEffect, useEffectEvent } from 'react'
import { FileMissing } from '@/core/releases/import-again'
import { wait } from '@/core/helpers/wait'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'

interface ErrorBoundaryState {
  failure: { error: unknown } | null
}

interface ErrorBoundaryProps {
  /** For a page: another address gets a chance of its own. */
  address?: string
  children: ReactNode
}

const reasonOf = (error: unknown) => (error instanceof FileMissing ? error.reason : 'other')

/** Until the first press, nothing has been written that would go with the page. */
let isUntouched = true
addEventListener('click', () => (isUntouched = false), { capture: true, once: true })

/** Then it isn't loaded anew by itself once more: with a file that never comes it would go round. */
const wasLoadedAnew = () =>
  performance.getEntriesByType('navigation').some((visit) => 'type' in visit && visit.type === 'reload')

/**
 * Keeps a page that fails from taking the rest of the client with it. The player can try again, which draws the page once
 * more or loads the client afresh:
 *
 * | what failed                                       | first try  | later tries |
 * |---------------------------------------------------|------------|-------------|
 * | a file, "no answer"                               | draw again | draw again  |
 * | a file, "failed before", which browsers remember  | load anew  | load anew   |
 * | a file, "replaced" by a new release               | load anew  | load anew   |
 * | anything else, such as a fault of the page        | draw again | load anew   |
 *
 * Without a network it is always drawn again: loading anew would leave nothing at all. By itself the client is loaded anew
 * only before the first press: later, a dispute with its files would be lost.
 */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { failure: null }
  private hasTriedAgain = false

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    return { failure: { error } }
  }

  override componentDidCatch(error: unknown): void {
    if (reasonOf(error) === 'failed before' && (this.hasTriedAgain || (isUntouched && !wasLoadedAnew()))) location.reload()
  }

  override componentDidUpdate({ address }: ErrorBoundaryProps): void {
    if (this.state.failure === null || address === this.props.address) return
    this.hasTriedAgain = false
    this.drawAgain()
  }

  private readonly drawAgain = () => this.setState({ failure: null })

  private readonly tryAgain = () => {
    const reason = reasonOf(this.state.failure?.error)
    const loadsAnew = reason === 'other' ? this.hasTriedAgain : reason !== 'no answer'
    if (loadsAnew && navigator.onLine) return location.reload()
    this.hasTriedAgain = true
    this.drawAgain()
  }

  override render() {
    const { failure } = this.state
    if (failure === null) return this.props.children
    const { error } = failure
    const reason = reasonOf(error)
    if (reason === 'replaced') return <NewRelease onReload={this.tryAgain} />
    if (reason !== 'other') return <NoConnection onRetry={this.tryAgain} onConnection={this.drawAgain} />
    const message = error instanceof Error ? error.message : String(error ?? '')
    return (
      // In English: the texts themselves may be what failed.
      <FailedPage
        lang="en"
        dir="ltr"
        icon={<CircleAlert className="size-10 text-destructive-text" aria-hidden />}
        title="Something went wrong"
        hint="An error occurred while loading this content. Please try again."
        action="Try Again"
        onPress={this.tryAgain}
      >
        {message !== '' && (
          <pre className="max-h-32 w-full overflow-auto rounded-md bg-muted p-3 text-start text-xs whitespace-pre-wrap">
            {message}
          </pre>
        )}
      </FailedPage>
    )
  }
}

/** A page that was never open before needs the connection. It comes as soon as that is back, unless the browser remembers the failure. */
function NoConnection({ onRetry, onConnection }: { onRetry: () => void; onConnection: () => void }) {
  const { t } = useI18n()
  const drawPage = useEffectEvent(onConnection)
  useEffect(() => {
    let isWaiting = true
    // A network that is back takes a moment until it leads anywhere.
    const comeBack = async () => {
      while (isWaiting) {
        const answer = await fetch(location.href, { method: 'HEAD', cache: 'no-store' }).catch(() => null)
        if (answer === null) await wait(2000)
        else if (isWaiting) return drawPage()
      }
    }
    window.addEventListener('online', comeBack)
    return () => {
      isWaiting = false
      window.removeEventListener('online', comeBack)
    }
  }, [])
  return (
    <FailedPage
      icon={<WifiOff className="size-10 text-muted-foreground" aria-hidden />}
      title={t('common.unreachable')}
      hint={t('auth.noConnection')}
      action={t('common.retry')}
      onPress={onRetry}
    />
  )
}

/** The release that is open has been replaced, and its pages with it. */
function NewRelease({ onReload }: { onReload: () => void }) {
  const { t } = useI18n()
  return (
    <FailedPage
      icon={<RotateCw className="size-10 text-primary-text" aria-hidden />}
      title={t('common.newRelease')}
      hint={t('common.newReleaseHint')}
      action={t('common.reload')}
      onPress={onReload}
    />
  )
}

interface FailedPageProps extends ComponentProps<typeof Card> {
  icon: ReactNode
  title: string
  hint: string
  action: string
  onPress: () => void
}

function FailedPage({ icon, title, hint, action, onPress, children, ...card }: FailedPageProps) {
  return (
    <div className="flex min-h-[60dvh] items-center justify-center p-4">
      <Card className="flex w-full max-w-md flex-col items-center gap-3 p-6 text-center" role="alert" {...card}>
        {icon}
        <h2 className="text-lg font-semibold">{title}</h2>
        <p className="text-sm text-muted-foreground">{hint}</p>
        {children}
        <Button onClick={onPress} data-testid="button-retry">
          <RotateCw aria-hidden /> {action}
        </Button>
      </Card>
    </div>
  )
}

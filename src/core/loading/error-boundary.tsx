import { CircleAlert, RotateCw, WifiOff } from 'lucide-react'
import { Component, type ReactNode, useEffect, useEffectEvent } from 'react'
import { PartGone, PartMissing, PartStuck } from '@/core/releases/import-again'
import { forgetFailedPages } from '@/core/loading/lazy-page'
import { wait } from '@/core/helpers/wait'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'

interface ErrorBoundaryState {
  failure: { error: unknown } | null
}

interface ErrorBoundaryProps {
  /** Another address gets a chance of its own. */
  address?: string
  children: ReactNode
}

/** Keeps a page that fails from taking the rest of the client with it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { failure: null }
  private hasTriedAgain = false

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    return { failure: { error } }
  }

  override componentDidCatch(error: unknown): void {
    // Whoever has asked for it again doesn't have to ask a second time.
    if (this.hasTriedAgain && error instanceof PartStuck && !(error instanceof PartGone)) location.reload()
  }

  override componentWillUnmount(): void {
    if (this.state.failure !== null) forgetFailedPages()
  }

  override componentDidUpdate({ address }: ErrorBoundaryProps): void {
    if (this.state.failure === null || address === this.props.address) return
    this.hasTriedAgain = false
    this.renderAgain()
  }

  private renderAgain(): void {
    forgetFailedPages()
    this.setState({ failure: null })
  }

  private readonly tryAgain = () => {
    const error = this.state.failure?.error
    // Some browsers remember a failed module, and a new release no longer has it: a fresh page helps against both.
    // While the server is out of reach, it would leave nothing at all.
    const needsFreshPage = error instanceof PartMissing ? error instanceof PartStuck : this.hasTriedAgain
    if (needsFreshPage && navigator.onLine) return location.reload()
    this.hasTriedAgain = true
    this.renderAgain()
  }

  override render() {
    const { failure } = this.state
    if (failure === null) return this.props.children
    const { error } = failure
    if (error instanceof PartGone) return <NewRelease onReload={this.tryAgain} />
    if (error instanceof PartMissing) return <NoConnection onRetry={this.tryAgain} />
    const message = error instanceof Error ? error.message : String(error ?? '')
    return (
      <div className="flex min-h-[60dvh] items-center justify-center p-4">
        <Card className="flex w-full max-w-md flex-col items-center gap-3 p-6 text-center" role="alert" lang="en" dir="ltr">
          <CircleAlert className="size-10 text-destructive-text" aria-hidden />
          <h2 className="text-lg font-semibold">Something went wrong</h2>
          <p className="text-sm text-muted-foreground">
            An error occurred while loading this content. Please try again.
          </p>
          {message !== '' && (
            <pre className="max-h-32 w-full overflow-auto rounded-md bg-muted p-3 text-start text-xs whitespace-pre-wrap">
              {message}
            </pre>
          )}
          <Button onClick={this.tryAgain} data-testid="button-retry">
            <RotateCw /> Try Again
          </Button>
        </Card>
      </div>
    )
  }
}

/** A page that was never open before needs the connection; it comes by itself as soon as that is back. */
function NoConnection({ onRetry }: { onRetry: () => void }) {
  const { t } = useI18n()
  const retry = useEffectEvent(onRetry)
  useEffect(() => {
    let isWaiting = true
    // A network that is back takes a moment until it leads anywhere.
    const comeBack = async () => {
      while (isWaiting) {
        const answer = await fetch(location.href, { method: 'HEAD', cache: 'no-store' }).catch(() => null)
        if (answer === null) await wait(2000)
        else if (isWaiting) return retry()
      }
    }
    window.addEventListener('online', comeBack)
    return () => {
      isWaiting = false
      window.removeEventListener('online', comeBack)
    }
  }, [])
  return (
    <Missing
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
    <Missing
      icon={<RotateCw className="size-10 text-primary-text" aria-hidden />}
      title={t('common.newRelease')}
      hint={t('common.newReleaseHint')}
      action={t('common.reload')}
      onPress={onReload}
    />
  )
}

interface MissingProps {
  icon: ReactNode
  title: string
  hint: string
  action: string
  onPress: () => void
}

/** In place of a page that didn't arrive. */
function Missing({ icon, title, hint, action, onPress }: MissingProps) {
  return (
    <div className="flex min-h-[60dvh] items-center justify-center p-4">
      <Card className="flex w-full max-w-md flex-col items-center gap-3 p-6 text-center" role="alert">
        {icon}
        <h2 className="text-lg font-semibold">{title}</h2>
        <p className="text-sm text-muted-foreground">{hint}</p>
        <Button onClick={onPress} data-testid="button-retry">
          <RotateCw aria-hidden /> {action}
        </Button>
      </Card>
    </div>
  )
}

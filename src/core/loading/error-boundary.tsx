import { CircleAlert, RotateCw } from 'lucide-react'
import { Component, type ReactNode } from 'react'
import { PartGone, PartStuck } from '@/core/loading/import-again'
import { forgetFailedPages } from '@/core/loading/lazy-page'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'

interface ErrorBoundaryState {
  failure: { message: string; isGone: boolean; isStuck: boolean } | null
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
    const message = error instanceof Error ? error.message : String(error ?? '')
    return { failure: { message, isGone: error instanceof PartGone, isStuck: error instanceof PartStuck } }
  }

  override componentWillUnmount(): void {
    if (this.state.failure !== null) forgetFailedPages()
  }

  override componentDidUpdate({ address }: ErrorBoundaryProps): void {
    if (this.state.failure !== null && address !== this.props.address) this.renderAgain()
  }

  private renderAgain(): void {
    forgetFailedPages()
    this.setState({ failure: null })
  }

  private readonly tryAgain = () => {
    // Some browsers remember a failed module, and a new release no longer has it: a fresh page helps against both.
    if ((this.hasTriedAgain || this.state.failure?.isStuck) && navigator.onLine) return location.reload()
    this.hasTriedAgain = true
    this.renderAgain()
  }

  override render() {
    const { failure } = this.state
    if (failure === null) return this.props.children
    if (failure.isGone) return <NewRelease onReload={this.tryAgain} />
    return (
      <div className="flex min-h-[60dvh] items-center justify-center p-4">
        <Card className="flex w-full max-w-md flex-col items-center gap-3 p-6 text-center" role="alert" lang="en" dir="ltr">
          <CircleAlert className="size-10 text-destructive-text" aria-hidden />
          <h2 className="text-lg font-semibold">Something went wrong</h2>
          <p className="text-sm text-muted-foreground">
            An error occurred while loading this content. Please try again.
          </p>
          {failure.message !== '' && (
            <pre className="max-h-32 w-full overflow-auto rounded-md bg-muted p-3 text-start text-xs whitespace-pre-wrap">
              {failure.message}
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

/** The release that is open has been replaced, and its pages with it. */
function NewRelease({ onReload }: { onReload: () => void }) {
  const { t } = useI18n()
  return (
    <div className="flex min-h-[60dvh] items-center justify-center p-4">
      <Card className="flex w-full max-w-md flex-col items-center gap-3 p-6 text-center" role="alert">
        <RotateCw className="size-10 text-primary-text" aria-hidden />
        <h2 className="text-lg font-semibold">{t('common.newRelease')}</h2>
        <p className="text-sm text-muted-foreground">{t('common.newReleaseHint')}</p>
        <Button onClick={onReload} data-testid="button-retry">
          <RotateCw aria-hidden /> {t('common.reload')}
        </Button>
      </Card>
    </div>
  )
}

/*
 * Catches an error thrown while its children render and shows a card with the error's text and a
 * retry button in their place. The thrown value becomes the failure in state, and a failure other
 * than null makes render swap the children for the card. Retrying and leaving the card both forget
 * the failed pages first.
 */
import { CircleAlert, RotateCw } from 'lucide-react'
import { Component, type ReactNode } from 'react'
import { forgetFailedPages } from '@/core/shell/lazy-page'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'

interface ErrorBoundaryState {
  failure: { message: string } | null
}

/** Keeps a page that fails from taking the rest of the client with it. */
export class ErrorBoundary extends Component<{ children: ReactNode }, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { failure: null }

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    // Anything can be thrown, not just an Error. Null and undefined give an empty message, for
    // which render leaves out the box with the text.
    return { failure: { message: error instanceof Error ? error.message : String(error ?? '') } }
  }

  override componentWillUnmount(): void {
    // Without a failure there is nothing to forget.
    if (this.state.failure !== null) forgetFailedPages()
  }

  private readonly tryAgain = () => {
    // Forgetting comes before the state is cleared, because clearing it renders the children
    // again.
    forgetFailedPages()
    this.setState({ failure: null })
  }

  override render() {
    const { failure } = this.state
    if (failure === null) return this.props.children
    return (
      <div className="flex min-h-[60dvh] items-center justify-center p-4">
        <Card className="flex w-full max-w-md flex-col items-center gap-3 p-6 text-center" role="alert">
          <CircleAlert className="size-10 text-destructive-text" aria-hidden />
          <h2 className="text-lg font-semibold">Something went wrong</h2>
          <p className="text-sm text-muted-foreground">
            An error occurred while loading this content. Please try again.
          </p>
          {failure.message !== '' && (
            <pre
              className="max-h-32 w-full overflow-auto rounded-md bg-muted p-3 text-start text-xs whitespace-pre-wrap"
              dir="ltr"
            >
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

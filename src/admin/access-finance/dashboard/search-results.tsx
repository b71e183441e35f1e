import { useQuery } from '@tanstack/react-query'
import { Copy } from 'lucide-react'
import type { ReactNode } from 'react'
import { useLocation } from 'wouter'
import { adminSearchQuery } from '@/admin/access-finance/dashboard/dashboard-reads'
import { PlayerName } from '@/admin/players/player-name'
import { copyText } from '@/core/links/copy-text'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { ListRow } from '@/kit/page'
import { WrittenText } from '@/kit/written-text'

/** What the platform finds for a text, each kind under its own heading. */
export function SearchResults({ text }: { text: string }) {
  const { data, error, isLoading, refetch } = useQuery(adminSearchQuery(text))
  const [path, navigate] = useLocation()
  const openRequest = (reference: string) => {
    // "Back" finds the search again.
    navigate(`${path}?${new URLSearchParams({ q: text })}`, { replace: true, state: history.state })
    navigate(`/admin/transactions?${new URLSearchParams({ q: reference })}`)
  }
  const isEmpty = data && [data.users, data.transactions, data.currencyLedger].every((list) => list.length === 0)
  return (
    <Card>
      <CardHeader>
        <CardTitle>Search Results</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-4" aria-live="polite">
        {isLoading && <p className="text-sm text-muted-foreground">Searching...</p>}
        {error && !data && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
        {isEmpty && <p className="text-sm text-muted-foreground">No results found</p>}
        {data && data.users.length > 0 && (
          <Found title="Users">
            {data.users.map(({ id, username, email, status }) => (
              <ListRow
                key={id}
                title={
                  <>
                    <PlayerName player={id} isStatusShown>
                      {username}
                    </PlayerName>{' '}
                    {email && <bdi className="font-normal text-muted-foreground">({email})</bdi>}
                  </>
                }
                end={<Badge variant={status === 'active' ? 'default' : 'destructive'}>{status}</Badge>}
                className="px-0"
              />
            ))}
          </Found>
        )}
        {data && data.transactions.length > 0 && (
          <Found title="Transactions">
            {data.transactions.map(({ id, type, amount, referenceId, status }) => (
              <ListRow
                key={id}
                title={`${type} - $${amount}`}
                description={<bdi>Ref: {referenceId || id}</bdi>}
                end={<Badge variant="secondary">{status}</Badge>}
                onClick={() => openRequest(referenceId || id)}
                className="-mx-3 px-3"
              />
            ))}
          </Found>
        )}
        {data && data.currencyLedger.length > 0 && (
          <Found title="Project Currency Ledger">
            {data.currencyLedger.map(({ id, type, amount, description, referenceType, referenceId }) => (
              <ListRow
                key={id}
                title={`${type} - ${amount}`}
                description={
                  <span className="flex flex-col">
                    <span dir="auto">
                      <WrittenText>{description || referenceType || 'Ledger entry'}</WrittenText>
                    </span>
                    <bdi>Ref: {referenceId || id}</bdi>
                  </span>
                }
                end={
                  <>
                    <Badge variant="outline">{referenceType || 'ledger'}</Badge>
                    <Button
                      variant="ghost"
                      size="icon"
                      aria-label="Copy ledger reference"
                      onClick={() => void copyText(referenceId || id)}
                    >
                      <Copy className="size-4" aria-hidden />
                    </Button>
                  </>
                }
                className="px-0"
              />
            ))}
          </Found>
        )}
      </CardContent>
    </Card>
  )
}

function Found({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3 className="text-sm font-medium text-muted-foreground">{title}</h3>
      <div className="divide-y">{children}</div>
    </section>
  )
}

import { integrationTypes } from '@/admin/games-promotions/external-games/external-game-reads'
import { copyText } from '@/core/links/copy-text'
import { Button } from '@/kit/button'
import { Section } from '@/kit/page'
import { toast } from '@/kit/toast-manager'

const methods = [
  ['JEBO.init(config)', 'Initialize SDK, config.onReady receives player data'],
  ['JEBO.getPlayer()', 'Get current player { id, username, balance, language }'],
  ['JEBO.debit(amount, reason?, cb)', 'Deduct from balance (bets)'],
  ['JEBO.credit(amount, reason?, cb)', 'Add to balance (winnings)'],
  ['JEBO.reportScore(score, extra?, cb)', 'Report score for leaderboard'],
  ['JEBO.endSession(result, cb)', 'End game session with result'],
  ['JEBO.close()', 'Close game, return to JEBO'],
  ['JEBO.showToast(msg, type?)', 'Show notification in JEBO'],
  ['JEBO.on(event, handler)', 'Listen: ready, pause, resume, close, balanceUpdate'],
  ['JEBO.setData(key, value, cb?)', 'Save persistent data (per game+user)'],
  ['JEBO.getData(key, cb)', 'Load persistent data'],
]

const example = (address: string): string => `<!DOCTYPE html>
<html>
<head>
  <script src="${address}"></script>
</head>
<body>
  <script>
    JEBO.init({
      onReady: function (player) {
        console.log('Player:', player.username, 'Balance:', player.balance);
        startGame();
      }
    });

    function startGame() {
      JEBO.debit(10, 'game_bet', function (answer) {
        if (!answer.success) return;
        console.log('New balance:', answer.newBalance);
        payWin();
      });
    }

    function payWin() {
      JEBO.credit(25, 'game_win', function (answer) {
        console.log('New balance:', answer.newBalance);
        endGame();
      });
    }

    function endGame() {
      const result = {
        result: 'win', // win, loss, draw, none
        score: 1500,
        winAmount: 25,
        metadata: { level: 5 }
      };
      JEBO.endSession(result, function () {
        JEBO.close();
      });
    }
  </script>
</body>
</html>`

/** What makers of hosted games need to know. */
export function SdkDocs() {
  const address = `${location.origin}/games/jebo-sdk.js`
  const copy = async () => {
    if (await copyText(address)) toast({ title: 'Copied!' })
    else toast({ variant: 'destructive', title: 'Error', description: 'The address could not be copied.' })
  }
  return (
    <>
      <Section title="SDK URL">
        <div className="flex flex-wrap items-center gap-2">
          <code className="min-w-0 flex-1 rounded-md bg-muted px-3 py-2 text-sm wrap-anywhere">{address}</code>
          <Button size="sm" variant="outline" onClick={() => void copy()}>
            Copy URL
          </Button>
        </div>
      </Section>
      <Section title="Quick Start">
        <pre tabIndex={0} aria-label="Quick Start" className="max-h-96 overflow-auto rounded-md bg-muted p-3 text-xs">
          {example(address)}
        </pre>
      </Section>
      <Section title="Available Methods">
        <dl className="flex flex-col gap-2 text-sm">
          {methods.map(([call, description]) => (
            <div key={call} className="grid gap-x-4 sm:grid-cols-2">
              <dt>
                <code className="text-primary-text wrap-anywhere">{call}</code>
              </dt>
              <dd className="text-muted-foreground">{description}</dd>
            </div>
          ))}
        </dl>
      </Section>
      <Section title="Integration Types">
        <ul className="flex flex-col gap-1 text-sm">
          {Object.values(integrationTypes).map(({ label, text }) => (
            <li key={label}>
              <strong>{label}:</strong> {text}
            </li>
          ))}
        </ul>
      </Section>
    </>
  )
}

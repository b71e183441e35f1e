import { Page, PageHeader } from '@/kit/page'

export default function AntiCheatMonitorPage() {
  return (
    <Page width="wide" lang="en">
      <PageHeader title="Anti-Cheat" />
    </Page>
  )
}

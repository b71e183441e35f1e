import type { LucideIcon } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import { EmptyPanel } from '@/kit/states'

interface EmptyStateProps {
  icon: LucideIcon
  title: string
  description?: string
  action?: { label: string; onClick: () => void }
  className?: string
}

export function EmptyState(props: EmptyStateProps) {
  const { dir } = useI18n()
  return <EmptyPanel {...props} dir={dir} />
}

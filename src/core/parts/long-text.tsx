import { useState } from 'react'
import { shortened } from '@/core/helpers/shortened'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatText } from '@/kit/chat'

const PART = 5000

/** What somebody wrote, a part at a time: a text that never ends would stop the reader's page. */
export function LongText({ text, className }: { text: string; className?: string }) {
  const { t } = useI18n()
  const [length, setLength] = useState(PART)
  return (
    <>
      <ChatText className={className}>{shortened(text, length)}</ChatText>
      {text.length > length && (
        <button
          type="button"
          className="relative self-start text-xs font-medium underline underline-offset-2 after:absolute after:-inset-x-2 after:-inset-y-3.5"
          onClick={() => setLength(length + PART)}
          data-testid="button-more-text"
        >
          {t('announcements.readMore')}
        </button>
      )}
    </>
  )
}

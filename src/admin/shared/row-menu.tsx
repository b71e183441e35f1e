import { EllipsisVertical } from 'lucide-react'
import { Fragment, type ReactNode } from 'react'
import { buttonVariants } from '@/kit/button'
import { type Icon, IconSlot } from '@/kit/icon-slot'
import { Menu, MenuContent, MenuItem, MenuSeparator, MenuTrigger } from '@/kit/menu'

interface RowMenuEntry {
  label: ReactNode
  icon?: Icon
  onSelect: () => void
  destructive?: boolean
  disabled?: boolean
  testId?: string
}

interface RowMenuProps {
  /** Names the button: "Actions for omar_nasser". */
  label: string
  testId?: string
  /** "line" draws one; what is false is left out. */
  entries: readonly (RowMenuEntry | 'line' | false)[]
}

/** What can be done with a record, behind a button at the end of its row. */
export function RowMenu({ label, testId, entries }: RowMenuProps) {
  return (
    <Menu>
      <MenuTrigger aria-label={label} className={buttonVariants({ variant: 'ghost', size: 'icon' })} data-testid={testId}>
        <EllipsisVertical aria-hidden />
      </MenuTrigger>
      <MenuContent>
        {entries.map((entry, index) => (
          <Fragment key={index}>
            {entry === 'line' && <MenuSeparator />}
            {typeof entry === 'object' && (
              <MenuItem
                onSelect={entry.onSelect}
                destructive={entry.destructive}
                disabled={entry.disabled}
                data-testid={entry.testId}
              >
                {entry.icon && <IconSlot icon={entry.icon} />}
                {entry.label}
              </MenuItem>
            )}
          </Fragment>
        ))}
      </MenuContent>
    </Menu>
  )
}

import type { SetStateAction } from 'react'
import { useDraft } from '@/core/session/drafts'
import type { DisputeDraft } from '@/trading/disputes/dispute-wizard'

const noFiles: readonly File[] = []

/** The dispute that is being written. A reload leaves its words, but not its files. */
export function useDisputeDraft() {
  const [words, write] = useDraft<Omit<DisputeDraft, 'files'> | null>('dispute', null)
  const [files, setFiles] = useDraft('dispute files', noFiles, { isStored: false })
  const change = (next: SetStateAction<DisputeDraft | null>) =>
    write((held) => {
      const after = next instanceof Function ? next(held && { ...held, files }) : next
      setFiles(after?.files ?? noFiles)
      if (after === null) return null
      const { files: _, ...rest } = after
      return rest
    })
  return [words && { ...words, files }, change] as const
}

import { useQuery } from '@tanstack/react-query'
import { ChartColumn, Pencil, Power, Trash2, Upload } from 'lucide-react'
import { useState } from 'react'
import {
  allGames,
  EXTERNAL_GAMES,
  type ExternalGame,
  externalGamesQuery,
} from '@/admin/games-promotions/external-games/external-game-reads'
import { useSavedSwitch } from '@/admin/shared/saved-switch'
import { apiPath } from '@/core/api/api-path'
import { failureText } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { FileField } from '@/core/files/file-field'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { numberOf, recordOf } from '@/core/records/read-values'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { readAgain } from '@/core/actions/use-seeded-form'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { toast } from '@/kit/toast-manager'

const LARGEST_PACKAGE = 50 * 1024 * 1024
const refreshes = [[EXTERNAL_GAMES]]

interface ExternalGameActionsProps {
  game: ExternalGame
  onShowStats: () => void
  onEdit: () => void
}

/** What can be done with a hosted game, at the end of its row. */
export function ExternalGameActions({ game, onShowStats, onEdit }: ExternalGameActionsProps) {
  const { id, status, input } = game
  const { nameEn, integrationType } = input
  const [isDoomed, setDoomed] = useState(false)
  const games = useQuery({ ...externalGamesQuery(allGames), enabled: false })
  const power = useSavedSwitch({
    isOn: status === 'active',
    // The server flips what it finds, which a colleague may have changed.
    save: async (wanted) => {
      const newest = (await readAgain(games))?.find((one) => one.id === id)
      const isDone = newest !== undefined && (newest.status === 'active') === wanted
      return isDone ? null : askApi('POST', apiPath`/api/admin/external-games/${id}/toggle-status`)
    },
    refreshes,
  })
  const deletion = useApiAction(() => askApi('DELETE', apiPath`/api/admin/external-games/${id}`), {
    refreshes,
    done: 'Game deleted',
  })
  const upload = useApiAction(
    async (file: File) => {
      const content = await readFileAsDataUrl(file)
      return askApi('POST', apiPath`/api/admin/external-games/${id}/upload-zip`, {
        zipData: content.slice(content.indexOf(',') + 1),
      })
    },
    {
      refreshes,
      done: (answer) => {
        const { filesExtracted, totalSize } = recordOf(answer)
        const size = (numberOf(totalSize) / 1024).toFixed(1)
        return { title: 'ZIP uploaded successfully', description: `${numberOf(filesExtracted)} files extracted (${size} KB)` }
      },
      failed: (failure) => ({
        title: 'Upload failed',
        description: failureText(failure, 'The file could not be read or sent.'),
      }),
    },
  )
  const choosePackage = (file: File) => {
    if (file.size <= LARGEST_PACKAGE) upload.run(file)
    else toast({ variant: 'destructive', title: 'File too large', description: 'Max 50MB' })
  }
  return (
    <span className="flex justify-end">
      {integrationType === 'zip_upload' && (
        <FileField
          variant="ghost"
          size="icon"
          accept=".zip"
          title="Upload ZIP"
          aria-label={`Upload ZIP: ${nameEn}`}
          loading={upload.isSending}
          onChoose={choosePackage}
          inputTestId={`input-package-${id}`}
        >
          <Upload />
        </FileField>
      )}
      <Button variant="ghost" size="icon" title="Stats" aria-label={`Stats: ${nameEn}`} onClick={onShowStats}>
        <ChartColumn />
      </Button>
      <Button
        variant="ghost"
        size="icon"
        title="Toggle Status"
        aria-label={`Toggle Status: ${nameEn}`}
        aria-pressed={power.isOn}
        disabled={power.isBusy}
        className={cn(power.isOn ? 'text-success' : 'text-muted-foreground')}
        onClick={() => power.change(!power.isOn)}
      >
        <Power />
      </Button>
      <Button variant="ghost" size="icon" title="Edit" aria-label={`Edit: ${nameEn}`} onClick={onEdit}>
        <Pencil />
      </Button>
      <Button
        variant="ghost"
        size="icon"
        title="Delete"
        aria-label={`Delete: ${nameEn}`}
        className="text-destructive-text"
        loading={deletion.isBusy}
        onClick={() => setDoomed(true)}
      >
        <Trash2 />
      </Button>
      <ConfirmDialog
        open={isDoomed}
        title={`Delete "${nameEn}"?`}
        description="This cannot be undone."
        confirmLabel="Delete"
        cancelLabel="Cancel"
        variant="destructive"
        onConfirm={() => {
          deletion.run()
          setDoomed(false)
        }}
        onCancel={() => setDoomed(false)}
      />
    </span>
  )
}

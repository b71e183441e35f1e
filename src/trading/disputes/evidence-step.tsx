import { FileText, Film, Image, Upload, X } from 'lucide-react'
import { type ChangeEvent, type DragEvent, useRef, useState } from 'react'
import { attachmentKind } from '@/core/files/attachment'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'
import { cleanFileName, isTaken, MOST_FILES, previewImageTypes, withPicked } from '@/trading/disputes/evidence-files'
import { useTradingTexts } from '@/trading/trading-texts'

interface EvidenceFilesProps {
  files: readonly File[]
  onFiles: (files: readonly File[]) => void
  onRefused: (trouble: string) => void
}

interface EvidenceStepProps extends EvidenceFilesProps {
  details: string
  onDetails: (details: string) => void
}

/** Files and words that support a dispute; both can be left out. */
export function EvidenceStep({ details, onDetails, ...files }: EvidenceStepProps) {
  const { t } = useI18n()
  return (
    <>
      <EvidenceFiles {...files} />
      <FormRow label={t('p2p.dispute.additionalDetails')} htmlFor="dispute-details">
        <Textarea
          id="dispute-details"
          value={details}
          onChange={(event) => onDetails(event.target.value)}
          placeholder={t('p2p.dispute.additionalDetailsPlaceholder')}
          rows={4}
          dir="auto"
          data-testid="input-additional-details"
        />
      </FormRow>
    </>
  )
}

export function EvidenceFiles({ files, onFiles, onRefused }: EvidenceFilesProps) {
  const { t } = useI18n()
  const mostFiles = `${t('p2p.limit')}: ${MOST_FILES} ${t('common.files')}`
  const chooser = useRef<HTMLInputElement>(null)
  const add = (picked: FileList | null) => {
    const added = [...(picked ?? [])]
    const kept = withPicked(files, added)
    if (kept.length < files.length + added.length) {
      onRefused(added.every(isTaken) ? mostFiles : t('p2p.dispute.supportedFormats'))
    }
    onFiles(kept)
  }

  function choose({ target }: ChangeEvent<HTMLInputElement>) {
    add(target.files)
    // The same file can be chosen again.
    target.value = ''
  }

  function drop(event: DragEvent) {
    event.preventDefault()
    add(event.dataTransfer.files)
  }

  return (
    <>
      <input
        ref={chooser}
        id="evidence-upload"
        type="file"
        accept="image/*,video/*,.pdf"
        multiple
        hidden
        onChange={choose}
        data-testid="input-evidence-files"
      />
      <button
        type="button"
        onClick={() => chooser.current?.click()}
        onDragOver={(event) => event.preventDefault()}
        onDrop={drop}
        className="flex flex-col items-center gap-1 rounded-lg border-2 border-dashed px-4 py-8 text-center text-sm transition-colors duration-150 hover:bg-muted active:bg-accent"
      >
        <Upload className="mb-1 size-6 text-muted-foreground" aria-hidden />
        <span className="font-medium">{t('p2p.dispute.dragDropFiles')}</span>
        <span className="text-xs text-muted-foreground">{`${t('p2p.dispute.supportedFormats')} · ${mostFiles}`}</span>
      </button>
      {files.length > 0 && (
        <ul className="grid grid-cols-2 gap-3 sm:grid-cols-3">
          {files.map((file, place) => (
            <ChosenFile key={`${place} ${file.name} ${file.lastModified}`} file={file} onRemove={() => onFiles(files.filter((other) => other !== file))} />
          ))}
        </ul>
      )}
    </>
  )
}

function ChosenFile({ file, onRemove }: { file: File; onRemove: () => void }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const name = cleanFileName(file.name)
  return (
    <li className="group relative flex min-w-0 flex-col gap-1 rounded-md bg-muted p-2 text-xs">
      <span className="flex h-24 items-center justify-center overflow-hidden rounded-sm">
        {previewImageTypes.has(file.type.toLowerCase()) ? (
          <Preview file={file} name={name} />
        ) : (
          <FileIcon type={file.type.startsWith('video/') ? file.type : ''} className="size-8 text-muted-foreground" />
        )}
      </span>
      <span dir="auto" className="truncate font-medium">
        {name}
      </span>
      <bdi className="tabular text-muted-foreground">{texts.number(file.size / 1024 / 1024, 2, 2)} MB</bdi>
      <Button
        variant="destructive"
        size="icon-sm"
        onClick={onRemove}
        aria-label={`${t('common.remove')} ${name}`}
        className="absolute end-1 top-1 pointer-fine:opacity-0 pointer-fine:group-hover:opacity-100 pointer-fine:focus-visible:opacity-100"
      >
        <X aria-hidden />
      </Button>
    </li>
  )
}

function Preview({ file, name }: { file: File; name: string }) {
  const [address] = useState(() => URL.createObjectURL(file))
  const release = () => URL.revokeObjectURL(address)
  return <img src={address} alt={name} loading="lazy" onLoad={release} onError={release} className="size-full object-cover" />
}

const icons = { image: Image, video: Film, file: FileText }

export function FileIcon({ type, className }: { type: string; className?: string }) {
  const Icon = icons[attachmentKind(type)]
  return <Icon className={className} aria-hidden />
}

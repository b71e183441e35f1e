import { Mic, MicOff, TriangleAlert, Volume2, VolumeX } from 'lucide-react'
import type { ReactNode } from 'react'
import { openMicrophoneSettings } from '@/core/native/startup-permissions'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { type I18n, useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import type { VoiceSwitches, VoiceTrouble } from '@/matches/table/use-voice-switches'

interface VoiceAvatarProps {
  voice: VoiceSwitches
  name: string
  src: string | null | undefined
  testId: string
}

/** The player's own picture, which switches the microphone. */
export function MicAvatar({ voice, ...avatar }: VoiceAvatarProps) {
  const { t, localized } = useI18n()
  const { isMicMuted, trouble, explained } = voice
  const isRefused = explained?.type === 'refused'
  return (
    <>
      <AvatarSwitch
        {...avatar}
        label={trouble ? t('challenge.voiceErrorRetry') : localized('Toggle microphone', 'تشغيل/كتم المايك')}
        isMuted={isMicMuted}
        icon={trouble ? <TriangleAlert aria-hidden /> : isMicMuted ? <MicOff aria-hidden /> : <Mic aria-hidden />}
        onPress={voice.pressMic}
        mark={trouble ? 'bg-warning text-warning-foreground' : isMicMuted ? '' : 'bg-success text-success-foreground'}
        isOwn
      />
      <ConfirmDialog
        open={explained !== null}
        title={t(isRefused ? 'challenge.voiceMicPermissionNeeded' : 'challenge.voiceErrorRetry')}
        description={explained && wordsOf(explained, t)}
        confirmLabel={t(isRefused ? 'permissions.gate.openSettings' : 'common.retry')}
        onConfirm={() => {
          voice.stopExplaining()
          if (isRefused) void openMicrophoneSettings()
          else voice.retry()
        }}
        onCancel={voice.stopExplaining}
        confirmTestId="button-retry-voice"
      />
    </>
  )
}

function wordsOf(trouble: VoiceTrouble, t: I18n['t']): string {
  if (trouble.type === 'network') return trouble.message || t('challenge.voiceRtcNetworkHint')
  return t(trouble.type === 'refused' ? 'challenge.voiceMicPermissionHint' : 'challenge.voiceNoMicrophone')
}

/** Another player's picture, which mutes their voice. Disabled until they are in the voice chat. */
export function ListenAvatar({ voice, playerId, label, ...avatar }: VoiceAvatarProps & { playerId: string | undefined; label?: string }) {
  const { localized } = useI18n()
  const isMuted = playerId !== undefined && voice.mutedPlayers[playerId] === true
  return (
    <AvatarSwitch
      {...avatar}
      label={label ?? localized('Toggle opponent voice', 'الاستماع لصوت الخصم')}
      isMuted={isMuted}
      icon={isMuted ? <VolumeX aria-hidden /> : <Volume2 aria-hidden />}
      disabled={playerId === undefined || !voice.connectedPlayers.includes(playerId)}
      onPress={() => playerId !== undefined && voice.togglePlayer(playerId)}
    />
  )
}

type ListenButtonProps = Omit<VoiceAvatarProps, 'src'> & { playerId: string; className: string }

/** Mutes a voice, too; for cards on which a press on the picture opens the profile. */
export function ListenButton({ voice, playerId, name, className, testId }: ListenButtonProps) {
  const { t } = useI18n()
  const isMuted = voice.mutedPlayers[playerId] === true
  return (
    <Button
      variant={isMuted ? 'destructive' : 'secondary'}
      size="icon-sm"
      aria-label={t('challenge.listenTo', { name })}
      aria-pressed={!isMuted}
      disabled={!voice.connectedPlayers.includes(playerId)}
      onClick={() => voice.togglePlayer(playerId)}
      // Disabled, it still takes presses: they would open the profile on the card below.
      className={cn('disabled:pointer-events-auto', className)}
      data-testid={testId}
    >
      {isMuted ? <VolumeX /> : <Volume2 />}
    </Button>
  )
}

interface AvatarSwitchProps extends Omit<VoiceAvatarProps, 'voice'> {
  label: string
  icon: ReactNode
  isMuted: boolean
  isOwn?: boolean
  /** The colours of the icon's place. */
  mark?: string
  disabled?: boolean
  onPress: () => void
}

function AvatarSwitch(props: AvatarSwitchProps) {
  const { name, src, testId, label, icon, isMuted, isOwn = false, disabled, onPress } = props
  const { mark = isMuted && 'bg-destructive text-destructive-foreground' } = props
  return (
    <button
      type="button"
      aria-label={label}
      title={label}
      aria-pressed={!isMuted}
      disabled={disabled}
      onClick={onPress}
      className="relative flex size-11 shrink-0 items-center justify-center rounded-full"
      data-testid={testId}
    >
      <Avatar src={src} name={name || '?'} size={36} className={cn(isOwn && 'ring-2 ring-primary ring-offset-2 ring-offset-background')} />
      <span
        className={cn(
          'absolute end-0 bottom-0 flex size-5 items-center justify-center rounded-full border bg-popover text-foreground [&_svg]:size-3',
          disabled && 'text-muted-foreground',
          mark && ['border-transparent', mark],
        )}
      >
        {icon}
      </span>
    </button>
  )
}

import { Mic, MicOff, Volume2, VolumeX } from 'lucide-react'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import type { VoiceSwitches } from '@/matches/table/use-voice-switches'

interface VoiceAvatarProps {
  voice: VoiceSwitches
  name: string
  src: string | null | undefined
  testId: string
}

/** One's own picture is the switch of the microphone. */
export function MicAvatar({ voice: { isMicMuted, toggleMic }, ...avatar }: VoiceAvatarProps) {
  const { localized } = useI18n()
  return (
    <AvatarSwitch
      {...avatar}
      label={localized('Toggle microphone', 'تشغيل/كتم المايك')}
      isMuted={isMicMuted}
      icon={isMicMuted ? <MicOff aria-hidden /> : <Mic aria-hidden />}
      onPress={toggleMic}
      isOwn
    />
  )
}

/** Another player's picture silences their voice for this one; there is nobody to silence before they speak. */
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

/** The same where a press on the picture means something else. */
export function ListenButton({ voice, playerId, name, className, testId }: ListenButtonProps) {
  const { localized } = useI18n()
  const isMuted = voice.mutedPlayers[playerId] === true
  return (
    <Button
      variant={isMuted ? 'destructive' : 'secondary'}
      size="icon-sm"
      aria-label={localized(`Listen to ${name}`, `الاستماع إلى ${name}`)}
      aria-pressed={!isMuted}
      disabled={!voice.connectedPlayers.includes(playerId)}
      onClick={() => voice.togglePlayer(playerId)}
      // A press on it while nobody speaks isn't meant for what lies below.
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
  disabled?: boolean
  onPress: () => void
}

function AvatarSwitch({ name, src, testId, label, icon, isMuted, isOwn = false, disabled, onPress }: AvatarSwitchProps) {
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
          isMuted && 'border-transparent bg-destructive text-destructive-foreground',
        )}
      >
        {icon}
      </span>
    </button>
  )
}

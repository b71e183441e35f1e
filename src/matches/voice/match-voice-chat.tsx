import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { openAppSettings, openMicrophoneSettings } from '@/core/native/startup-permissions'
import { useAuth } from '@/core/session/auth-provider'
import { useAppSettings } from '@/core/shell/app-settings'
import { safeStorage } from '@/core/storage/safe-storage'
import { useI18n } from '@/core/translation/i18n-provider'
import { ToastAction } from '@/kit/toast'
import { dismissToast, toast, type ToastRecord } from '@/kit/toast-manager'
import { captureMicrophone } from '@/matches/voice/capture-microphone'
import { iceConfiguration } from '@/matches/voice/ice-configuration'
import { openVoiceChat, type VoiceChat, type VoiceMember } from '@/matches/voice/open-voice-chat'

interface MatchVoiceChatProps {
  challengeId: string
  isEnabled: boolean
  /** The others hear silence. */
  isMicMuted: boolean
  /** Spectators only listen: they are never asked for the microphone. */
  role?: 'player' | 'spectator'
  /** Whom this user doesn't want to hear, by id. */
  peerAudioMutedOverride: Readonly<Record<string, boolean>>
  /** Hears who is in the voice chat, at the start and after every change. */
  onConnectedPeersChange: (ids: readonly string[]) => void
  /** The match has its result, which nothing may cover. */
  isOver?: boolean
}

/** The match whose trouble was told last. */
const TOLD = 'voice_trouble_told'

/** Tells of trouble once a match, also to those who come back to its table, and never over the result. */
function useTroubleToast(challengeId: string, isOver: boolean) {
  const shown = useRef<number | null>(null)
  const hide = () => {
    if (shown.current !== null) dismissToast(shown.current)
  }
  useEffect(() => {
    if (isOver) hide()
  }, [isOver])
  return {
    tell(trouble: Omit<ToastRecord, 'variant'>) {
      if (isOver || safeStorage.tab.get(TOLD) === challengeId) return
      safeStorage.tab.set(TOLD, challengeId)
      shown.current = toast({ variant: 'destructive', ...trouble })
    },
    /** The next trouble is news again. */
    forget() {
      safeStorage.tab.remove(TOLD)
      hide()
    },
  }
}

/** The voice chat of a challenge. It draws nothing: the screen around it holds the switches. */
export function MatchVoiceChat(props: MatchVoiceChatProps) {
  const {
    challengeId,
    isEnabled,
    isMicMuted,
    role = 'player',
    peerAudioMutedOverride,
    onConnectedPeersChange,
    isOver = false,
  } = props
  const { t } = useI18n()
  const { user, token } = useAuth()
  const { settings, isLoading } = useAppSettings()
  const [members, setMembers] = useState<readonly VoiceMember[]>([])
  const microphone = useRef<MediaStream | null>(null)
  const ownId = user === null || token === null ? null : String(user.id)
  // Without the operator's servers many phones would not find each other.
  const isRunning = isEnabled && !isLoading && ownId !== null

  const [attempt, setAttempt] = useState(1)
  const trouble = useTroubleToast(challengeId, isOver)
  const retry = () => {
    trouble.forget()
    setAttempt((count) => count + 1)
  }
  const tellTrouble = useEffectEvent((message: string) =>
    trouble.tell({
      title: null,
      description: (
        <button type="button" onClick={retry} className="text-start" data-testid="button-retry-voice">
          <bdi className="mb-1 block font-medium text-popover-foreground">{t('challenge.voiceErrorRetry')}</bdi>
          <bdi>{message || t('challenge.voiceRtcNetworkHint')}</bdi>
        </button>
      ),
    }),
  )
  const askForPermission = useEffectEvent(() => {
    const label = t('permissions.gate.openSettings')
    trouble.tell({
      title: t('challenge.voiceMicPermissionNeeded'),
      description: t('challenge.voiceMicPermissionHint'),
      action: (
        <ToastAction altText={label} onClick={() => void openMicrophoneSettings()}>
          {label}
        </ToastAction>
      ),
    })
  })
  const configuration = useEffectEvent(() => iceConfiguration(settings?.rtc))
  const applyMute = useEffectEvent(() => {
    for (const track of microphone.current?.getAudioTracks() ?? []) track.enabled = !isMicMuted
  })

  useEffect(() => {
    if (!isRunning || ownId === null) return undefined
    let chat: VoiceChat | null = null
    let hasLeft = false

    const open = async () => {
      const captured = role === 'player' ? await captureMicrophone() : null
      const stream = captured instanceof MediaStream ? captured : null
      if (hasLeft) return stop(stream)
      if (captured === 'failed') return tellTrouble('')
      if (captured === 'missing' || captured === 'refused') {
        askForPermission()
        return captured === 'refused' ? openAppSettings() : undefined
      }
      microphone.current = stream
      applyMute()
      chat = openVoiceChat({
        challengeId,
        ownId,
        microphone: stream,
        configuration: () => configuration(),
        onMembers: setMembers,
        onTrouble: (message) => tellTrouble(message),
      })
    }
    void open()
    return () => {
      hasLeft = true
      chat?.close()
      stop(microphone.current)
      microphone.current = null
    }
  }, [isRunning, challengeId, ownId, role, attempt])

  useEffect(() => applyMute(), [isMicMuted])

  const ids = members.map(({ id }) => id).join(' ')
  const report = useEffectEvent(() => onConnectedPeersChange(members.map(({ id }) => id)))
  useEffect(() => report(), [ids])

  return members.map(({ id, stream }) => <PeerAudio key={id} stream={stream} isMuted={peerAudioMutedOverride[id] === true} />)
}

function stop(stream: MediaStream | null): void {
  for (const track of stream?.getTracks() ?? []) track.stop()
}

function PeerAudio({ stream, isMuted }: { stream: MediaStream | null; isMuted: boolean }) {
  const player = useRef<HTMLAudioElement>(null)
  useEffect(() => {
    const audio = player.current
    if (audio === null || stream === null) return undefined
    if (audio.srcObject !== stream) audio.srcObject = stream
    audio.muted = isMuted
    audio.volume = isMuted ? 0 : 1
    if (isMuted) return undefined
    // After a reload browsers keep silent until something is pressed.
    const listening = new AbortController()
    const play = () =>
      audio.play().then(
        () => listening.abort(),
        () => undefined,
      )
    document.addEventListener('pointerup', () => void play(), { signal: listening.signal })
    void play()
    return () => listening.abort()
  }, [stream, isMuted])
  return <audio ref={player} autoPlay playsInline hidden data-testid="voice-peer" />
}

import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useAppSettings } from '@/core/shell/app-settings'
import type { VoiceTrouble } from '@/matches/table/use-voice-switches'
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
  onTrouble?: (trouble: VoiceTrouble) => void
  onJoined?: () => void
  /** A new number connects again. */
  attempt?: number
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
    onTrouble,
    onJoined,
    attempt = 1,
  } = props
  const { user, token } = useAuth()
  const { settings, isLoading } = useAppSettings()
  const [members, setMembers] = useState<readonly VoiceMember[]>([])
  const microphone = useRef<MediaStream | null>(null)
  const ownId = user === null || token === null ? null : String(user.id)
  // The settings name the servers through which phones find each other.
  const isRunning = isEnabled && !isLoading && ownId !== null

  // A player is asked for the microphone when they first switch it on, not before.
  const [usesMicrophone, setUsesMicrophone] = useState(!isMicMuted)
  if (!isMicMuted && !usesMicrophone) setUsesMicrophone(true)
  const speaks = role === 'player' && usesMicrophone
  const tellTrouble = useEffectEvent((trouble: VoiceTrouble) => onTrouble?.(trouble))
  const tellJoined = useEffectEvent(() => onJoined?.())
  const configuration = useEffectEvent(() => iceConfiguration(settings?.rtc))
  const applyMute = useEffectEvent(() => {
    for (const track of microphone.current?.getAudioTracks() ?? []) track.enabled = !isMicMuted
  })

  useEffect(() => {
    if (!isRunning || ownId === null) return undefined
    let chat: VoiceChat | null = null
    let hasLeft = false

    const open = async () => {
      const captured = speaks ? await captureMicrophone() : null
      const stream = captured instanceof MediaStream ? captured : null
      if (hasLeft) return stop(stream)
      if (speaks && stream === null) {
        tellTrouble({ type: captured === 'failed' ? 'no-microphone' : 'refused' })
        // Without a microphone the player can still listen.
        return setUsesMicrophone(false)
      }
      microphone.current = stream
      applyMute()
      chat = openVoiceChat({
        challengeId,
        ownId,
        microphone: stream,
        configuration: () => configuration(),
        onMembers: setMembers,
        onTrouble: (message) => tellTrouble({ type: 'network', message }),
        onJoined: () => tellJoined(),
      })
    }
    void open()
    return () => {
      hasLeft = true
      chat?.close()
      stop(microphone.current)
      microphone.current = null
    }
  }, [isRunning, challengeId, ownId, speaks, attempt])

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
    // After a reload, browsers play no sound before the first press.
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

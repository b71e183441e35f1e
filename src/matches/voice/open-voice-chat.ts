import { createRealtimeSocket, type Frame } from '@/core/realtime/create-realtime-socket'
import { isRecord, readList, readText } from '@/core/records/read-values'
import { readStoredToken } from '@/core/access/stored-token'
import { createVoicePeer, type VoicePeer } from '@/matches/voice/voice-peer'

const LONGEST_WAIT = 7000
const JOIN_PATIENCE = 4000

/** Somebody else in the voice chat; `stream` is null until they are heard. */
export interface VoiceMember {
  id: string
  stream: MediaStream | null
}

interface VoiceChatOptions {
  challengeId: string
  ownId: string
  /** Null for somebody who only listens. */
  microphone: MediaStream | null
  /** Read anew for every connection. */
  configuration: () => RTCConfiguration
  onMembers: (members: readonly VoiceMember[]) => void
  /** The server's own words, if it had any. */
  onTrouble: (message: string) => void
  onJoined: () => void
}

export interface VoiceChat {
  close: () => void
}

/** The voice chat of a match. Each member is connected with every other one; the server only introduces them. */
export function openVoiceChat(options: VoiceChatOptions): VoiceChat {
  const { challengeId, ownId, microphone, configuration, onMembers, onTrouble, onJoined } = options
  const peers = new Map<string, VoicePeer>()
  let members: readonly VoiceMember[] = []
  let rtc: RTCConfiguration = {}
  let attempts = 0
  let hasOpened = false
  let isOutageTold = false
  let watchdog: ReturnType<typeof setTimeout> | undefined

  const show = (next: readonly VoiceMember[]) => {
    members = next
    onMembers(members)
  }
  const succeed = () => {
    attempts = 0
    isOutageTold = false
  }
  const remove = (id: string) => {
    peers.get(id)?.close()
    peers.delete(id)
    if (members.some((member) => member.id === id)) show(members.filter((member) => member.id !== id))
  }
  const removeAll = () => {
    for (const peer of peers.values()) peer.close()
    peers.clear()
    if (members.length > 0) show([])
  }

  const peerOf = (id: string): VoicePeer => {
    const known = peers.get(id)
    if (known) return known
    const isCurrent = () => peers.get(id) === peer
    const peer = createVoicePeer({
      configuration: rtc,
      microphone,
      yields: ownId < id,
      send: (frame) => {
        if (isCurrent()) socket.send({ ...frame, matchId: challengeId, targetUserId: id })
      },
      onStream: (stream) => isCurrent() && show(members.map((member) => (member.id === id ? { id, stream } : member))),
      onConnected: succeed,
      onLost: () => isCurrent() && remove(id),
    })
    peers.set(id, peer)
    if (!members.some((member) => member.id === id)) show([...members, { id, stream: null }])
    return peer
  }

  /** Closes a connection on which the join failed. The next one is opened after a longer wait. */
  const giveUp = (message: string) => {
    attempts += 1
    onTrouble(message)
    socket.drop()
  }

  async function join(listed: unknown): Promise<void> {
    const ids = readList(listed, (peer) => (isRecord(peer) ? readText(peer.userId) || null : null))
    // Where one connection can't be made, the others still are.
    for (const id of ids) await peerOf(id).offer().catch(() => undefined)
  }

  async function onFrame({ type, fromUserId, peerUserId, ...frame }: Frame): Promise<void> {
    const sender = readText(fromUserId)
    const subject = readText(peerUserId)
    if (type === 'auth_success') {
      socket.send({ type: 'voice_join', matchId: challengeId })
      clearTimeout(watchdog)
      watchdog = setTimeout(() => giveUp(''), JOIN_PATIENCE)
    } else if (type === 'auth_error' || type === 'voice_error') giveUp(readText(frame.error) ?? '')
    else if (type === 'voice_joined') {
      clearTimeout(watchdog)
      succeed()
      onJoined()
      await join(frame.peers)
    } else if (type === 'voice_peer_joined' && subject) await peerOf(subject).offer()
    else if (type === 'voice_peer_left' && subject) remove(subject)
    else if (!sender) return
    else if (type === 'voice_offer' && frame.offer) await peerOf(sender).answer(frame.offer)
    else if (type === 'voice_answer' && frame.answer) await peers.get(sender)?.complete(frame.answer)
    else if (type === 'voice_ice_candidate' && frame.candidate) await peerOf(sender).add(frame.candidate)
  }

  const socket = createRealtimeSocket({
    path: '/ws',
    onOpen: ({ send }) => {
      hasOpened = true
      rtc = configuration()
      send({ type: 'auth', token: readStoredToken() })
    },
    // A browser may refuse one member's description: the others are still heard.
    onFrame: (frame) => void onFrame(frame).catch(() => undefined),
    retryDelay: () => {
      clearTimeout(watchdog)
      removeAll()
      if (!hasOpened && !isOutageTold) {
        isOutageTold = true
        onTrouble('')
      }
      hasOpened = false
      attempts += 1
      return Math.min(1000 * 2 ** (attempts - 1), LONGEST_WAIT)
    },
  })
  socket.connect()

  return {
    close() {
      clearTimeout(watchdog)
      socket.send({ type: 'voice_leave', matchId: challengeId })
      socket.close()
      removeAll()
    },
  }
}

import { isRecord, readNumber, readText } from '@/core/records/read-values'

interface VoicePeerOptions {
  configuration: RTCConfiguration
  /** Null for somebody who only listens. */
  microphone: MediaStream | null
  /** Both may make an offer at once: this side then drops its own. */
  yields: boolean
  send: (frame: { type: 'voice_offer'; offer: unknown } | { type: 'voice_answer'; answer: unknown } | { type: 'voice_ice_candidate'; candidate: unknown }) => void
  onStream: (stream: MediaStream) => void
  onConnected: () => void
  onLost: () => void
}

function candidateOf(value: unknown): RTCIceCandidateInit | null {
  if (!isRecord(value) || typeof value.candidate !== 'string') return null
  return {
    candidate: value.candidate,
    sdpMid: readText(value.sdpMid) ?? null,
    sdpMLineIndex: readNumber(value.sdpMLineIndex) ?? null,
    usernameFragment: readText(value.usernameFragment) ?? null,
  }
}

const sdpOf = (description: unknown) => (isRecord(description) && typeof description.sdp === 'string' ? description.sdp : '')

/** The connection to one other person at a match. */
export function createVoicePeer({ configuration, microphone, yields, send, ...tell }: VoicePeerOptions) {
  let isClosed = false
  let connection = connect()
  /** The connection whose offer is being made. */
  let offering: RTCPeerConnection | null = null
  /** Candidates that came before the description that they belong to. */
  let early: RTCIceCandidateInit[] = []

  function connect(): RTCPeerConnection {
    const opened = new RTCPeerConnection(configuration)
    const stream = new MediaStream()
    if (microphone) for (const track of microphone.getTracks()) opened.addTrack(track, microphone)
    else opened.addTransceiver('audio', { direction: 'recvonly' })
    opened.addEventListener('icecandidate', ({ candidate }) => {
      if (candidate && opened === connection) send({ type: 'voice_ice_candidate', candidate: candidate.toJSON() })
    })
    opened.addEventListener('track', ({ streams: [first], track }) => {
      if (!first && !stream.getTrackById(track.id)) stream.addTrack(track)
      tell.onStream(first ?? stream)
    })
    opened.addEventListener('connectionstatechange', () => {
      const { connectionState } = opened
      if (connectionState === 'connected') tell.onConnected()
      if (connectionState === 'failed' || connectionState === 'closed') tell.onLost()
    })
    return opened
  }

  /** A connection that is closed while it makes an offer would never finish: `offer` closes it afterwards. */
  function leave(left: RTCPeerConnection): void {
    if (left !== offering) left.close()
  }

  /** False for candidates of an offer that was dropped. */
  const belongs = ({ usernameFragment }: RTCIceCandidateInit) =>
    !usernameFragment || sdpOf(connection.remoteDescription).includes(`a=ice-ufrag:${usernameFragment}`)

  async function addCandidate(candidate: RTCIceCandidateInit): Promise<void> {
    if (belongs(candidate)) await connection.addIceCandidate(candidate).catch(() => undefined)
  }

  async function addEarly(): Promise<void> {
    const waiting = early
    early = []
    for (const candidate of waiting) await addCandidate(candidate)
  }

  return {
    async offer(): Promise<void> {
      const own = connection
      const isWanted = () => own === connection && own.signalingState === 'stable' && !isClosed
      if (offering !== null || !isWanted()) return
      offering = own
      try {
        const offer = await own.createOffer({ offerToReceiveAudio: true })
        if (!isWanted()) return
        await own.setLocalDescription(offer)
        if (own === connection) send({ type: 'voice_offer', offer: own.localDescription })
      } finally {
        offering = null
        if (own !== connection || isClosed) own.close()
      }
    },

    async answer(offer: unknown): Promise<void> {
      if (offering === connection || connection.signalingState !== 'stable') {
        if (!yields) return
        // A new connection, because some browsers find no way to the other side after a rollback.
        const dropped = connection
        connection = connect()
        leave(dropped)
      }
      const own = connection
      await own.setRemoteDescription({ type: 'offer', sdp: sdpOf(offer) })
      await addEarly()
      await own.setLocalDescription(await own.createAnswer())
      send({ type: 'voice_answer', answer: own.localDescription })
    },

    async complete(answer: unknown): Promise<void> {
      // In any other state the answer belongs to an offer that was dropped.
      if (connection.signalingState !== 'have-local-offer') return
      await connection.setRemoteDescription({ type: 'answer', sdp: sdpOf(answer) })
      await addEarly()
    },

    async add(value: unknown): Promise<void> {
      const candidate = candidateOf(value)
      if (candidate === null) return
      if (connection.remoteDescription === null) early.push(candidate)
      else await addCandidate(candidate)
    },

    close(): void {
      isClosed = true
      leave(connection)
    },
  }
}

export type VoicePeer = ReturnType<typeof createVoicePeer>

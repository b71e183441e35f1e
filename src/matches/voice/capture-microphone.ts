const REFUSALS = ['NotAllowedError', 'PermissionDeniedError', 'SecurityError']

const clearVoice: MediaTrackConstraints = {
  echoCancellation: { ideal: true },
  noiseSuppression: { ideal: true },
  autoGainControl: { ideal: true },
  channelCount: { ideal: 1 },
  sampleRate: { ideal: 48_000 },
  sampleSize: { ideal: 16 },
}

const isRefusal = (error: unknown) => error instanceof Error && REFUSALS.includes(error.name)

/** The microphone, or why there is none. */
export async function captureMicrophone(): Promise<MediaStream | 'missing' | 'refused' | 'failed'> {
  const devices = navigator.mediaDevices
  if (!devices?.getUserMedia) return 'missing'
  try {
    return await devices.getUserMedia({ audio: clearVoice, video: false })
  } catch (error) {
    if (isRefusal(error)) return 'refused'
  }
  try {
    return await devices.getUserMedia({ audio: true, video: false })
  } catch (error) {
    return isRefusal(error) ? 'refused' : 'failed'
  }
}

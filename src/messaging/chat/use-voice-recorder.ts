import { useEffect, useRef, useState } from 'react'
import { askBeforeUnload } from '@/core/links/leave-question'

interface Recording {
  /** Stops and hands the recording over. `isWanted` is false when the page was left: then it is kept, and not sent. */
  finish: (isWanted: boolean) => void
  cancel: () => void
}

type TakeNote = (file: File, isWanted: boolean) => void

const FALLBACK_TYPE = 'audio/webm'

const release = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop())

function record(stream: MediaStream, takeNote: TakeNote): Recording {
  const recorder = new MediaRecorder(stream)
  const chunks: Blob[] = []
  let isWanted = true
  const collect = ({ data }: BlobEvent) => data.size > 0 && chunks.push(data)
  const stopped = () => {
    release(stream)
    // The type that the recorder really used, without its codecs.
    const type = (recorder.mimeType || FALLBACK_TYPE).split(';')[0] ?? FALLBACK_TYPE
    const name = `voice_${Date.now()}.${type.split('/')[1]}`
    if (chunks.length > 0) takeNote(new File(chunks, name, { type }), isWanted)
  }
  recorder.addEventListener('dataavailable', collect)
  recorder.addEventListener('stop', stopped)
  recorder.start()
  return {
    finish(wanted) {
      isWanted = wanted
      recorder.stop()
    },
    cancel() {
      recorder.removeEventListener('dataavailable', collect)
      recorder.removeEventListener('stop', stopped)
      recorder.stop()
      release(stream)
    },
  }
}

/** Records a voice note. `seconds` is null while nothing is recorded. */
export function useVoiceRecorder() {
  const [seconds, setSeconds] = useState<number | null>(null)
  const running = useRef<Recording | null>(null)
  const isHere = useRef(false)
  const isRecording = seconds !== null

  useEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
      running.current?.finish(false)
      running.current = null
    }
  }, [])

  useEffect(() => {
    if (!isRecording) return
    const timer = setInterval(() => setSeconds((before) => (before ?? 0) + 1), 1000)
    // A function of its own: the chat removes `askBeforeUnload` itself when nothing else is unsent.
    const ask = (event: BeforeUnloadEvent) => askBeforeUnload(event)
    addEventListener('beforeunload', ask)
    return () => {
      clearInterval(timer)
      removeEventListener('beforeunload', ask)
    }
  }, [isRecording])

  const start = async (takeNote: TakeNote) => {
    if (running.current !== null) return
    const stream = await navigator.mediaDevices?.getUserMedia({ audio: true }).catch(() => null)
    if (!stream) return
    if (!isHere.current || running.current !== null) return release(stream)
    try {
      running.current = record(stream, takeNote)
      setSeconds(0)
    } catch {
      // A device that can't record.
      release(stream)
    }
  }
  const end = (how: (recording: Recording) => void) => {
    if (running.current !== null) how(running.current)
    running.current = null
    setSeconds(null)
  }
  return {
    seconds,
    start,
    finish: () => end((recording) => recording.finish(true)),
    cancel: () => end((recording) => recording.cancel()),
  }
}

/*
 * Makes a PNG picture and a WAV tune in memory for the messages of seeded people. Each is built on
 * first use in a world and stored among the uploads under a fixed id, so later calls just return
 * the same address.
 */
import { crc32, deflateSync } from 'node:zlib'
import type { World } from '../world'
import { uploadsOf } from '../uploads/uploads'

const WIDTH = 480
const HEIGHT = 320

/**
 * The length counts the content alone, while the checksum covers type and content, as PNG
 * requires.
 */
function chunk(type: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), content])
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(content.length)
  check.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, check])
}

/** A sun over the sea, so that a picture in the chat looks like one. */
function drawPicture(): Buffer {
  // A row is one filter byte, left at 0 for no filter, and three bytes a pixel: 1441 bytes. The +
  // 1 in the offset below skips that byte.
  const rows = Buffer.alloc(HEIGHT * (WIDTH * 3 + 1))
  for (let y = 0; y < HEIGHT; y += 1) {
    for (let x = 0; x < WIDTH; x += 1) {
      const isSea = y > HEIGHT * 0.62
      // The sun would reach down to row 205, but the sea begins at row 199, so !isSea cuts off its
      // lower edge.
      const isSun = Math.hypot(x - WIDTH * 0.66, y - HEIGHT * 0.5) < 46 && !isSea
      const shade = y / HEIGHT
      const colour = isSun ? [255, 214, 120] : isSea ? [24, 70 + 40 * shade, 110 + 30 * shade] : [90 + 150 * shade, 90 + 60 * shade, 150]
      rows.set(colour, y * (WIDTH * 3 + 1) + 1 + x * 3)
    }
  }
  const header = Buffer.alloc(13)
  header.writeUInt32BE(WIDTH, 0)
  header.writeUInt32BE(HEIGHT, 4)
  // Eight bits a channel and colour type 2, RGB, have to agree with the three bytes a pixel
  // written above.
  header.set([8, 2, 0, 0, 0], 8)
  const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10])
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(rows)), chunk('IEND', Buffer.alloc(0))])
}

/** Two seconds of a hummed tune. */
function humTune(): Buffer {
  const rate = 8000
  const samples = Buffer.alloc(rate * 2)
  const notes = [392, 440, 494, 392]
  for (let at = 0; at < samples.length; at += 1) {
    const time = at / rate
    const fade = 1 - (time % 0.5) * 1.6
    // Unsigned 8-bit samples rest at 128, and a swing of at most 60 keeps them within 68 to 188.
    // Each note fades from 1 to about 0.2 over its half second.
    samples[at] = 128 + 60 * fade * Math.sin(2 * Math.PI * (notes[Math.floor(time * 2)] ?? 392) * time)
  }
  const header = Buffer.alloc(44)
  header.write('RIFF', 0)
  // Leaves out the first 8 bytes: 36 + 16,000 for a file of 16,044.
  header.writeUInt32LE(36 + samples.length, 4)
  header.write('WAVEfmt ', 8)
  header.writeUInt32LE(16, 16)
  header.writeUInt16LE(1, 20)
  header.writeUInt16LE(1, 22)
  header.writeUInt32LE(rate, 24)
  // Bytes a second equal the sample rate only because there is one channel of one byte.
  header.writeUInt32LE(rate, 28)
  header.writeUInt16LE(1, 32)
  header.writeUInt16LE(8, 34)
  header.write('data', 36)
  header.writeUInt32LE(samples.length, 40)
  return Buffer.concat([header, samples])
}

const samples = {
  image: { id: 'chat-sunset', name: 'sunset.png', type: 'image/png', make: drawPicture },
  voice: { id: 'chat-tune', name: 'voice.wav', type: 'audio/wav', make: humTune },
}

/** What seeded people send; answers its address. */
export function sampleFile(world: World, kind: keyof typeof samples): string {
  const { id, name, type, make } = samples[kind]
  const files = uploadsOf(world)
  if (!files.has(id)) files.set(id, { name, type, content: make() })
  return `/uploads/${id}`
}

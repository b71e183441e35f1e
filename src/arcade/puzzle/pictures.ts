const files = import.meta.glob<string>('./pictures/*.webp', { eager: true, query: '?url', import: 'default' })

export const GALLERY = Object.values(files)

/** What own pictures are cut to: the board's form, and no more pixels than it shows. */
const WIDTH = 1200
const HEIGHT = 900

export function randomImg(): string {
  return GALLERY[Math.floor(Math.random() * GALLERY.length)] ?? ''
}

export async function loadImage(address: string): Promise<void> {
  const image = new Image()
  image.crossOrigin = 'anonymous'
  image.src = address
  await image.decode()
}

/** The middle of the player's picture in the board's form, under an address of its own. */
export async function cutOwnPicture(file: File): Promise<string> {
  const picture = await createImageBitmap(file)
  const scale = Math.max(WIDTH / picture.width, HEIGHT / picture.height)
  const width = picture.width * scale
  const height = picture.height * scale
  const canvas = document.createElement('canvas')
  canvas.width = WIDTH
  canvas.height = HEIGHT
  canvas.getContext('2d')?.drawImage(picture, (WIDTH - width) / 2, (HEIGHT - height) / 2, width, height)
  picture.close()
  const cut = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.9))
  if (!cut) throw new Error('The picture could not be cut')
  return URL.createObjectURL(cut)
}

export function releasePicture(address: string): void {
  if (address.startsWith('blob:')) URL.revokeObjectURL(address)
}

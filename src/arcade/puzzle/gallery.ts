/*
 * Opens the picture window and hands the choice on, either as an address or, for a file from the
 * device, as a promise of one.
 */
import { element, onClick } from '../shared/element'
import { cutOwnPicture, GALLERY } from './pictures'

type Choose = (address: string | Promise<string>) => void

const galleryWindow = element<HTMLDialogElement>('galleryWindow')
const ownPicture = element<HTMLInputElement>('ownPicture')

export const isGalleryOpen = () => galleryWindow.open

/** Lets the player choose a picture: one of ours, or one from the device. */
export function attachGallery(choose: Choose): void {
  const closeWith: Choose = (address) => {
    // Both ways of choosing pass through here, so the window is closed before the game hears of
    // the choice.
    galleryWindow.close()
    choose(address)
  }
  onClick('btnGallery', () => openGallery(closeWith))
  onClick('btnClose', () => galleryWindow.close())
  onClick('btnUpload', () => ownPicture.click())
  ownPicture.addEventListener('change', () => {
    const [file] = ownPicture.files ?? []
    // Emptied, so that the same file can be chosen once more.
    ownPicture.value = ''
    // Cancelling can leave no file. Otherwise the promise is passed on unawaited, and its failure
    // is left to `choose`.
    if (file) closeWith(cutOwnPicture(file))
  })
}

function openGallery(choose: Choose): void {
  // Photos are made anew at each opening and replace the old ones, so they don't pile up.
  element('photos').replaceChildren(...GALLERY.map((address) => makePhoto(address, choose)))
  galleryWindow.showModal()
}

function makePhoto(address: string, choose: Choose): HTMLElement {
  const photo = document.createElement('button')
  photo.type = 'button'
  photo.append(Object.assign(new Image(), { src: address, alt: 'صورة' }))
  photo.addEventListener('click', () => choose(address))
  return photo
}

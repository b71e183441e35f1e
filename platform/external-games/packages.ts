/*
 * Turns an uploaded ZIP into a map from path to content, and tells what a game still lacks before
 * it can be opened. The archive is read twice: first only to list names and sizes, then, once
 * those are accepted, to unpack it. The files stay in memory, and uploadedPath gives the address
 * at which the game host serves the entry file.
 */
import { type UnzipFileFilter, type UnzipFileInfo, type Unzipped, unzipSync } from 'fflate'
import type { ExternalGame } from '../catalogue/external-games'
import { refuse } from '../refusal'

const LARGEST = 200 * 1024 * 1024

const uploadedTypes = ['zip_upload', 'git_repo', 'html_embed']

export const isUploaded = ({ integrationType }: ExternalGame): boolean => uploadedTypes.includes(integrationType)

/** On the host of uploaded games. */
export const uploadedPath = ({ id, integrationType, entryFile }: ExternalGame): string =>
  `/uploaded/${id}/${integrationType === 'html_embed' ? '' : encodeURI(entryFile)}`

/**
 * Whatever is thrown inside, by the filter too, becomes this one 400. Checks with messages of
 * their own therefore have to stay outside the filter.
 */
function unzip(packed: Uint8Array, filter: UnzipFileFilter = () => true): Unzipped {
  try {
    return unzipSync(packed, { filter })
  } catch {
    return refuse(400, 'This is no ZIP file, or it is damaged.')
  }
}

/**
 * ".." counts only as a whole part of the path: "art/../../x" is outside, "a..b" is not.
 */
const isOutside = (name: string) => name.startsWith('/') || name.includes('\\') || name.split('/').includes('..')

/** The files of a package by path; a folder around all of them falls away. Sizes and names are looked at before anything is unpacked. */
export function unpack(packed: Uint8Array, entryFile: string): Map<string, Uint8Array> {
  const listed: UnzipFileInfo[] = []
  unzip(packed, (file) => {
    listed.push(file)
    // Skips the content, so this pass unpacks nothing.
    return false
  })
  if (listed.some(({ name }) => isOutside(name))) refuse(400, 'The package names files outside itself.')
  const size = listed.reduce((sum, { originalSize }) => sum + originalSize, 0)
  if (size > LARGEST) refuse(413, 'The package is larger than 200 MB when it is unpacked.')
  // Names ending in a slash are entries for folders, not files.
  const files = Object.entries(unzip(packed)).filter(([name]) => !name.endsWith('/'))
  const [folder = ''] = files[0]?.[0].split('/') ?? []
  // With "game/index.html" and "game/art/cat.svg" the folder is "game", and five characters are
  // cut from each name. With "index.html" at the root no name begins with "index.html/", so the
  // names stay.
  const isWrapped = files.length > 0 && files.every(([name]) => name.startsWith(`${folder}/`))
  const unpacked = new Map(files.map(([name, content]) => [isWrapped ? name.slice(folder.length + 1) : name, content]))
  return unpacked.has(entryFile) ? unpacked : refuse(400, `The package has no file "${entryFile}".`)
}

/** What is missing before players can open the game. */
export function missingPart(game: ExternalGame): string | undefined {
  const { integrationType, files, entryFile, htmlContent, externalUrl, isWorkshop } = game
  if (integrationType === 'git_repo') return 'Repositories cannot be fetched here. Upload the files as a ZIP.'
  if (integrationType === 'zip_upload') return files.has(entryFile) ? undefined : 'Upload the ZIP of the game first.'
  if (integrationType === 'html_embed') return htmlContent.trim() === '' ? 'The HTML of the game is missing.' : undefined
  // Reached by the types that open at an address. The workshop may lack one, since a start falls
  // back to its hosted page.
  return externalUrl.trim() === '' && !isWorkshop ? 'The address of the game is missing.' : undefined
}

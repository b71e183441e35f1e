/*
 * Serves the active game sections to everybody and lets staff list, add, change and delete them.
 * All handlers work on one array that belongs to the world and change it in place, so a change
 * shows in the next answer. Each change by staff is audited. Keys tie sections to the categories
 * of the catalogue, from which the missing sections can be filled in.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { catalogueOf } from '../catalogue/games'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { type GameSection, gameSectionsOf, newSection } from './game-sections'

const PATH = '/api/admin/game-sections'

export function staffGameSections(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  const sections = gameSectionsOf(world)
  // Sorts a copy; sections with an equal place keep the order in which they were added.
  const inOrder = () => sections.toSorted((one, other) => one.sortOrder - other.sortOrder)
  const keep = (request: Request, action: string, id: string) =>
    audit(context, request, action, { entityType: 'game_section', entityId: id })
  const found = (id: string | undefined) => sections.find((section) => section.id === id) ?? refuse(404, 'This section is gone.')

  const readSection = (request: Request): Omit<GameSection, 'id'> => {
    // A number sent as text, such as "3", is refused; zero and negative integers pass.
    const sortOrder = bodyField(request, 'sortOrder')
    if (typeof sortOrder !== 'number' || !Number.isInteger(sortOrder)) return refuse(400, 'The place in the order is not valid.')
    // The cast relies on the names standing in the same order as the variables.
    const [key, nameEn, nameAr, icon, iconColor] = ['key', 'nameEn', 'nameAr', 'icon', 'iconColor'].map((name) =>
      bodyText(request, name).trim(),
    ) as [string, string, string, string, string]
    if (key === '' || nameEn === '' || nameAr === '') refuse(400, 'The section needs its key and its two names.')
    // Anything but a literal true, a missing field included, makes the section inactive.
    return { key, nameEn, nameAr, icon, iconColor, sortOrder, isActive: bodyField(request, 'isActive') === true }
  }

  router.get('/api/game-sections', (_request, response) => {
    response.json(inOrder().filter(({ isActive }) => isActive))
  })

  router.get(PATH, (request, response) => {
    requireStaff(request)
    response.json(inOrder())
  })

  router.post(PATH, (request, response) => {
    requireStaff(request)
    const section = { ...readSection(request), id: randomUUID() }
    // Keys have to stay unique, as initializing looks for a category's section by its key.
    if (sections.some(({ key }) => key === section.key)) refuse(409, 'Another section has this key.')
    sections.push(section)
    keep(request, 'section_create', section.id)
    response.json(section)
  })

  /** One for each category of either list of games that has none yet. */
  router.post(`${PATH}/initialize`, (request, response) => {
    requireStaff(request)
    const { multiplayer, single } = catalogueOf(world)
    const categories = [
      ...new Set([...multiplayer, ...single].map(({ category }) => category).filter((category) => category !== '')),
    ]
    const missing = categories.filter((category) => !sections.some(({ key }) => key === category))
    for (const key of missing) {
      const name = key.charAt(0).toUpperCase() + key.slice(1)
      // Worked out anew after each push, so the new sections line up behind the others: with
      // places 1 and 2 taken, two missing categories get 3 and 4.
      const sortOrder = Math.max(0, ...sections.map((section) => section.sortOrder)) + 1
      sections.push(newSection(key, name, name, 'Gamepad2', 'text-primary', sortOrder))
    }
    keep(request, 'section_initialize', '')
    response.json({
      inserted: missing.length,
      skippedExisting: categories.length - missing.length,
      discovered: categories.length,
    })
  })

  router.patch(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    const section = found(request.params.id)
    // The key stays as it was, though readSection still demands one in the request.
    const { key: _, ...fields } = readSection(request)
    // Replaces every other field, so a change that leaves out isActive switches the section off.
    Object.assign(section, fields)
    keep(request, 'section_update', section.id)
    response.json(section)
  })

  router.delete(`${PATH}/:id`, (request, response) => {
    requireStaff(request)
    // The lookup refuses an unknown id before splice can remove anything.
    sections.splice(sections.indexOf(found(request.params.id)), 1)
    keep(request, 'section_delete', request.params.id)
    response.json({ success: true })
  })
}

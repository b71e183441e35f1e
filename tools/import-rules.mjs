/** From the ground up: each folder of `src` imports only from those above it in this list. */
const FLOORS = [
  'kit',
  'core/site',
  'core/records',
  'core/storage',
  'core/helpers',
  'core/links',
  'core/native',
  'core/access',
  'core/api',
  'core/releases',
  'core/translation',
  'core/navigation',
  'core/files',
  'core/parts',
  'core/loading',
  'core/session',
  'core/actions',
  'core/realtime',
  'core/sound',
  'core/gifts',
  'core/money',
  'core/support',
  'core/notifications',
  'core/shell',
  'games',
  'wallet',
  'trading',
  'challenges',
  'matches',
  'competition',
  'account',
  'messaging',
  'arcade',
  'admin',
]

/** What stands in no folder of the list, as the routes do, stands above them all. */
function floorOf(module) {
  const floor = FLOORS.findIndex((folder) => module === folder || module.startsWith(`${folder}/`))
  return floor < 0 ? FLOORS.length : floor
}

const PAGE = /^(admin\/(?:access-finance|games-promotions|platform)\/[^/]+|matches\/(?:play|watch))\//
const pageOf = (module) => PAGE.exec(module)?.[1]

/** Reports the imports inside `src` for which `faultOf` has words. */
const ruleFor = (faultOf) => ({
  create(context) {
    const [, file] = /.*\/src\/(.+)\.tsx?$/.exec(context.filename.replaceAll('\\', '/')) ?? []
    if (file === undefined) return {}
    const check = ({ source }) => {
      const [, imported] = /^@\/(.+)/.exec(source?.value ?? '') ?? []
      const message = imported && faultOf(file, imported)
      if (message) context.report({ node: source, message })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      TSImportType: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    }
  },
})

const floors = ruleFor(
  (file, imported) =>
    floorOf(imported) > floorOf(file) && `"${imported}" stands above this file: see the list in tools/import-rules.mjs.`,
)

const ownFolder = ruleFor(
  (file, imported) =>
    pageOf(file) &&
    pageOf(imported) &&
    pageOf(file) !== pageOf(imported) &&
    `Pages don't read each other: what two of them need lies beside them, or in admin/shared.`,
)

export default { meta: { name: 'imports' }, rules: { floors, 'own-folder': ownFolder } }

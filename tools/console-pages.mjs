const SECTIONS = 'access-finance|games-promotions|platform'
const PAGE = new RegExp(`src/admin/((?:${SECTIONS})/[^/]+)/`)
const IMPORTED = new RegExp(`^@/admin/((?:${SECTIONS})/[^/]+)/`)

const ownFolder = {
  create(context) {
    const page = PAGE.exec(context.filename.replaceAll('\\', '/'))?.[1]
    if (page === undefined) return {}
    const check = ({ source }) => {
      const other = IMPORTED.exec(source?.value ?? '')?.[1]
      if (other === undefined || other === page) return
      context.report({ node: source, message: `The console's pages don't read each other: what two of them need lies in admin/shared.` })
    }
    return { ImportDeclaration: check, ImportExpression: check, ExportNamedDeclaration: check, ExportAllDeclaration: check }
  },
}

/** A rule for the linter: every page of the staff console keeps to its own folder. */
export default { meta: { name: 'console-pages' }, rules: { 'own-folder': ownFolder } }

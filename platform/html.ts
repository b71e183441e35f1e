/**
 * Builds small standalone HTML pages. plainPage runs the title through escapeHtml, which turns
 * characters with a meaning in HTML into numeric references, such as < into &#60;.
 */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`)
}

/** A plain page of the platform itself, beside the client. */
export function plainPage(title: string, content: string): string {
  // The content is inserted as markup, so callers must escape plain text before passing it in.
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title>
<style>
  :root { color-scheme: light dark; font: 16px/1.5 system-ui, sans-serif }
  body { max-width: 40rem; margin: 0 auto; padding: 1.5rem 1rem }
  article { border-top: 1px solid #8886; padding: 1rem 0 }
  small { opacity: .75 }
  strong { font: 600 1.5rem ui-monospace, monospace; letter-spacing: .1em }
  form { display: grid; gap: .75rem }
  button, input { font: inherit; min-height: 2.75rem; padding: 0 .75rem }
</style>
<h1>${escapeHtml(title)}</h1>
${content}
</html>`
}

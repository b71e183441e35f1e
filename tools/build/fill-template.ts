/**
 * Puts values in place of "{{name}}" and keeps "{{#name}}…{{/name}}" only where the name has a value.
 * An unknown name stops the build, so that no placeholder is ever published.
 */
export function fillTemplate(template: string, values: Record<string, string>): string {
  const valueOf = (name: string) => {
    const value = values[name]
    if (value === undefined) throw new Error(`No value for "${name}" in a template of the static site`)
    return value
  }
  return template
    .replace(/\{\{#(\w+)\}\}([^]*?)\{\{\/\1\}\}/g, (_, name: string, content: string) => (valueOf(name) ? content : ''))
    .replace(/\{\{(\w+)\}\}/g, (_, name: string) => valueOf(name))
}

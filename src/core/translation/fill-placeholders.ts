export type TextParameters = Record<string, number | string | boolean>

const PLACEHOLDER = /\{\{([A-Za-z0-9_]+)\}\}|\{([A-Za-z0-9_]+)\}/g

/** Fills "{name}" and "{{name}}"; one without a value stays as written. */
export function fillPlaceholders(text: string, parameters?: TextParameters): string {
  if (parameters === undefined) return text
  return text.replace(PLACEHOLDER, (written, double: string | undefined, single: string | undefined) => {
    const name = double ?? single ?? ''
    return Object.hasOwn(parameters, name) && parameters[name] !== undefined ? String(parameters[name]) : written
  })
}

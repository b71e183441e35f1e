/** The answer's JSON; null for an empty body, as accepted writes may have. */
export async function readJson(response: Response): Promise<unknown> {
  const text = await response.text()
  return text.trim() === '' ? null : JSON.parse(text)
}

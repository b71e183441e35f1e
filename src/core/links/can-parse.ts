// Safari has it from version 17 on only.
URL.canParse ??= (address: string | URL, base?: string | URL) => {
  try {
    return Boolean(new URL(address, base))
  } catch {
    return false
  }
}

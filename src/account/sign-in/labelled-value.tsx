/** A phone number or an address keeps its own order of signs in a text that runs right to left. */
export function LabelledValue({ label, value }: { label: string; value: string }) {
  return (
    <>
      {label}: <bdi>{value}</bdi>
    </>
  )
}

/** The identifier that a dialog is about, set apart from its text. */
export function IdentifierBox({ label, identifier }: { label: string; identifier: string }) {
  return (
    <p className="rounded-md bg-accent/60 px-3 py-2.5 text-sm wrap-anywhere *:font-medium">
      <LabelledValue label={label} value={identifier} />
    </p>
  )
}

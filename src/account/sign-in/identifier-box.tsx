import { LabelledValue } from '@/account/sign-in/labelled-value'

/** The identifier that a dialog is about, set apart from its text. */
export function IdentifierBox({ label, identifier }: { label: string; identifier: string }) {
  return (
    <p className="rounded-md bg-accent/60 px-3 py-2.5 text-sm wrap-anywhere *:font-medium">
      <LabelledValue label={label} value={identifier} />
    </p>
  )
}

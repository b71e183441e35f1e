/** A phone number or an address keeps its own order of signs in a text that runs right to left. */
export function LabelledValue({ label, value }: { label: string; value: string }) {
  return (
    <>
      {label}: <bdi>{value}</bdi>
    </>
  )
}

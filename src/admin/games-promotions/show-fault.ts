/** Leads to the first field that has stopped a save: in a long form it may lie out of view. */
export function showFault(form: HTMLFormElement): void {
  // Once the faults are drawn.
  setTimeout(() => {
    const fault = form.querySelector<HTMLElement>('[aria-invalid=true], [role=alert]')
    fault?.scrollIntoView({ block: 'center' })
    fault?.focus({ preventScroll: true })
  })
}

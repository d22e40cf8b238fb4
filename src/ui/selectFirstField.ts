/** Puts the cursor into a form's first field, with its text marked; the form's dialog itself takes the focus first. */
export const selectFirstField = (form?: { $el: HTMLElement } | null) =>
  requestAnimationFrame(() => form?.$el.querySelector('input')?.select())

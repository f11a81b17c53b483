/** A mouse that lets go where it pressed clicks there, even when it dragged the sheet along. */
export function swallowClick() {
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  window.addEventListener('click', swallow, { capture: true, once: true });
  const stop = () => setTimeout(() => window.removeEventListener('click', swallow, { capture: true }));
  // A browser that begins to scroll cancels the pointer, and the next click is meant.
  for (const end of ['pointerup', 'pointercancel']) window.addEventListener(end, stop, { capture: true, once: true });
}

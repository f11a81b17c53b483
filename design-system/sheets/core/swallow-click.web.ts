/** A mouse that lets go where it pressed clicks there, even when it dragged the sheet along. */
export function swallowClick() {
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  // The click of this drag follows right after the pointer is up.
  const stop = () => setTimeout(() => listeners.abort());
  window.addEventListener('click', swallow, options);
  window.addEventListener('pointerup', stop, options);
  // A browser that begins to scroll cancels the pointer, and the next click is meant.
  window.addEventListener('pointercancel', stop, options);
}

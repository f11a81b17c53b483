/** A mouse that lets go where it pressed clicks there, even when it dragged the sheet along. */
export function swallowClick() {
  const swallow = (event: Event) => {
    event.stopPropagation();
    event.preventDefault();
  };
  window.addEventListener('click', swallow, { capture: true, once: true });
  const stop = () => setTimeout(() => window.removeEventListener('click', swallow, { capture: true }));
  window.addEventListener('pointerup', stop, { capture: true, once: true });
}

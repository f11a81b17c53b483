/** The page itself brings the splash, so that it stands before any script runs. */
const splash = () => globalThis.document?.getElementById('splash');

let fade = 0;

export function keepSplash(fadeMs: number) {
  fade = fadeMs;
}

export function hideSplash() {
  const element = splash();
  if (!element) return;
  element.style.transition = `opacity ${fade}ms linear`;
  element.style.opacity = '0';
  element.style.pointerEvents = 'none';
  setTimeout(() => element.remove(), fade);
}

const OWN_SCHEME = 'zelkrewards://';

const listeners = new Set<(url: string) => void>();

/** The address that the page was opened with. */
export const getInitialLink = async (): Promise<string | null> => globalThis.location?.href ?? null;

/** Links that arrive while the app runs. Gives the way to stop. */
export function onLink(listener: (url: string) => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** No browser knows the app's scheme: such a link goes straight to the app. Others open beside it. */
export async function openSystemLink(url: string): Promise<void> {
  if (url.startsWith(OWN_SCHEME)) {
    for (const listener of [...listeners]) listener(url);
    return;
  }
  if (!/^(https?|mailto|tel|sms):/i.test(url)) throw new Error('A browser opens web pages, mails and calls only');
  globalThis.open(url, '_blank', 'noopener,noreferrer');
}

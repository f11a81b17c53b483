const OWN_SCHEME = 'zelkrewards://';

const listeners = new Set<(url: string) => void>();

const tell = (url: string) => {
  for (const listener of [...listeners]) listener(url);
};

/** How browsers hand links to an installed web app that is open already. Few have it. */
interface LaunchQueue {
  setConsumer(consumer: (launch: { targetURL?: string }) => void): void;
}

const openedWith = globalThis.location?.href;
(globalThis as { launchQueue?: LaunchQueue }).launchQueue?.setConsumer(({ targetURL }) => {
  // The first launch is the page's own.
  if (targetURL && targetURL !== openedWith) tell(targetURL);
});

/** The address that the page was opened with. */
export const getInitialLink = async (): Promise<string | null> => globalThis.location?.href ?? null;

/** Links that arrive while the app runs. Gives the way to stop. */
export function onLink(listener: (url: string) => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Partners' simulated pages share the app's origin, and are no pages of the app. */
const isPartnerPage = (url: string) => url.startsWith(`${globalThis.location.origin}/-/partner/`);

const isOwn = (url: string) =>
  url.startsWith(OWN_SCHEME) || (url.startsWith(`${globalThis.location.origin}/`) && !isPartnerPage(url));

/** No browser knows the app's scheme: links to the app go straight to it. Others open beside it. */
export async function openSystemLink(url: string): Promise<void> {
  if (isOwn(url)) {
    tell(url);
    return;
  }
  if (!/^(https?|mailto|tel|sms):/i.test(url)) throw new Error('A browser opens web pages, mails and calls only');
  globalThis.open(url, '_blank', 'noopener,noreferrer');
}

/** A page can't open the browser's settings. */
export async function openSettings(): Promise<void> {}

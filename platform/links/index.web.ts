import { openWindow } from './new-window.web';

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

/**
 * The website and partners' pages may share the app's origin, below `/-/`, and are no screens of the app. Short links
 * are: the app looks up where they lead.
 */
const OTHER_PAGE = /^\/-\/(?!web\/l\/)/;

function isOwn(url: string): boolean {
  if (url.startsWith(OWN_SCHEME)) return true;
  const { origin } = globalThis.location;
  return url.startsWith(`${origin}/`) && !OTHER_PAGE.test(url.slice(origin.length));
}

const CONTACT = /^(mailto|tel|sms):/i;

/** How long a mail or phone program may take to come to the front. */
const ANSWER_MS = 1500;

/** Whether another window came to the front. Phones always have such a program, and may ask in front of the page. */
async function isAnswered(): Promise<boolean> {
  if (!globalThis.matchMedia?.('(hover: hover)').matches) return true;
  await new Promise((resolve) => setTimeout(resolve, ANSWER_MS));
  return !document.hasFocus();
}

/**
 * No browser knows the app's scheme: links to the app go straight to it. Others open beside it. Nothing happens where no
 * program writes mails or makes calls, and the browser doesn't tell.
 */
export async function openSystemLink(url: string): Promise<void> {
  if (isOwn(url)) {
    tell(url);
    return;
  }
  if (CONTACT.test(url)) {
    globalThis.open(url, '_blank', 'noopener,noreferrer');
    if (!(await isAnswered())) throw new Error('No program took the mail or call');
    return;
  }
  if (!/^https?:/i.test(url)) throw new Error('A browser opens web pages, mails and calls only');
  openWindow(url);
}

/** A page can't open the browser's settings. */
export async function openSettings(): Promise<void> {}

/** Who waits for a checkout page to go away, by the page's address. */
const waiting = new Map<string, () => void>();

/** Settles when the page is gone, whether it ended by itself or the member closed it. */
export const waitForCheckoutPage = (url: string) => new Promise<void>((resolve) => waiting.set(url, resolve));

export function reportPageClosed(url: string) {
  waiting.get(url)?.();
  waiting.delete(url);
}

/** The page goes to `…/done` once there is nothing left to do on it. That says nothing about how it ended. */
export function isEndOfCheckout(pageUrl: string, currentUrl: string): boolean {
  try {
    const current = new URL(currentUrl);
    const page = new URL(pageUrl, current.origin);
    return current.origin === page.origin && current.pathname === `${page.pathname}/done`;
  } catch {
    return false;
  }
}

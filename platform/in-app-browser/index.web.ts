import { openWindow } from '@platform/links/new-window.web';
import type { AuthSessionResult, InAppBrowser } from './types';
import { assertWebAddress } from './web-address';

const LOOK_EVERY_MS = 250;

/** Where the window is, as far as this page may know: nothing while it shows another site. */
function addressOf(page: Window): string {
  try {
    return page.location.href;
  } catch {
    return '';
  }
}

/**
 * No browser can open the app's own scheme. A page that leads back to the app therefore ends at the web site's
 * "open-app" page, which carries the link.
 */
function carriedLink(address: string): string {
  const link = /^[^?#]*\/open-app\?link=([^&#]+)/.exec(address)?.[1];
  return link ? decodeURIComponent(link) : address;
}

const waitForRedirect = (page: Window, redirectUrl: string) =>
  new Promise<AuthSessionResult>((resolve) => {
    const timer = setInterval(() => {
      const address = carriedLink(addressOf(page));
      const hasArrived = redirectUrl !== '' && address.startsWith(redirectUrl);
      if (!hasArrived && !page.closed) return;
      clearInterval(timer);
      if (hasArrived) page.close();
      resolve(hasArrived ? { type: 'success', url: address } : { type: 'cancel' });
    }, LOOK_EVERY_MS);
  });

/** A browser opens pages beside the app. */
export const inAppBrowser: InAppBrowser = {
  async open(url) {
    assertWebAddress(url);
    openWindow(url);
  },

  async openAuthSession(url, redirectUrl) {
    assertWebAddress(url);
    return waitForRedirect(openWindow(url, 'popup,width=480,height=720'), redirectUrl);
  },
};

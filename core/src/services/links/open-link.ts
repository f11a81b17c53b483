import { getApiHosts, resolveFullUrl } from '@core/services/config/hosts';
import { emit } from '@core/services/events/event-bus';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { showAlert } from '@platform/alert';
import { inAppBrowser } from '@platform/in-app-browser';
import type { AuthSessionResult, BrowserOptions } from '@platform/in-app-browser/types';
import { openSystemLink } from '@platform/links';

const websiteUrl = () => getApiHosts().websiteUrl;

/** A phone dials no "(212) 555-0148", as services and content write it. */
const toDialable = (link: string) => link.replace(/^[^?]+/, (number) => number.replace(/[\s().-]/g, ''));

/** A path is a page of the website; a host without a scheme gets one. */
function toAbsolute(link: string): string {
  const text = link.trim();
  if (/^(tel|sms):/i.test(text)) return toDialable(text);
  if (/^[a-z][a-z\d+.-]*:/i.test(text)) return text;
  if (/^(www\.|\/\/)/i.test(text)) return `https://${text.replace(/^\/\//, '')}`;
  return resolveFullUrl(websiteUrl(), text) ?? text;
}

const isAppLink = (link: string) => (link.split('?')[0] as string).includes(DEEP_LINK_SCHEME);

const CONTACT = /^(mailto|tel|sms):([^?]+)/i;

/** What a member can do by hand where no program takes a mail, a call or a text message. */
async function showContact(scheme: string, encoded: string): Promise<void> {
  const contact = decodeUriPart(encoded);
  if (scheme === 'mailto') return showAlert(`Write to ${contact}`, 'Use this address if your email app didn’t open.');
  const { formatPhoneNumberIntl } = await import('../format/phone');
  const verb = scheme === 'sms' ? 'Text' : 'Call';
  showAlert(`${verb} ${formatPhoneNumberIntl(contact)}`, 'Use this number if your phone app didn’t open.');
}

async function openOutside(link: string): Promise<void> {
  try {
    await openSystemLink(link);
  } catch (failure) {
    const [, scheme, contact] = CONTACT.exec(link) ?? [];
    if (scheme && contact) return showContact(scheme.toLowerCase(), contact);
    console.warn('Error opening link:', failure);
    emit('onLinkFailed', link);
  }
}

/** Opens a link in the app, in the in-app browser or, when `external`, outside. Never fails. */
export async function openLink(url = websiteUrl(), external = false): Promise<void> {
  if (!url) return;
  const link = toAbsolute(url);
  if (external || isAppLink(link) || CONTACT.test(link)) return openOutside(link);
  try {
    await inAppBrowser.open(link);
  } catch (failure) {
    console.warn('Error opening link:', failure);
    await openOutside(link);
  }
}

/** For booking pages of partners and for documents. */
export async function openExternalLink(url: string): Promise<void> {
  if (url) await openOutside(toAbsolute(url));
}

/** `url` is there only when the session came back with one; a link that had to open outside counts as a success too. */
export type AuthLinkResult = AuthSessionResult | { type: 'success'; url?: undefined };

let openAuthSessions = 0;

/** Whether a sign-in page that `openAuthLink` opened is still on. The app counts as away behind it. */
export const isAuthSessionOpen = () => openAuthSessions > 0;

/** Opens a sign-in page and waits for its end. */
export async function openAuthLink(
  url = websiteUrl(),
  redirectUrl = '',
  options: BrowserOptions = {},
): Promise<AuthLinkResult> {
  const link = toAbsolute(url);
  // Only at the start: a sign-in page often carries the app's address as its way back.
  if (link.startsWith(DEEP_LINK_SCHEME)) {
    await openOutside(link);
    return { type: 'success' };
  }
  openAuthSessions++;
  try {
    return await inAppBrowser.openAuthSession(link, redirectUrl, options);
  } catch (failure) {
    console.warn('Error opening auth link:', failure);
    await openOutside(link);
    return { type: 'success' };
  } finally {
    openAuthSessions--;
  }
}

import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';

/** Anyone can put a link in a message. Only web pages, the app's own screens, email and phone numbers open. */
export const isSafeLink = (url: string) => /^(https?:\/\/|mailto:|tel:)/i.test(url) || url.startsWith(DEEP_LINK_SCHEME);

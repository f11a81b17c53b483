import { openLink } from '@core/services/links/open-link';

/** Opens a document in the in-app browser. Settings and content name them: nothing but a web page is opened. */
export async function openDocument(address: string): Promise<void> {
  if (/^(https?:\/\/|\/(?!\/))/i.test(address)) await openLink(address);
}

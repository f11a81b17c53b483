/**
 * Opens a page beside the app. Browsers block that when the member's last press is too long ago, as after a slow
 * request, and say so only to whoever keeps a hold of the window.
 */
export function openWindow(url: string, features?: string): Window {
  const page = globalThis.open(url, '_blank', features);
  if (!page) throw new Error('The browser blocked the window');
  // The page may belong to a partner, who has no business with the app's own window.
  page.opener = null;
  return page;
}

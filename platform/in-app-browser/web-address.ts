/** Links come from content and services: a script address must never reach a browser. */
export function assertWebAddress(url: string): void {
  if (!/^https?:\/\//i.test(url)) throw new Error('The in-app browser opens web pages only');
}

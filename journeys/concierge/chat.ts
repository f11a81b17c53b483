import type { App } from '../lib/app.ts';

export const API = '/concierge/v1';

/** Calls one of the service's test routes for the concierge. */
export async function control(app: App, name: 'settings' | 'conversations' | 'cut-sockets', data: object) {
  const response = await app.page.request.post(`${app.url}/-/api${API}/test/${name}`, { data });
  if (!response.ok()) throw new Error(`The test route ${name} answered ${response.status()}.`);
  const text = await response.text();
  return (text ? JSON.parse(text) : {}) as { conversationId: string };
}

export async function openNewChat(app: App) {
  await app.signIn();
  await app.open('/concierge');
  await app.see('Welcome, Ada');
}

export const entry = (app: App) => app.find('Message', 'textbox');

export async function ask(app: App, text: string) {
  await entry(app).fill(text);
  await app.press('Send');
}

export const seeEntry = (app: App, text: string) =>
  app.page.waitForFunction((expected) => [...document.querySelectorAll('textarea')].at(-1)?.value === expected, text);

/** Waits for a text in the list of messages, not in the composer. */
export const seeMessage = (app: App, text: string | RegExp, timeout?: number) =>
  app.page.getByTestId('concierge-messages').getByText(text).first().waitFor({ timeout });

/*
 * Shared moves for the home journeys: reaching the Rent tab, picking an address, handing over
 * files, reading the service's stored state and acting as a second device. The helpers that listen
 * to the page start doing so when they are called, so a journey has to call them before the event
 * they are meant to catch.
 */
import type { Message } from '../../local-service/subsystems/identity/messages.ts';
import type { MemberHomes } from '../../local-service/subsystems/residence/homes.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export async function openRentTab(app: App, memberId?: string) {
  await app.signIn(memberId);
  await app.press('Rent', 'tab');
}

/** Sends requests as the signed-in member, like another device of theirs. Call it before the Rent tab opens. */
export function otherDevice({ page }: App) {
  // Listening starts here rather than in the returned function, and later calls reuse the one
  // request that was caught.
  const seen = page.waitForRequest((request) => request.url().includes('/resident/unit'), { timeout: 60_000 });
  return async (method: 'POST' | 'DELETE', path: string) => {
    const request = await seen;
    // What stands before the marker is the base for other paths: base/resident/unit?x gives base.
    const [origin] = request.url().split('/resident/unit');
    const headers = { authorization: (await request.headerValue('authorization')) ?? '' };
    const data = method === 'POST' ? {} : undefined;
    // An error status throws here, so a journey can't go on as if the other device had succeeded.
    await page.request.fetch(origin + path, { method, headers, data, failOnStatusCode: true });
  };
}

export async function chooseAddress(app: App, street: string) {
  await app.fill('Address', street);
  await app.press(new RegExp(`^${street}`));
}

/**
 * Gives an empty string when there is no message yet or the newest one has no code.
 */
export const lastCode = async (service: ServiceControl) =>
  (await service.world<Message[]>('messages')).at(-1)?.code ?? '';

export async function currentHome(service: ServiceControl, memberId: string) {
  // The result is undefined for an unknown member, and also when none of the connected homes has
  // the current uuid.
  const homes = (await service.world<Record<string, MemberHomes>>('homes'))[memberId];
  return homes?.connected.find(({ uuid }) => uuid === homes.currentUuid);
}

/** Collects what the system's dialogs say, and closes them. */
export function collectAlerts(app: App) {
  const alerts: string[] = [];
  app.page.on('dialog', (dialog) => {
    alerts.push(dialog.message());
    // Once a dialog listener exists, Playwright leaves closing to it, and the page stays blocked
    // until that happens.
    void dialog.accept();
  });
  return alerts;
}

export async function chooseFiles(
  app: App,
  button: string | RegExp,
  files: { name: string; mimeType: string; buffer: Buffer }[],
) {
  // The wait has to begin before the press, or the chooser could open unnoticed.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.press(button)]);
  await chooser.setFiles(files);
}

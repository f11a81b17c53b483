import type { Page } from 'playwright-core';
import type { Message } from '../../local-service/subsystems/identity/messages.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';

export const ADA = { email: 'ada@zelk.test', phone: '2125550148', password: 'alder-court-48' };
export const BEN = { email: 'ben@zelk.test', password: 'harbor-lane-12' };

export const field = (app: App, name: string) =>
  app.page.getByRole('textbox', { name, exact: true }).filter({ visible: true });

/** The newest message that reached somebody, by the way that the member expects it. */
export async function lastMessage(service: ServiceControl, channel: Message['channel']): Promise<Message> {
  const message = (await service.world<Message[]>('messages')).findLast((sent) => sent.channel === channel);
  if (!message) throw new Error(`Nothing came by ${channel}.`);
  return message;
}

export async function enterCode(app: App, service: ServiceControl, channel: Message['channel']) {
  await field(app, 'Code').fill((await lastMessage(service, channel)).code ?? '');
}

/** Asks for another code and waits until it has come: the old one is worth nothing from then on. */
export async function askForNewCode(app: App, service: ServiceControl, channel: Message['channel']) {
  const { code } = await lastMessage(service, channel);
  await app.press('Send a new code');
  while ((await lastMessage(service, channel)).code === code) await app.page.waitForTimeout(50);
  await app.findReady('Send a new code').waitFor();
}

/** Reads the newest e-mail beside the app and follows its link. */
export async function openLink(app: App, service: ServiceControl) {
  const mailbox = await app.page.context().newPage();
  await mailbox.goto((await lastMessage(service, 'EMAIL')).link ?? '');
  await mailbox.getByRole('button', { name: 'Yes, it’s me' }).click();
  await mailbox.getByText('All set').waitFor();
  await mailbox.close();
}

export async function signOut(app: App) {
  const profile = app.page.getByTestId('profile-button').filter({ visible: true });
  // The tab that is just being left still has its own button, which is gone when it is to be pressed.
  await profile.click({ timeout: 2000 }).catch(() => profile.click());
  await app.press('Log out');
  await app.see('Get rewarded for paying rent');
}

export async function startSignIn(app: App) {
  await app.press('Sign in');
  await app.see('Sign in or join');
}

/** The member is past the sign-in, on the tab that they had pressed. */
export const seeTab = (app: App, name: string) =>
  app.page.getByRole('tab', { name, selected: true }).filter({ visible: true }).waitFor();

/** Cleo fills in the sign-up of the website. */
export async function joinOnSite(site: Page) {
  await site.getByLabel('First name').fill('Cleo');
  await site.getByLabel('Last name').fill('Park');
  await site.getByLabel('Email').fill('cleo@zelk.test');
  await site.getByLabel('Phone').fill('646 555 0171');
  await site.getByLabel('Password').fill('seven-c-window');
  await site.getByRole('button', { name: 'Create account' }).click();
}

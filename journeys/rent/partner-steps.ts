/*
 * Steps for paying rent through the further methods, shared by journeys. They drive the app's
 * screens and read the service's messages and books for codes and finished payments. openLivble
 * goes all the way from sign-in, by way of chooseFurther, whereas openFlex starts on a screen that
 * already offers its button.
 */
import assert from 'node:assert/strict';
import type { Message } from '../../local-service/subsystems/identity/messages.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { openRent, readBooks } from './steps.ts';

export async function chooseFurther(app: App, method: RegExp) {
  await openRent(app);
  await app.press('Pay rent');
  await app.press(/^More ways to pay/);
  await app.press(method, 'radio');
}

export const lastCode = async (service: ServiceControl) =>
  (await service.world<Message[]>('messages')).at(-1)?.code ?? '';

/**
 * The whole list is compared, newest payment first, so one too many or too few fails as well. A
 * payment without a BNPL provider goes by its moneyAccountType.
 */
export async function assertPaidWith(service: ServiceControl, ...expected: string[]) {
  const { made } = await readBooks(service);
  assert.deepEqual(
    made.map(({ method, amountCents }) => [
      method.bnplPaymentDetails?.bnplProvider ?? method.moneyAccountType,
      amountCents,
    ]),
    expected.map((name) => [name, 2140_00]),
  );
}

export async function confirmSsn(app: App, digits: string) {
  await app.fill('Last 4 digits of SSN or ITIN', digits);
  await app.press('Confirm');
}

export async function openLivble(app: App) {
  await chooseFurther(app, /^Pay as low as/);
  await app.press('Continue');
  await app.press('Continue with Livble');
}

export async function openFlex(app: App, service: ServiceControl) {
  await app.press('Continue with Flex');
  await app.press(/text|sms/i);
  // Waiting for the field keeps lastCode from reading the messages before the press has taken
  // effect.
  await app.find('Code', 'textbox').waitFor();
  await app.fill('Code', await lastCode(service));
  await app.see('Split your rent with Flex');
}

import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { enterCode } from '../sign-in/steps.ts';

export const PORTAL_PAYMENTS = '/bill-pay/connection/payments';
export const PORTAL_PASSWORD = 'portal-pass-4417';

export async function openPortalChoice(app: App) {
  await app.signIn(DEV_ID);
  await app.press('Rent', 'tab');
  await app.see('Mailed check');
  await app.press('Pay another way');
  await app.press(/^Online portal/, 'radio');
  await app.press('Continue');
  await app.see('Most popular portals');
}

export async function logIn(app: App, password: string) {
  await app.fill('Username', 'draman');
  await app.fill(/^Password/, password);
  await app.press('Next');
}

export async function confirmSsn(app: App) {
  await app.fill('SSN or ITIN', '123-45-6789');
  await app.press('Verify');
}

/** From the login's progress to the Rent tab with the portal's balance. */
export async function finishConnecting(app: App, service: ServiceControl) {
  await app.see('Connecting your BillPay account securely...');
  await app.see('Enter your one-time code');
  await enterCode(app, service, 'SMS');
  await app.see('Syncing your charges');
  await app.see('You are all set!');
  await app.see('Water and trash');
}

export async function connectPortal(app: App, service: ServiceControl, portal = 'residents.porchlight.example') {
  await openPortalChoice(app);
  await app.press(portal);
  await app.press('Continue');
  await logIn(app, PORTAL_PASSWORD);
  await confirmSsn(app);
  await finishConnecting(app, service);
}

/*
 * Drives the steps that card application tests have in common, from signing in to sending the
 * terms. openSelector() comes first, the test itself picks a card, and enterFinances() must leave
 * the app at the details that confirmDetailsAndSubmit() expects.
 */
import type { App } from '../lib/app.ts';

export async function openSelector(app: App, memberId: string) {
  await app.signIn(memberId);
  await app.press('Wallet', 'tab');
  await app.press(/^Earn even more rewards/);
  await app.see('Zelk Blue');
}

/**
 * Callers override just what their case turns on, for example an income of 60000 or digits of
 * 9999; the rest comes from the defaults.
 */
export async function enterFinances(app: App, { income = '120000', source = 'Employed', ssn = '6789' } = {}) {
  await app.fill('Total annual income', income);
  await app.fill('Monthly rent or mortgage', '1800');
  await app.page.getByText(source, { exact: true }).click();
  await app.fill('Last 4 digits of your SSN', ssn);
  await app.press('Continue');
}

export async function submitTerms(app: App) {
  await app.press(/^I agree to get notices/, 'checkbox');
  await app.press(/^I’ve read the rates/, 'checkbox');
  await app.press('See my offer');
}

export async function confirmDetailsAndSubmit(app: App) {
  await app.see('Confirm your details');
  await app.press('Continue');
  await submitTerms(app);
}

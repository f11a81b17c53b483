import { randomInt } from 'node:crypto';
import { z } from 'zod';
import { escapeHtml, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { findByLogin } from '../identity/people.ts';
import { CORA_ID } from '../start/members.ts';

export const AMAZON = { name: 'Amazon', hue: 70 };
export const AMAZON_LINK_PATH = '/shop/amazon/link';

const linkedMembers = piece('amazon-links', () => [CORA_ID]);
/** By member id. A code is good for one try. */
const codes = piece('amazon-link-codes', () => new Map<string, string>());

export const linkedPartnersOf = (world: World, memberId: string) =>
  linkedMembers(world).includes(memberId) ? [{ partner: 'AMAZON' }] : [];

const formPage = (text: string, fields: string, action: string) =>
  partnerPage(
    AMAZON,
    'Link Zelk Points',
    `<p>${text}</p><form method="post">${fields}<button>${action}</button></form>`,
  );

const askForEmail = (text = 'Enter the email on your Zelk account, and we’ll send you a code.') =>
  formPage(text, '<label>Email<input name="email" type="email" autocomplete="email" required></label>', 'Send code');

const formBody = z.strictObject({ email: z.string(), code: z.string().optional() });

function link({ world, body: { email, code } }: Exchange<z.infer<typeof formBody>>) {
  const member = findByLogin(world, email);
  if (code === undefined) {
    if (member) {
      const sent = String(randomInt(100_000, 1_000_000));
      codes(world).set(member.id, sent);
      sendMessage(world, {
        channel: 'EMAIL',
        to: member.email,
        text: `Your code to link Amazon is ${sent}.`,
        code: sent,
      });
    }
    return formPage(
      `If ${escapeHtml(email)} has a Zelk account, a code is on its way.`,
      `<input type="hidden" name="email" value="${escapeHtml(email)}"><label>Code<input name="code" inputmode="numeric" autocomplete="one-time-code" required></label>`,
      'Link account',
    );
  }
  const expected = member && codes(world).get(member.id);
  if (member) codes(world).delete(member.id);
  if (!member || code.trim() !== expected)
    return askForEmail('That code didn’t work. Enter your email to get a new one.');
  if (!linkedMembers(world).includes(member.id)) linkedMembers(world).push(member.id);
  return partnerPage(AMAZON, 'You’re all set', '<p>Your Zelk Points are linked. You can close this page.</p>');
}

export const amazonLinkRoutes: Route[] = [
  { host: 'web', method: 'GET', path: AMAZON_LINK_PATH, handle: () => askForEmail() },
  { host: 'web', method: 'POST', path: AMAZON_LINK_PATH, body: formBody, handle: link },
];

import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { checkCode, sendCode } from '../identity/codes.ts';
import { findMember } from '../identity/people.ts';
import { cardFreezeOf } from './account.ts';
import { cardOf } from './cards.ts';

const VERIFIED_FOR_MS = 10 * MINUTE_MS;

const FROZEN_MESSAGES = {
  CARD: 'Unfreeze your card before you add it to a wallet.',
  ACCOUNT: 'Your account is frozen over a missed payment. You can add your card to a wallet once it’s restored.',
};

/** By member: until when their one-time code counts. */
const verifiedUntil = piece('card-provisioning', (): Record<string, number> => ({}));

const codeRequest = z.strictObject({ channel: z.enum(['SMS', 'EMAIL']) });
const codeAnswer = z.strictObject({ otpCode: z.string() });
const stepUp = z.strictObject({ fingerprint: z.string().optional() });
const common = { cardUuid: z.string(), fingerprint: z.string().optional() };
const provisioning = z.discriminatedUnion('walletType', [
  z.strictObject({ ...common, walletType: z.literal('GOOGLE_PAY'), deviceId: z.string(), walletId: z.string() }),
  z.strictObject({
    ...common,
    walletType: z.literal('APPLE_PAY'),
    certificates: z.array(z.string()),
    nonceBase64: z.string(),
    nonceSignatureBase64: z.string(),
  }),
]);

function checkVerified({ world, memberId, now }: Exchange) {
  if ((verifiedUntil(world)[memberId] ?? 0) < now().getTime())
    throw decline('VERIFICATION_REQUIRED', 'Please verify it’s you first.', 409);
}

const opaque = () => randomBytes(24).toString('base64');

const post = (path: string, body: Route['body'], handle: Route['handle']): Route => ({
  host: 'api',
  method: 'POST',
  path: `/zelk-card/provisioning${path}`,
  body,
  handle,
});

export const provisioningRoutes: Route[] = [
  post('/code', codeRequest, (exchange: Exchange<z.infer<typeof codeRequest>>) => {
    const member = findMember(exchange.world, exchange.memberId);
    if (!member) throw refuse({ status: 404, code: 'MEMBER_NOT_FOUND' });
    return sendCode(exchange, member, exchange.body.channel);
  }),
  post('/verification', codeAnswer, (exchange: Exchange<z.infer<typeof codeAnswer>>) => {
    checkCode(exchange, exchange.memberId, exchange.body.otpCode);
    verifiedUntil(exchange.world)[exchange.memberId] = exchange.now().getTime() + VERIFIED_FOR_MS;
  }),
  post('/step-up', stepUp, checkVerified),
  post('', provisioning, (exchange: Exchange<z.infer<typeof provisioning>>) => {
    checkVerified(exchange);
    const { account, card } = cardOf({ ...exchange, params: { cardId: exchange.body.cardUuid } });
    const freeze = cardFreezeOf(exchange.world, exchange.memberId, account, card);
    if (freeze) throw decline('CARD_FROZEN', FROZEN_MESSAGES[freeze]);
    return exchange.body.walletType === 'GOOGLE_PAY'
      ? { googlePayOpaquePaymentCardBase64: opaque() }
      : { activationData: opaque(), encryptedPassData: opaque(), ephemeralPublicKey: opaque() };
  }),
];

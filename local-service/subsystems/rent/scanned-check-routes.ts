import { createHash, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { homeOf } from '../residence/homes.ts';
import { findUpload, issueUploadUrl } from '../uploads/storage.ts';
import { recordOf } from './history.ts';
import { accountToPay, atReviewedHome, bookOutsidePayment, validateAmount } from './pay.ts';
import { settle } from './settle.ts';

const SIDES = ['front', 'back'] as const;
type Side = (typeof SIDES)[number];

/** A photo smaller than this has too few pixels to read. */
const MIN_PHOTO_BYTES = 20 * 1024;

interface ScanSession {
  token: string;
  memberId: string;
  /** The home whose check it is. */
  unitUuid: string;
  amountCents: number;
  uploadIds: Partial<Record<Side, string>>;
  /** Hash of the front, once the check has been submitted. */
  submittedHash?: string;
}

const sessions = piece('checkScans', (): ScanSession[] => []);

const withToken = z.strictObject({ sessionToken: z.string().min(1) });
type TokenExchange = Exchange<z.infer<typeof withToken>>;

function sessionOf({ world, memberId, body }: TokenExchange): ScanSession {
  const session = sessions(world).find((known) => known.token === body.sessionToken && known.memberId === memberId);
  if (!session) throw refuse({ status: 404, code: 'SESSION_NOT_FOUND' });
  return session;
}

function accountTakingChecks(exchange: Exchange, amountCents: number) {
  settle(exchange.world, exchange.now());
  const account = accountToPay(exchange);
  if (!account.accepts.includes('CHECK')) {
    throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'Your property does not accept checks.');
  }
  validateAmount(exchange, account, amountCents);
  return account;
}

const imageOf = (exchange: TokenExchange, side: Side) =>
  findUpload(exchange.world, sessionOf(exchange).uploadIds[side] ?? '')?.file;

/** No check is really read here: a photo is judged by its size, and a sample drawing by whether it is blurred. */
async function findIssue(image: Blob | undefined): Promise<string | undefined> {
  if (!image) return 'MISSING';
  if (image.type === 'image/svg+xml') return (await image.text()).includes('feGaussianBlur') ? 'BLURRY' : undefined;
  return image.type.startsWith('image/') && image.size >= MIN_PHOTO_BYTES ? undefined : 'UNREADABLE';
}

async function findIssues(exchange: TokenExchange) {
  const found = await Promise.all(
    SIDES.map(async (side) => ({ side, code: await findIssue(imageOf(exchange, side)) })),
  );
  return found.filter(({ code }) => code);
}

async function submit(exchange: TokenExchange) {
  const { world, memberId, headers } = exchange;
  const session = sessionOf(exchange);
  const front = imageOf(exchange, 'front');
  if (!front || (await findIssues(exchange)).length > 0)
    throw decline('CHECK_UNREADABLE', 'We couldn’t read this check.');
  const hash = createHash('sha256')
    .update(new Uint8Array(await front.arrayBuffer()))
    .digest('hex');
  if (session.submittedHash || sessions(world).some(({ submittedHash }) => submittedHash === hash)) {
    throw refuse({ status: 409, code: 'DUPLICATE_CHECK_UPLOAD' });
  }
  const { amountCents, unitUuid } = session;
  const record = atReviewedHome(exchange, unitUuid, () => {
    const payment = bookOutsidePayment(exchange, accountTakingChecks(exchange, amountCents), {
      requestId: headers['idempotency-key'] ?? session.token,
      amountCents,
      method: { moneyAccountType: 'CHECK_LOCKBOX' },
      flow: 'IN_NETWORK_CHECK_LOCKBOX',
      isBank: true,
    });
    return recordOf(payment, homeOf(world, memberId)?.propertyName);
  });
  session.submittedHash = hash;
  return record;
}

const post = (step: string, body: Route['body'], handle: Route['handle']): Route => ({
  host: 'api',
  method: 'POST',
  path: `/check-processing/mobile/${step}`,
  body,
  handle,
});

export const scannedCheckRoutes: Route[] = [
  post(
    'session',
    z.strictObject({ amountCents: z.int().positive() }),
    (exchange: Exchange<{ amountCents: number }>) => {
      const { world, memberId, body } = exchange;
      accountTakingChecks(exchange, body.amountCents);
      const token = randomUUID();
      const unitUuid = homeOf(world, memberId)?.uuid ?? '';
      sessions(world).push({ token, memberId, unitUuid, amountCents: body.amountCents, uploadIds: {} });
      return { status: 200, sessionToken: token };
    },
  ),
  post(
    'upload-url',
    withToken.extend({ side: z.enum(SIDES) }),
    (exchange: Exchange<{ sessionToken: string; side: Side }>) => {
      const session = sessionOf(exchange);
      const { uploadId, signedUrl } = issueUploadUrl(exchange, { fileName: `check-${exchange.body.side}` });
      session.uploadIds[exchange.body.side] = uploadId;
      return { signedUrl };
    },
  ),
  post('perform-iqa', withToken, async (exchange: TokenExchange) => {
    const issues = await findIssues(exchange);
    return { status: issues.length > 0 ? 422 : 200, sessionToken: exchange.body.sessionToken, issues };
  }),
  post('submit', withToken, submit),
];

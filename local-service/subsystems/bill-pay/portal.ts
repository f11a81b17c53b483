/**
 * A property's own payment portal. A job moves on with the clock: the login takes a few seconds, the portal then
 * texts a code, and the balance follows. Any user name works, with any password of eight or more characters.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import { virtualAccountOf } from '../rent/virtual-account-routes.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { homeOf } from '../residence/homes.ts';
import { members } from '../start/members.ts';
import { requireBillPayHome } from './homes.ts';

const LOGIN_MS = 3000;
const FETCH_MS = 4000;
const MIN_PASSWORD_LENGTH = 8;
const MAX_WRONG_CODES = 5;

interface Brand {
  name: string;
  domain: string;
  /** Asks for a code at every visit, and not only at the first. */
  alwaysAsksForCode?: boolean;
  /** Tests a new bank account with small deposits, which take this long. */
  microdepositMs?: number;
}

const BRANDS: Brand[] = [
  { name: 'Porchlight', domain: 'porchlight.example' },
  { name: 'Stoopside', domain: 'stoopside.example', alwaysAsksForCode: true },
  { name: 'Keyline', domain: 'keyline.example', microdepositMs: 2 * MINUTE_MS },
];

function brandOf(url: string) {
  const host = URL.parse(/^https?:\/\//i.test(url) ? url : `https://${url}`)?.hostname ?? '';
  return BRANDS.find(({ domain }) => host === domain || host.endsWith(`.${domain}`));
}

interface Job {
  id: string;
  stage: 'logging-in' | 'needs-code' | 'fetching' | 'done' | 'failed';
  changedAt: number;
  /** Decided when the login arrives, so that the password needn't be kept. */
  isLoginWrong?: boolean;
  code?: string;
  wrongCodes: number;
  failure?: { code: string; message: string };
}

export interface Connection {
  memberId: string;
  unitUuid: string;
  portalUrl: string;
  brand: Brand;
  needsCodeEachTime: boolean;
  accessToken: string;
  job: Job;
  firstFetchedAt?: number;
  fetchedAt?: number;
  /** The member knows that the portal has verified their account. */
  isVerificationAnnounced?: boolean;
}

/** A connection whose login failed stays here, so that its job can still be read. */
const connections = piece('portalConnections', (): Connection[] => []);

const newJob = (stage: Job['stage'], now: number): Job => ({ id: randomUUID(), stage, changedAt: now, wrongCodes: 0 });

const moveTo = (job: Job, stage: Job['stage'], changedAt: number) =>
  Object.assign(job, { stage, changedAt, code: undefined });

const phoneOf = (world: World, memberId: string) => members(world).find(({ id }) => id === memberId)?.phoneNumber ?? '';

function sendCode(world: World, { job, brand, memberId }: Connection) {
  moveTo(job, 'needs-code', world.now().getTime());
  const code = String(randomInt(100_000, 1_000_000));
  job.code = code;
  sendMessage(world, {
    channel: 'SMS',
    to: phoneOf(world, memberId),
    text: `Your ${brand.name} code is ${code}.`,
    code,
  });
}

function fail(job: Job, now: number, code: string, message: string) {
  moveTo(job, 'failed', now);
  job.failure = { code, message };
}

function textMember(world: World, memberId: string, text: string) {
  sendMessage(world, { channel: 'SMS', to: phoneOf(world, memberId), text });
}

function advance(world: World, connection: Connection) {
  const { job, memberId, brand } = connection;
  const now = world.now().getTime();
  if (job.stage === 'logging-in' && now >= job.changedAt + LOGIN_MS) {
    const hint = `Demo portals take any password of ${MIN_PASSWORD_LENGTH} or more characters.`;
    if (job.isLoginWrong) fail(job, now, 'INVALID_CREDENTIALS', `Your portal didn’t accept that login. ${hint}`);
    else sendCode(world, connection);
  }
  if (job.stage === 'fetching' && now >= job.changedAt + FETCH_MS) {
    moveTo(job, 'done', job.changedAt + FETCH_MS);
    connection.fetchedAt = job.changedAt;
    if (!connection.firstFetchedAt) {
      connection.firstFetchedAt = job.changedAt;
      textMember(world, memberId, 'Zelk: Your portal balance is ready.');
    }
  }
  if (brand.microdepositMs && !connection.isVerificationAnnounced && isVaccountVerified(world, connection)) {
    connection.isVerificationAnnounced = true;
    textMember(world, memberId, `Zelk: ${brand.name} has verified your account. You can pay through your portal now.`);
  }
}

/** The members hear of it wherever they are by then. */
export function advancePortals(world: World) {
  for (const connection of connections(world)) advance(world, connection);
}

type Member = Pick<Exchange, 'world' | 'memberId'>;

export function connectionOf({ world, memberId }: Member) {
  const unitUuid = homeOf(world, memberId)?.uuid;
  const connection = connections(world).find((known) => known.memberId === memberId && known.unitUuid === unitUuid);
  if (connection) advance(world, connection);
  return connection;
}

/** Without a first balance, a failed job leaves nothing that can be refreshed or paid through. */
const isUsable = ({ job, fetchedAt }: Connection) => job.stage !== 'failed' || fetchedAt !== undefined;

export function requireConnection(member: Member): Connection {
  const connection = connectionOf(member);
  if (!connection || !isUsable(connection)) throw decline('NO_PORTAL_CONNECTION', 'Your portal isn’t connected.', 409);
  return connection;
}

export function isVaccountVerified(world: World, { memberId, unitUuid, brand, firstFetchedAt }: Connection) {
  if (!virtualAccountOf(world, memberId, unitUuid)?.accountNumber) return false;
  if (!brand.microdepositMs) return true;
  return firstFetchedAt !== undefined && world.now().getTime() >= firstFetchedAt + brand.microdepositMs;
}

const SUCCESS: Partial<Record<Job['stage'], boolean>> = { done: true, failed: false };

function jobInfoOf(world: World, { job, brand, memberId }: Connection) {
  const mfaRequired = job.stage === 'needs-code';
  const lastFour = phoneOf(world, memberId).slice(-4);
  return {
    jobId: job.id,
    currentJob: job.stage === 'logging-in' || mfaRequired ? 'EnsureConnection' : 'FetchBalance',
    success: SUCCESS[job.stage] ?? null,
    mfaRequired,
    mfaMessage: mfaRequired ? `${brand.name} texted a 6-digit code to your number ending in ${lastFour}.` : undefined,
    updateTime: new Date(job.changedAt).toISOString(),
    error: job.failure && { error_code: job.failure.code },
  };
}

function connectionInfo(exchange: Exchange) {
  const access = { isUserWhitelisted: true, isUserBlocked: false, showSkipButton: true };
  const connection = connectionOf(exchange);
  if (!connection) return access;
  const { portalUrl, fetchedAt, needsCodeEachTime } = connection;
  return {
    ...access,
    portalUrl,
    jobInfo: jobInfoOf(exchange.world, connection),
    lastFetchedBalanceTime: fetchedAt && new Date(fetchedAt).toISOString(),
    isLoginMfaRequired: needsCodeEachTime,
    isVaccountVerified: isVaccountVerified(exchange.world, connection),
  };
}

function jobStatus(exchange: Exchange) {
  const connection = connectionOf(exchange);
  // The app asks about the last job of a connection that has just been deleted.
  if (!connection || connection.job.id !== exchange.params.jobId)
    return { jobId: exchange.params.jobId, success: false };
  return { ...jobInfoOf(exchange.world, connection), errorMessage: connection.job.failure?.message };
}

function disconnect(member: Member) {
  const connection = connectionOf(member);
  const all = connections(member.world);
  if (connection) all.splice(all.indexOf(connection), 1);
  return {};
}

const login = z.strictObject({
  url: z.string().min(1),
  username: z.string().min(1),
  address: z.string(),
  source_id: z.string().min(1).optional(),
});

function connect(exchange: Exchange, { url, password }: z.infer<typeof login> & { password?: string }) {
  const { world, memberId, now } = exchange;
  const { unitUuid } = requireBillPayHome(exchange);
  const brand = brandOf(url);
  if (!brand) throw refuse({ status: 422, code: 'PORTAL_NOT_SUPPORTED' });
  const isLoginWrong = password !== undefined && password.length < MIN_PASSWORD_LENGTH;
  const job = { ...newJob('logging-in', now().getTime()), isLoginWrong };
  const needsCodeEachTime = brand.alwaysAsksForCode === true || password === undefined;
  disconnect(exchange);
  connections(world).push({
    memberId,
    unitUuid,
    portalUrl: url,
    brand,
    needsCodeEachTime,
    accessToken: randomUUID(),
    job,
  });
  return { jobId: job.id };
}

function awaitingCode(exchange: Exchange) {
  const connection = requireConnection(exchange);
  if (connection.job.stage !== 'needs-code') throw decline('NO_CODE_EXPECTED', 'This code is no longer needed.', 409);
  return connection;
}

function answerCode(exchange: Exchange, { code }: { code: string }) {
  const { job } = awaitingCode(exchange);
  const now = exchange.now().getTime();
  if (code === job.code) {
    moveTo(job, 'fetching', now);
    return {};
  }
  job.wrongCodes += 1;
  if (job.wrongCodes < MAX_WRONG_CODES)
    throw decline('INVALID_PORTAL_CODE', 'That code didn’t work. Please try again.');
  fail(job, now, 'TOO_MANY_CODES', 'That was too many wrong codes. Please log in again.');
  throw decline('TOO_MANY_CODES', 'That was too many wrong codes. Please log in again.');
}

function refresh(exchange: Exchange) {
  const connection = requireConnection(exchange);
  if (connection.job.stage === 'done' || connection.job.stage === 'failed') {
    connection.job = newJob('fetching', exchange.now().getTime());
    if (connection.needsCodeEachTime) sendCode(exchange.world, connection);
  }
  return { jobId: connection.job.id };
}

function validate(_: Exchange, { url }: { url: string }) {
  const brand = brandOf(url);
  return brand ? { success: true, source_guid: `source-${brand.name.toLowerCase()}` } : { success: false };
}

export const CONNECTION = '/bill-pay/connection';
const empty = z.strictObject({});

export const portalRoutes: Route[] = [
  apiRoute('POST', '/bill-pay/portals/validation', validate, z.strictObject({ url: z.string() })),
  apiRoute('GET', CONNECTION, connectionInfo),
  apiRoute('DELETE', CONNECTION, disconnect),
  apiRoute('POST', CONNECTION, connect, login.extend({ password: z.string().min(1) })),
  apiRoute('POST', `${CONNECTION}/one-time-code`, connect, login),
  apiRoute('GET', `${CONNECTION}/jobs/:jobId`, jobStatus),
  apiRoute('POST', `${CONNECTION}/code`, answerCode, z.strictObject({ code: z.string() })),
  apiRoute(
    'POST',
    `${CONNECTION}/code/resend`,
    (exchange) => sendCode(exchange.world, awaitingCode(exchange)) ?? {},
    empty,
  ),
  apiRoute('POST', `${CONNECTION}/refresh`, refresh, empty),
];

import { createHash } from 'node:crypto';
import { isRecord } from '@core/services/utilities/is-record';
import { refuse } from './answer.ts';
import type { Answer } from './types.ts';
import { piece, type World } from './world.ts';

interface Kept {
  fingerprint: string;
  answer: Promise<Answer>;
}

const kept = piece('replays', () => new Map<string, Kept>());

/** The one key that makes a repeated submission the same submission, wherever the request carries it. */
export function idempotencyKeyOf(headers: Record<string, string>, body: unknown): string {
  const inHeader = headers['idempotency-key'];
  if (inHeader) return inHeader;
  if (isRecord(body) && typeof body.idempotencyKey === 'string') return body.idempotencyKey;
  return '';
}

/** Facts about the device differ between two sendings of the same submission. */
function fingerprintOf(body: unknown): string {
  const said = isRecord(body) ? { ...body, zelkDeviceInformation: undefined } : body;
  return createHash('sha256')
    .update(JSON.stringify(said) ?? '')
    .digest('hex');
}

/**
 * Does the work once a key. A repeated key gets the first answer, also while the first is still running. A refusal did
 * no work, so it leaves the key free; a key that comes back with another body is a mistake of the app and is refused.
 */
export async function answerOnce(
  world: World,
  { owner, key, body }: { owner: string; key: string; body: unknown },
  work: () => Promise<Answer>,
): Promise<Answer> {
  if (!key) return work();

  const answers = kept(world);
  const name = `${owner} ${key}`;
  const fingerprint = fingerprintOf(body);
  const first = answers.get(name);
  if (first) {
    if (first.fingerprint === fingerprint) return first.answer;
    throw refuse({
      status: 409,
      code: 'IDEMPOTENCY_KEY_REUSED',
      message: 'This key belongs to a submission with another body.',
    });
  }

  const answer = work();
  answers.set(name, { fingerprint, answer });
  const forget = () => answers.delete(name);
  answer.then((given) => given.status >= 400 && forget(), forget);
  return answer;
}

import { assertStandInsEnabled } from '@platform/stand-in';
import { partnerAddress } from './partner-address';

/** A stand-in SDK's request to its own server. Rejects unless it succeeds. */
export async function postToPartner<Answer>(path: string, body: object): Promise<Answer> {
  assertStandInsEnabled('This partner');
  const response = await fetch(`${partnerAddress}${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  if (!response.ok) throw new Error(`${path} answered ${response.status}`);
  return response.json();
}

/** For a request that the partner carries out once per token: a lost response is asked for again. */
export const postToPartnerWithRetry = <Answer>(path: string, body: object) =>
  postToPartner<Answer>(path, body).catch(() => postToPartner<Answer>(path, body));

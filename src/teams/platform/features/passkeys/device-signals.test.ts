import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { passkeys } from '@platform/passkeys';
import { reconcileAcceptedPasskeys } from './device-signals';

const token = `x.${btoa(JSON.stringify({ sub: 'ada' }))}.x`;
const listed = (...ids: (string | undefined)[]) => [
  {
    userCredentialMetadatas: ids.map((credentialId, place) => ({
      credential: { id: `${place}`, credentialData: JSON.stringify({ credentialId }) },
    })),
  },
];

const signal = jest.spyOn(passkeys, 'signalAllAcceptedCredentials');

beforeEach(() => {
  signal.mockReset().mockResolvedValue();
  jest.spyOn(console, 'log').mockImplementation(() => undefined);
  jest.spyOn(tokenManager, 'getTokens').mockResolvedValue({ accessToken: token, idToken: token });
});

// The device drops every passkey that the signal lacks: one that says too little costs the member good ones.
test.each<[string, unknown, string[] | undefined]>([
  ['a whole list', listed('+/8=', 'AQ=='), ['-_8', 'AQ']],
  ['an empty list', listed(), []],
  ['an answer that is no list', { error: 'busy' }, undefined],
  ['a passkey without its id', listed('AQ==', undefined), undefined],
])('%s', async (_, data, ids) => {
  jest.spyOn(coreFetcher, 'get').mockResolvedValue({ data } as never);
  await reconcileAcceptedPasskeys();
  expect(signal.mock.calls.map(([sent]) => sent.allAcceptedCredentialIds)).toEqual(ids ? [ids] : []);
});

test('a failure is nobody’s business', async () => {
  jest.spyOn(coreFetcher, 'get').mockRejectedValue(new Error('offline'));
  await expect(reconcileAcceptedPasskeys()).resolves.toBeUndefined();
  expect(signal).not.toHaveBeenCalled();
});

import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { type ListSource, ListSourceEnum } from '@core/features/wallet/vocabulary';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, waitFor } from '@testing-library/react';
import { linkCardToMerchant } from './link-card-to-merchant';
import { useMerchantLinking } from './use-merchant-linking';

jest.mock('./link-card-to-merchant', () => ({ linkCardToMerchant: jest.fn() }));
jest.mock('@app/teams/platform/features/security/fingerprint', () => ({ getSeonFingerprint: async () => 'print' }));

let linking: ReturnType<typeof useMerchantLinking> | undefined;
function Merchants({ entryPoint }: { entryPoint?: ListSource }) {
  linking = useMerchantLinking('card', () => {}, entryPoint);
  return null;
}

// A session may come before that of a merchant that was pressed earlier.
test.each<[string, ListSource | undefined, number]>([
  ['last', undefined, 2],
  ['first, while the card is being set up,', ListSourceEnum.ONBOARDING, 1],
])('the merchant that was pressed %s opens', async (_, entryPoint, opened) => {
  jest.mocked(linkCardToMerchant).mockClear();
  const answers = new Map<number, () => void>();
  const post = ({ body }: FetcherRequest) => {
    const { merchantId } = body as { merchantId: number };
    return new Promise((resolve) =>
      answers.set(merchantId, () => resolve({ data: { sessionId: `session ${merchantId}` } })),
    );
  };
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Merchants: <Merchants entryPoint={entryPoint} /> });
  act(() => void linking?.link(1));
  act(() => void linking?.link(2));
  expect(linking?.linkingId).toBe(opened);
  await waitFor(() => expect(answers.size).toBe(opened));
  await act(async () => answers.get(1)?.());
  await act(async () => answers.get(2)?.());
  expect(jest.mocked(linkCardToMerchant).mock.calls.map(([id, session]) => [id, session])).toEqual([
    [opened, `session ${opened}`],
  ]);
  expect(linking?.linkingId).toBeUndefined();
});

test('a merchant that can’t be opened says why', async () => {
  const message = 'Activate your card first.';
  const refusal = { code: 'CARD_NOT_ACTIVE', message, humanReadableMessage: true };
  const post = async () => {
    throw { isAxiosError: true, response: { status: 409, data: { error: refusal } } };
  };
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { Merchants });
  await act(async () => linking?.link(1));
  expect(JSON.stringify(presentedToasts())).toContain(message);
});

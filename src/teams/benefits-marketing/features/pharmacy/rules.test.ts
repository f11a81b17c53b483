import { canOrderAgain } from '@core/features/pharmacy/rules';
import type { PharmacyItem, PharmacyTransaction, ReceiptMerchant } from '@core/features/pharmacy/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { partnerPharmacyApi } from './requests';
import { selectManagedMerchants } from './rules';

test('linked stores come first, then those that need attention', () => {
  const merchants = ['failed', 'linked', 'unlinked', 'linked', 'PAUSED'].map((status, index) => ({
    id: `${index}`,
    status,
    accountId: status,
  }));
  expect(selectManagedMerchants(merchants as ReceiptMerchant[]).map(({ id }) => id)).toEqual(['1', '3', '4', '0']);
  expect(selectManagedMerchants(undefined)).toEqual([]);
});

const item = { id: 'item-1', name: 'Bandages' } as PharmacyItem;

test.each<[Partial<PharmacyTransaction>, boolean]>([
  [{ location: 'Walgreens - 123 Main St', transferableItems: [item] }, true],
  [{ location: 'Walgreens - 123 Main St', transferredItems: [item] }, true],
  [{ location: 'Walgreens - 123 Main St', nonTransferableItems: [item] }, false],
  [{ location: 'Alder Pharmacy - 9 Elm St', transferableItems: [item] }, false],
])('%j can be ordered again: %s', (purchase, expected) => {
  const empty = { transferableItems: [], transferredItems: [], nonTransferableItems: [] };
  expect(canOrderAgain({ ...empty, ...purchase } as unknown as PharmacyTransaction)).toBe(expected);
});

test('a member’s transfer sends only the way back, and a guest’s sends nothing', async () => {
  const post = jest.fn(async (_: { body: object }) => ({ data: { data: [], errors: [] } }));
  const { dispatch } = createAppStore({ fetcher: { post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const { getWalgreensTransferURL, getWalgreensTransferURLV2 } = partnerPharmacyApi.endpoints;
  const { data } = await dispatch(getWalgreensTransferURL.initiate());
  expect([data?.data.length, data?.errors, post.mock.calls.length]).toEqual([1, [], 0]);
  await dispatch(getWalgreensTransferURLV2.initiate({ callback_url: 'https://zelk.test/back' }));
  expect(post.mock.calls[0]?.[0]).toMatchObject({ url: '/walgreens/pharmacy/rx-transfer-url' });
  expect(post.mock.calls[0]?.[0].body).toEqual({ callback_url: 'https://zelk.test/back' });
});

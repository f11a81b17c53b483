import type { WalletCreditCard } from '@core/features/wallet/types';
import { groupAmexCards } from '../../parts/amex-cards';
import { formatMerchants } from '../merchant-linking/format-merchants';

const merchants = (...statuses: string[]) => statuses.map((status, place) => ({ id: place + 1, status }));
const idsOf = (list: { id: number }[] = []) => list.map(({ id }) => id);

test('merchants without a card come first in the short list; the others by what is on its way', () => {
  const eleven = merchants(...Array(4).fill('linked'), ...Array(7).fill('unlinked'));
  const short = formatMerchants(eleven, true);
  expect([idsOf(short.merchants), short.linkedCount, short.totalCount]).toEqual([[5, 6, 7, 8, 9], 4, 11]);
  expect(idsOf(formatMerchants(eleven, true, true).merchants)).toEqual([5, 6, 7, 8, 9, 10, 11, 1, 2, 3]);

  const whole = formatMerchants(merchants('linked', 'pending', 'linked', 'failed', 'unheard-of'));
  expect([idsOf(whole.linked), idsOf(whole.unlinked), whole.count]).toEqual([[2, 1, 3], [4], 5]);
  expect([formatMerchants([]), formatMerchants(undefined, true)]).toEqual([{}, {}]);
});

const card = (id: number, brand: string) => ({ id, brand, alias: `${brand} ${id}` }) as WalletCreditCard;

test.each([
  [[], ['VISA 1']],
  [[card(2, 'AMEX')], ['VISA 1', 'American Express']],
  [
    [card(2, 'AMEX'), card(3, 'AMEX'), card(4, 'AMEX')],
    ['VISA 1', 'American Express (3 cards)'],
  ],
])('one American Express card stands for all: %j', (known, names) => {
  const { filterDuplicateAmex, applyAmexAlias } = groupAmexCards(known);
  const cards = filterDuplicateAmex([card(1, 'VISA'), card(2, 'AMEX'), card(3, 'AMEX'), card(4, 'AMEX')]);
  expect(cards.map((one) => applyAmexAlias(one).alias)).toEqual(names);
});

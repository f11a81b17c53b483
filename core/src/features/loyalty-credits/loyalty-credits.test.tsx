import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { toAvailableCreditItem } from './credit-configs';
import { useAvaliableCredits, useCreditsActivityFeed } from './hooks';
import { useGetCreditsQuery } from './requests';
import { formatCredits, getCreditAmount, isCollectionCreditEligible } from './rules';
import { CreditCategory, type LoyaltyCreditInstance, type LoyaltyCreditType } from './types';
import { useLoyaltyCredits } from './use-loyalty-credits';

const credit = (type: Partial<LoyaltyCreditType>, fields: Partial<LoyaltyCreditInstance> = {}) => ({
  id: 'credit',
  typeDetails: { id: 'type', category: CreditCategory.Hotel, ...type },
  ...fields,
});

function render<Result>(hook: () => Result, data: object | ((request: FetcherRequest) => object)) {
  const requests: FetcherRequest[] = [];
  const send = async (request: FetcherRequest) => {
    requests.push(request);
    return { data: typeof data === 'function' ? data(request) : data };
  };
  const store = createAppStore({ fetcher: { get: send, post: send } } as unknown as ThunkExtra);
  const { result } = renderHook(hook, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  return { result, requests };
}

test.each<[Partial<LoyaltyCreditType>, number]>([
  [{ redemptionDetail: '25', description: '$40' }, 25],
  [{ redemptionDetail: 'abc', description: '$40' }, 0],
  [{ redemptionDetail: '', description: 'Save $12.50' }, 12.5],
  [{ description: 'Up to $1,250.75 off' }, 1250.75],
  [{ description: 'Save $5,2027 only' }, 5],
  [{ description: 'A free class' }, 0],
])('a credit of type %j is worth $%d', (type, dollars) => {
  expect(getCreditAmount(credit(type, { redemptionDetail: '99' }))).toBe(dollars);
});

test('a credit is partial only below the price', () => {
  const credits = ['0', '15', '20'].map((redemptionDetail) => credit({ redemptionDetail }));
  expect(formatCredits(credits, 20).map((it) => [it.creditAmount, it.partialCreditAmount])).toEqual([
    [undefined, undefined],
    [15, 15],
    [20, undefined],
  ]);
});

test('a Collection credit needs the variant in every condition', () => {
  const conditions = [{ attributes: [{ value: 'a' }, { value: 'b' }] }, { attributes: [{ value: 'a' }] }];
  const eligibility = ['a', 'b', undefined].map((id) => isCollectionCreditEligible(credit({ conditions }), id));
  expect(eligibility).toEqual([true, false, true]);
});

describe('credits at a checkout', () => {
  const response = {
    instances: [{ id: 'any' }],
    validInstances: [{ id: 'valid' }],
    potentiallyValidInstances: [{ id: 'maybe' }],
    invalidInstances: [{ id: 'invalid' }],
  };
  type Options = Partial<Parameters<typeof useLoyaltyCredits>[0]>;
  const open = (options: Options) =>
    render(() => useLoyaltyCredits({ isAuthenticated: true, category: CreditCategory.Fitness, ...options }), response);

  test.each<[Options, string]>([
    [{ brand: 'form' }, '+any'],
    [{ brand: 'form', locationId: '7' }, '+valid -maybe -invalid'],
    [{ brand: 'form', locationId: '7', allowPotentiallyValidInstances: true }, '+valid +maybe -invalid'],
    [{ category: CreditCategory.Hotel, brand: 'form', locationId: '7', variantId: 'v' }, '+any'],
    [{ isAuthenticated: false }, ''],
  ])('%j lists "%s"', async (options, listed) => {
    const { result } = open(options);
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    expect(result.current.credits.map(({ id, isEligible }) => `${isEligible ? '+' : '-'}${id}`).join(' ')).toBe(listed);
    expect(result.current.numberOfEligibleCredits).toBe(listed.split('+').length - 1);
  });

  test('a list that fails to load can be asked for again, and then shows', async () => {
    let isDown = true;
    const { result } = render(
      () => useLoyaltyCredits({ isAuthenticated: true, category: CreditCategory.Fitness }),
      () => {
        if (isDown) throw new Error('down');
        return response;
      },
    );
    await waitFor(() => expect(result.current.retry).toBeDefined());
    isDown = false;
    act(() => void result.current.retry?.());
    await waitFor(() => expect(result.current).toMatchObject({ credits: [{ id: 'any' }], retry: undefined }));
  });

  test('a list that fails to load again keeps the credit that pays', async () => {
    let isDown = false;
    const category = CreditCategory.Fitness;
    const { result } = render(
      () => ({ ...useLoyaltyCredits({ isAuthenticated: true, category }), query: useGetCreditsQuery({ category }) }),
      () => {
        if (isDown) throw new Error('down');
        return response;
      },
    );
    await waitFor(() => expect(result.current.credits).toHaveLength(1));
    isDown = true;
    await act(async () => void (await result.current.query.refetch()));
    expect(result.current.query.isError).toBe(true);
    expect(result.current).toMatchObject({ credits: [{ id: 'any' }], retry: undefined });
  });

  test('a variant is filtered with an empty brand and location', async () => {
    const variant = { type: 5, value: 'v' };
    const { result, requests } = open({ category: CreditCategory.Collection, variantId: 'v', attributes: [variant] });
    await waitFor(() => expect(result.current.credits).toHaveLength(3));
    expect(requests.map(({ body }) => body)).toEqual([
      { category: 4, attributes: [{ type: 1, value: '' }, { type: 2, value: '' }, variant] },
    ]);
  });
});

test('credits are split into available and redeemed, and those with nothing to show are dropped', async () => {
  const type = { description: '$1,250 off' };
  const justAfterMidnight = new Date(2020, 0, 2, 0, 5).toISOString();
  const instances = [
    credit(type, { id: 'open', expirationDate: '2999-03-31' }),
    credit(type, { id: 'expired', expirationDate: '2020-01-15' }),
    credit(type, { id: 'used', expirationDate: '2020-01-15', redeemedDate: justAfterMidnight }),
    credit(type, { id: 'blank', redemptionDetail: '' }),
    credit({ ...type, category: 99 as CreditCategory }, { id: 'unknown' }),
  ];
  const { result } = render(useAvaliableCredits, { instances });
  expect(result.current.hasNoCredits).toBe(true);
  await waitFor(() => expect(result.current.allCredits).toHaveLength(3));
  expect(result.current).toMatchObject({
    hasUnknownCredit: true,
    unredeemed: [{ description: 'Expires Mar 31, 2999', config: { middle: { label: '$1,250 Hotel credit' } } }],
    redeemed: [{ description: 'Expired Jan 15, 2020' }, { description: 'Redeemed Jan 2, 2020' }],
  });
});

test.each([
  ['2027-01-01T12:00:00Z', Date.parse('2027-01-01T12:00:00Z'), false],
  ['2027-01-01', new Date(2027, 0, 1, 23, 59).getTime(), false],
  ['2027-01-01', new Date(2027, 0, 2).getTime(), true],
])('a credit until %s has expired at %i: %s', (expirationDate, now, isExpired) => {
  const item = toAvailableCreditItem(credit({ description: '$20 off' }, { expirationDate }), now);
  expect(item?.isExpired).toBe(isExpired);
});

test('credits that don’t tell their category are looked up by category, and aren’t unknown meanwhile', async () => {
  const instances = [
    credit({ description: '$20 off', category: undefined }, { id: 'blade' }),
    credit({ category: 99 as CreditCategory }, { id: 'long gone', expirationDate: '2020-01-15' }),
    credit({}, { id: 'hidden', redemptionDetail: '' }),
  ];
  const seen: boolean[] = [];
  const { result } = render(
    () => {
      const credits = useAvaliableCredits();
      seen.push(credits.hasUnknownCredit);
      return credits;
    },
    ({ params }) => {
      const { category = CreditCategory.Blade } = params as { category?: CreditCategory };
      return { instances: category === CreditCategory.Blade ? instances : [] };
    },
  );
  await waitFor(() => expect(result.current.allCredits).toMatchObject([{ id: 'blade', configKey: 'blade' }]));
  expect(seen).not.toContain(true);
});

test('the activity widget gets the first four entries', async () => {
  const entries = [...'abcde'].map((title) => ({ title, datetime: '2027-01-01' }));
  const { result } = render(useCreditsActivityFeed, { entries });
  await waitFor(() => expect(result.current.hasNoCredits).toBe(false));
  expect(result.current.creditsWidgetsActivityFeed.map(({ title }) => title)).toEqual([...'abcd']);
});

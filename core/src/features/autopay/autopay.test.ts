import { getZelkUser } from '@core/features/auth/actions';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { adaptAutopayConfigToLegacy, adaptAutopayListConfigToLegacy } from './adapters';
import { type AutopayWallet, isSavedAs, transformValuesToAutopayRequest } from './request-builders';
import { createAutopaymentByUser, disableAutopaymentById } from './requests';
import { getAutopayDisplaySettings, getAutopayPropSettings, selectCurrentAutopay } from './selectors';
import { loadAutopay } from './state';
import type { AutopayFormValues, CorvantaAutopayConfig, DayRange } from './types';

const CORVANTA_HOME = { uuid: 'unit', leaseId: 'lease', parameters: { CORVANTA_AUTOPAY_ENABLED: { value: true } } };

const record = (fields: Partial<CorvantaAutopayConfig> = {}): CorvantaAutopayConfig => ({
  id: 'autopay',
  zelkMemberId: 'me',
  autopayMethodType: 'ACH',
  paymentDayOfMonth: 1,
  payInFull: false,
  amount: null,
  percentageOfBalance: 60,
  bankAccountId: '1',
  thirdPartyCreditCardId: null,
  status: 'ACTIVE',
  autopayGroupStatus: 'ACTIVE',
  unitUuid: 'unit',
  useZelkCash: false,
  ...fields,
});

function open(home?: ResidentUnit) {
  const fetcher = { get: jest.fn(async (): Promise<unknown> => ({ data: home })), post: jest.fn(), delete: jest.fn() };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  if (home) store.dispatch(getCurrentUnitAndDetails.fulfilled(home, '1'));
  return { ...store, fetcher, current: () => selectCurrentAutopay(store.getState()) };
}

beforeEach(() => jest.useFakeTimers({ now: new Date('2027-04-02T02:00:00Z') }));
afterEach(() => jest.useRealTimers());

describe('adapting a Corvanta record', () => {
  test.each<[Partial<CorvantaAutopayConfig>, object]>([
    [{ autopayGroupStatus: 'PENDING' }, { status: 'PENDING' }],
    [{ autopayGroupStatus: null, status: 'INACTIVE' }, { status: 'INACTIVE' }],
    [{ percentageOfBalance: 100 }, { payInFull: true, amount: undefined }],
    [{ paymentDayOfMonth: 31 }, { nextProcessingDate: '2027-04-30' }],
    // It is still April 1 in New York.
    [{ paymentDayOfMonth: 2 }, { nextProcessingDate: '2027-04-02' }],
    [{ paymentDayOfMonth: 1 }, { nextProcessingDate: '2027-05-01' }],
    [{ paymentDayOfMonth: 31, lastPaymentDate: '2027-04-01' }, { nextProcessingDate: '2027-05-31' }],
    [{ paymentDayOfMonth: 2, lastPaymentDate: '2027-03-02' }, { nextProcessingDate: '2027-04-02' }],
  ])('%j', (fields, adapted) => {
    expect(adaptAutopayListConfigToLegacy(record(fields))).toMatchObject(adapted);
  });
});

describe('saving', () => {
  test('a changed Corvanta autopay keeps its method, and points are refused rather than dropped', async () => {
    const { dispatch, fetcher } = open(CORVANTA_HOME);
    fetcher.post.mockResolvedValue({ data: record() });
    const config = adaptAutopayConfigToLegacy(record());

    const withPoints = { ...config, payWithPointsStrategy: 'FIXED_AMOUNT', pointAmount: 1000 } as const;
    expect((await dispatch(createAutopaymentByUser(withPoints))).payload).toMatchObject({ humanReadableMessage: true });
    expect(fetcher.post).not.toHaveBeenCalled();

    await dispatch(createAutopaymentByUser(config)).unwrap();
    expect(fetcher.post.mock.calls[0][0].body).toMatchObject({ leaseId: 'lease', autopayMethodType: 'ACH' });
  });

  test('without a lease the payment service stores it, and an empty response is no success', async () => {
    const { dispatch, fetcher, current } = open({ ...CORVANTA_HOME, leaseId: undefined });
    fetcher.post.mockResolvedValue({ data: {} });
    await expect(dispatch(createAutopaymentByUser({ payInFull: true })).unwrap()).rejects.toBeDefined();
    expect(fetcher.post.mock.calls[0][0].url).toBe('/payment/autopay');
    expect(current()).toBeUndefined();
  });

  test.each<[Partial<AutopayFormValues>, boolean, object]>([
    [{ percentagePaymentAmount: 40 }, false, { paymentDayOfMonth: 1, payInFull: false, percentageOfBalance: 40 }],
    [{ percentagePaymentAmount: 40 }, true, { paymentDayOfMonth: 5, payInFull: false, percentageOfBalance: 40 }],
    [{ percentagePaymentAmount: 100 }, false, { paymentDayOfMonth: 5, payInFull: true }],
    [
      { paymentType: 'FIXED', percentagePaymentAmount: 40 },
      false,
      { paymentDayOfMonth: 5, payInFull: false, amount: 900 },
    ],
  ])('the request for %j, keeping the day: %s', (values, keepDay, terms) => {
    const common = {
      autopaymentMethod: 'BANK_ACCOUNT',
      zelkProtectOn: false,
      payWithPointsStrategy: 'DISABLED',
    } as const;
    const form: AutopayFormValues = {
      ...common,
      paymentType: 'PERCENTAGE',
      fixedPaymentAmount: 900,
      paymentDayOfMonth: 5,
      paymentMethodId: '7',
      bankAccountId: 'previous',
      thirdPartyCreditCardId: 'previous',
      zelkCashEnabled: false,
      pointAmount: 1000,
      ...values,
    };
    const wallet = { bankAccounts: [{ id: 7, achAccount: '1234' }], zelkCards: [], thirdPartyCards: [] };
    expect(transformValuesToAutopayRequest(form, keepDay, wallet as unknown as AutopayWallet)).toEqual({
      ...common,
      useZelkCash: false,
      bankAccountId: '7',
      ...terms,
    });
  });

  test('the previous autopay doesn’t pass for a change whose response was lost', () => {
    const stored = adaptAutopayListConfigToLegacy(record());
    const request = { ...stored, autopaymentMethod: 'BANK_ACCOUNT' } as const;
    const changes = [{}, { percentageOfBalance: 50 }, { bankAccountId: '2' }, { paymentDayOfMonth: 2 }];
    expect(changes.map((change) => isSavedAs(stored, { ...request, ...change }))).toEqual([true, false, false, false]);

    const withAmount = { ...request, percentageOfBalance: undefined, amount: 900 };
    expect(isSavedAs({ ...stored, percentageOfBalance: 0, amount: 900 }, withAmount)).toBe(true);

    const fromZelkCard = { ...stored, autopaymentMethod: 'CARDLESS_CARD', zelkCardId: '7' } as const;
    expect(['7', '8'].map((zelkCardId) => isSavedAs(fromZelkCard, { ...fromZelkCard, zelkCardId }))).toEqual([
      true,
      false,
    ]);
  });
});

describe('loading', () => {
  test('a home that can’t be read leaves the autopay unknown instead of asking the wrong service', async () => {
    const { dispatch, fetcher, current } = open();
    fetcher.get.mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ data: { status: 'INACTIVE' } });
    await dispatch(loadAutopay());
    expect(current()).toBeUndefined();
  });

  test.each([
    ['new', 'INACTIVE'],
    ['former', 'ACTIVE'],
  ])(
    'the autopay of a former home doesn’t pass for that of the new one: at the %s home it is %s',
    async (uuid, status) => {
      const { dispatch, fetcher, current } = open({ uuid });
      fetcher.get.mockResolvedValue({ data: { id: 'autopay', status: 'ACTIVE', unitUuid: 'former' } });
      await dispatch(loadAutopay());
      expect(current()?.status).toBe(status);
    },
  );

  test('the property’s days may come as text, and those that are none are left out', async () => {
    const dayRanges = [
      { startDayOfMonth: '3', endDayOfMonth: '5' },
      { startDayOfMonth: 'soon', endDayOfMonth: 9 },
    ] as unknown as DayRange[];
    const settingsFor = async (dueDate: unknown) => {
      const parameters = {
        AUTOPAY_REQUIRE_PAYMENT_ON_DUE_DATE: { value: true, dayRanges },
        AUTOPAY_PAYMENT_DUE_DATE: { value: dueDate },
        AUTOPAY_PAYMENT_DUE_DATE_LIST: { value: 'first, 15,32' },
      };
      const { dispatch, fetcher, getState } = open({ uuid: 'unit', parameters });
      fetcher.get.mockResolvedValue({ data: { status: 'INACTIVE' } });
      await dispatch(loadAutopay());
      return { ...getAutopayPropSettings(getState()), ...getAutopayDisplaySettings(getState()) };
    };
    expect(await settingsFor('5')).toMatchObject({
      autopayRequiredDueDate: 5,
      autopayDayRanges: [{ startDayOfMonth: 3, endDayOfMonth: 5 }],
      paymentDayOfMonthFormatted: '5th of each month',
    });
    expect(await settingsFor('last')).toMatchObject({
      autopayRequiredDueDate: undefined,
      paymentDayOfMonthFormatted: '15th of each month',
    });
  });

  test.each([
    ['off', [], 'INACTIVE', undefined],
    ['on when it was set up anew', [record({ id: 'new', percentageOfBalance: 40 })], 'ACTIVE', 40],
  ])('beside a roommate’s, an autopay that the member turned off is %s', async (_, later, status, share) => {
    const { dispatch, fetcher, current } = open(CORVANTA_HOME);
    dispatch(getZelkUser({ zelkMemberId: 'me' }));
    const list = [record({ id: 'other', zelkMemberId: 'roommate' }), record({ status: 'INACTIVE' }), ...later];
    fetcher.get.mockResolvedValue({ data: list });
    await dispatch(loadAutopay());
    expect(current()).toMatchObject({ status });
    expect(current()?.percentageOfBalance).toBe(share);
  });

  test('a read that began before the turn-off doesn’t bring the autopay back', async () => {
    const { dispatch, fetcher, current } = open({ uuid: 'unit' });
    const on = { data: { id: 'autopay', status: 'ACTIVE' } };
    const late = Promise.withResolvers();
    fetcher.get.mockResolvedValueOnce(on).mockReturnValueOnce(late.promise);
    fetcher.delete.mockResolvedValue({ data: undefined });
    await dispatch(loadAutopay());
    const reload = dispatch(loadAutopay());
    await jest.advanceTimersByTimeAsync(0);
    await dispatch(disableAutopaymentById('autopay'));
    late.resolve(on);
    await reload;
    expect(current()?.status).toBe('INACTIVE');
  });
});

import { TextDecoder } from 'node:util';
import { setPaymentAmount } from '@core/features/payment-checkout/actions';
import { setPaymentOption } from '@core/features/payment-checkout/choices';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { asDollars, asPoints } from '@core/services/format/money';
import { paymentRulesOf } from './property-rules';
import { buildRentPaymentRequest } from './rent-payment-request';
import { tenantLedgerGet } from './requests';
import { selectLedger, selectOneTimePaymentForm } from './selectors';
import {
  connectionInfoReceived,
  resetPayRentState,
  setPayWithPoints,
  setPayWithPointsAmount,
  setSelectZelkCard,
} from './state';
import type { RentPaymentArguments, TenantLedger } from './types';

Object.assign(globalThis, { TextDecoder });

const open = () => createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
const ledger = (payload: TenantLedger) => tenantLedgerGet.fulfilled(payload, '1', undefined);

test('the ledger summary follows the balance and what the property allows', () => {
  const { dispatch, getState } = open();
  dispatch(ledger({ total: 2140, acceptablePaymentMethods: ['ACH'], lastRetrievedAt: '2026-12-26T09:05:00' }));
  expect(selectLedger(getState())).toMatchObject({
    balanceDueCurrency: '$2,140.00',
    maximumAmount: 10_000_000,
    minimumAmount: 1,
    lastStatementBalanceDate: 'As of Dec 26, 9:05 AM',
  });
  expect(selectLedger(getState())).toBe(selectLedger(getState()));

  dispatch(getCurrentUnitAndDetails.fulfilled({ overPaymentAllowed: false, underPaymentAllowed: false }, '1'));
  expect(selectLedger(getState())).toMatchObject({ maximumAmount: 2140, minimumAmount: 2140 });
  dispatch(ledger({}));
  expect(getState().payRent).toMatchObject({ balanceDue: 0, acceptablePaymentMethods: ['ACH'] });

  const fails = (error: ZelkErrorDetails) => {
    dispatch(tenantLedgerGet.rejected(null, '1', undefined, error));
    return selectLedger(getState());
  };
  for (const message of ['Network Error', 'NullPointerException']) {
    expect(fails({ code: 'ERR', message })).toMatchObject({
      lastStatementBalanceDate: 'Refresh',
      errorMessage: 'Please check back shortly to submit your rent payment',
    });
  }
  const forMembers = { code: 'CLOSED', message: 'Your property is closing its books.', humanReadableMessage: true };
  expect(fails(forMembers).errorMessage).toBe(forMembers.message);
});

test('a ledger that was read before a payment does not bring the old balance back', () => {
  const { dispatch, getState } = open();
  dispatch(tenantLedgerGet.pending('before', undefined));
  dispatch(tenantLedgerGet.pending('after', undefined));
  dispatch(tenantLedgerGet.fulfilled({ total: 0 }, 'after', undefined));
  dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, 'before', undefined));
  expect(selectLedger(getState())).toMatchObject({ balanceDue: 0, isLoading: false });
});

test('the former home’s balance does not reach the new one', () => {
  const { dispatch, getState } = open();
  dispatch(tenantLedgerGet.pending('former', undefined));
  dispatch(resetPayRentState());
  dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, 'former', undefined));
  expect(getState().payRent).toMatchObject({ balanceDue: 0, isLedgerKnown: false });
});

test('a payment over time takes no points and pays the whole balance', () => {
  const { dispatch, getState } = open();
  dispatch(ledger({ total: 900 }));
  dispatch(setPaymentAmount(asDollars(500)));
  dispatch(setPayWithPoints(true));
  dispatch(setPayWithPointsAmount(asPoints(1000)));
  dispatch(setPaymentOption('full'));
  expect(selectOneTimePaymentForm(getState())).toMatchObject({ amount: 500, payWithPoints: true });
  dispatch(setPaymentOption('flex'));
  expect(selectOneTimePaymentForm(getState())).toMatchObject({
    amount: 900,
    payWithPoints: false,
    payWithPointsAmount: 0,
  });
  dispatch(setSelectZelkCard({ zelkCardId: 4 }));
  expect(selectOneTimePaymentForm(getState())).toMatchObject({
    paymentMethodType: 'ZELK_MASTERCARD',
    accountId: undefined,
  });
});

test.each<[string, Partial<RentPaymentArguments>, object]>([
  [
    'a bank account',
    { paymentMethodType: 'BANK_ACCOUNT', accountId: 3, isDirectAch: true, creditCardId: 9 },
    { accountId: 3, isDirectAch: true },
  ],
  [
    'another issuer’s card',
    { paymentMethodType: 'THIRD_PARTY_CARD', creditCardId: 9, accountId: 3 },
    { creditCardId: 9 },
  ],
  [
    'the current card',
    { paymentMethodType: 'ZELK_MASTERCARD_V2', creditCardId: 9, accountId: 3, zelkCashEnabled: true },
    { creditCardId: 9, creditCardIssuer: 'CARDLESS', accountId: 3, useZelkCash: true },
  ],
  ['Venmo', { paymentMethodType: 'VENMO', venmoFundingSource: 'VENMO_ACH' }, { venmoFundingSource: 'VENMO_ACH' }],
  [
    'the older card',
    { paymentMethodType: 'ZELK_MASTERCARD', creditCardId: 9, issuer: 'cardless' },
    { creditCardId: 9, creditCardIssuer: 'CARDLESS' },
  ],
])('a rent payment by %s', (_, method, fields) => {
  expect(buildRentPaymentRequest({ amount: 10.006, requestId: 'r', ...method })).toEqual({
    amount: 10.01,
    requestId: 'r',
    ...fields,
  });
});

test('a property blocks payments with its own words first', () => {
  const unit = { propertyStatus: 'ONBOARDING', parameters: { ONBOARDING_PAYMENT_BLOCKED_MESSAGE: { value: 'Soon' } } };
  expect(paymentRulesOf(unit)).toMatchObject({ paymentBlockedMessage: 'Soon', unitInMaintenanceMode: true });
  expect(paymentRulesOf({ ...unit, residentPaymentBlockedMessage: 'Closed' }).paymentBlockedMessage).toBe('Closed');
  expect(paymentRulesOf({ propertyStatus: 'OFFBOARDING' })).toMatchObject({
    paymentBlockedMessage: undefined,
    unitInMaintenanceMode: true,
    overPaymentAllowed: true,
  });
});

test('the portal asks for each code once', () => {
  const { dispatch, getState } = open();
  const asks = (updateTime: string) => ({
    portalUrl: 'https://portal.test',
    jobInfo: { currentJob: 'EnsureConnection', jobId: 'j', mfaRequired: true, mfaMessage: 'Code?', updateTime },
  });
  const isAsked = () => getState().payRent.billPayState.isMFARequired;
  dispatch(connectionInfoReceived(asks('1')));
  expect(isAsked()).toBe(true);
  dispatch(connectionInfoReceived({ portalUrl: 'https://portal.test' }));
  expect(isAsked()).toBe(false);
  dispatch(connectionInfoReceived(asks('2')));
  expect(isAsked()).toBe(true);
  dispatch(connectionInfoReceived({}));
  expect(getState().payRent.billPayState).toMatchObject({
    isConnectionStatusAvailable: false,
    ensureConnectionJobId: '',
  });
});

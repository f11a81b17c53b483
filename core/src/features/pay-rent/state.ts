/*
 * Keeps the state of rent payment: the ledger, the property's rules, the older payment form in
 * dollars and the bill pay connection. The slice's own reducers edit the form and the connection,
 * while the extra reducers take in ledger loads, the checkout actions shared with the other form,
 * and the current unit. Form changes are merged into what is there, so choosing a method first
 * clears the fields of the former one. Ledger answers count only if they belong to the newest
 * load.
 */
import {
  amountChanged,
  broughtBack,
  reset as checkoutLeft,
  methodChanged,
  pointsApplied,
  providerChanged,
} from '@core/features/payment-checkout/actions';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { type Dollars, type Points, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import {
  type ConnectionInfo,
  followConnection,
  initialBillPayState,
  type SeenCodeRequest,
} from './bill-pay-connection';
import { FULL_PAYMENT_OPTION } from './constants';
import { deriveRentPaymentMethodArgs } from './method-args';
import { type PropertyPaymentRules, paymentRulesOf } from './property-rules';
import { tenantLedgerGet } from './requests';
import type { BillPayState, LedgerCharge, OneTimePaymentForm, PendingPayment, TenantLedger } from './types';

type Id = number | string;

/**
 * The property's rules lie flat beside the ledger fields, so that the result of `paymentRulesOf`
 * can be assigned straight onto the state.
 */
export interface PayRentState extends PropertyPaymentRules {
  balanceDue: number;
  charges: LedgerCharge[];
  creditsTotal: number;
  dirty?: boolean;
  lastRetrievedAt?: string;
  minimumAmount: number;
  pendingPayments: PendingPayment[];
  pendingPaymentsTotal: number;
  standingState?: string;
  acceptablePaymentMethods: AcceptedPaymentMethod[];
  /** Before the first answer the amounts are zeros that say nothing. */
  isLedgerKnown: boolean;
  loadingLedger: boolean;
  loadingLedgerError: boolean;
  loadingLedgerErrorMessage: string;
  ledgerError?: ZelkErrorDetails;
  /** Only the newest load counts: an older one may not know of a payment made since. */
  ledgerRequestId?: string;
  oneTimePaymentForm: OneTimePaymentForm;
  billPayState: BillPayState;
  billPayPreviousMFA: SeenCodeRequest;
}

const emptyForm: OneTimePaymentForm = {
  paymentOption: FULL_PAYMENT_OPTION,
  amount: ZERO_DOLLARS,
  originalAmount: ZERO_DOLLARS,
  payWithPoints: false,
  payWithPointsAmount: ZERO_POINTS,
  payWithPointsCashValue: ZERO_DOLLARS,
  isDirectAch: false,
  zelkProtectEnabled: false,
  selectedUpsell: false,
};

/**
 * Until a unit has been loaded, nothing is blocked, and paying more or less than the balance is
 * allowed.
 */
const initialState: PayRentState = {
  balanceDue: 0,
  charges: [],
  creditsTotal: 0,
  minimumAmount: 0,
  pendingPayments: [],
  pendingPaymentsTotal: 0,
  acceptablePaymentMethods: [],
  isLedgerKnown: false,
  loadingLedger: false,
  loadingLedgerError: false,
  loadingLedgerErrorMessage: '',
  unitInMaintenanceMode: false,
  overPaymentAllowed: true,
  underPaymentAllowed: true,
  overPaymentPercentageLimit: 0,
  oneTimePaymentForm: emptyForm,
  billPayState: initialBillPayState,
  billPayPreviousMFA: { message: '', updateTime: '' },
};

/**
 * The explicit undefined values matter: `Object.assign` overwrites only the keys it is given, so a
 * key left out here would keep the former method's id in the form. `uuid` is not among them and
 * stays unless the caller sets it.
 */
const noMethod = {
  paymentMethodId: undefined,
  paymentMethodType: undefined,
  accountId: undefined,
  creditCardId: undefined,
  creditCardNumber: undefined,
};

/**
 * `void` lets the one-line reducers return undefined. Immer doesn't accept a reducer that changes
 * its draft and also returns another value, and `Object.assign` returns the form.
 */
const setForm = (state: PayRentState, fields: Partial<OneTimePaymentForm>) =>
  void Object.assign(state.oneTimePaymentForm, fields);

/**
 * The three are cleared together, so that the switch, the points and their cash value can't
 * disagree.
 */
const withoutPoints = {
  payWithPoints: false,
  payWithPointsAmount: ZERO_POINTS,
  payWithPointsCashValue: ZERO_DOLLARS,
};

/**
 * If load A starts and then load B, the stored id is B's, and A's answer or failure is dropped
 * even when it arrives last. While no id is stored, an answer is taken as it comes.
 */
const isOvertaken = ({ ledgerRequestId }: PayRentState, { requestId }: { requestId: string }) =>
  ledgerRequestId !== undefined && ledgerRequestId !== requestId;

/**
 * Copies the charges, so the state doesn't share its array with the answer. Of the error fields
 * only the flag is cleared, which makes `loadingLedgerError` the one to ask, not the message.
 */
function takeLedger(state: PayRentState, { total, charges }: Pick<TenantLedger, 'total' | 'charges'>) {
  state.balanceDue = total ?? 0;
  state.charges = [...(charges ?? [])];
  state.isLedgerKnown = true;
  state.loadingLedger = false;
  state.loadingLedgerError = false;
}

const payRentSlice = createSlice({
  name: 'payRent',
  initialState,
  reducers: {
    // Points go only with full payment: any other option clears them, while going back to full
    // leaves the points fields as they are.
    paymentOptionChanged: (state, { payload }: PayloadAction<string>) =>
      setForm(state, { paymentOption: payload, ...(payload === FULL_PAYMENT_OPTION ? {} : withoutPoints) }),
    // `initWithZelkCard` wins over the other fields. With neither that flag nor a
    // `paymentMethodId`, the current method stays, and only the amount and the switches at the end
    // can change.
    setInitPaymentForm(
      state,
      {
        payload,
      }: PayloadAction<{
        initWithZelkCard?: boolean;
        paymentMethodId?: Id;
        /**
         * Decides what kind of method the id stands for: id 7 with a number becomes `creditCardId`
         * 7, and without one it becomes `accountId` 7.
         */
        creditCardNumber?: string;
        paymentAmount?: Dollars;
      }>,
    ) {
      const { initWithZelkCard, paymentMethodId, creditCardNumber, paymentAmount } = payload;
      if (initWithZelkCard) {
        setForm(state, { ...noMethod, paymentMethodId, paymentMethodType: 'ZELK_MASTERCARD' });
      } else if (paymentMethodId) {
        const card = {
          creditCardId: paymentMethodId,
          creditCardNumber,
          paymentMethodType: 'THIRD_PARTY_CARD' as const,
        };
        const bank = { accountId: paymentMethodId, paymentMethodType: 'BANK_ACCOUNT' as const };
        setForm(state, {
          ...noMethod,
          zelkProtectEnabled: false,
          paymentMethodId,
          ...(creditCardNumber ? card : bank),
        });
      }
      // A missing or zero amount keeps the one already in the form.
      if (paymentAmount) setForm(state, { amount: paymentAmount });
      setForm(state, { selectedUpsell: false, isDirectAch: false, payWithPoints: false });
    },
    // The names shift on the way in: `bankAccountId` fills both `accountId` and `paymentMethodId`
    // of the form, while the payload's `accountId` is stored as `uuid`.
    setBankAccount(
      state,
      { payload }: PayloadAction<{ bankAccountId: Id; paymentAmount?: Dollars; accountId?: string }>,
    ) {
      const { bankAccountId, paymentAmount, accountId } = payload;
      setForm(state, {
        ...noMethod,
        isDirectAch: true,
        zelkProtectEnabled: false,
        selectedUpsell: false,
        uuid: accountId,
        accountId: bankAccountId,
        paymentMethodId: bankAccountId,
        paymentMethodType: 'BANK_ACCOUNT',
        ...(paymentAmount ? { amount: paymentAmount } : {}),
      });
    },
    // The payload is spread after `noMethod`, or clearing would wipe the card's own id and number.
    // A payload without a `uuid` key leaves the former `uuid` in place.
    setCreditCard(state, { payload }: PayloadAction<{ creditCardId: Id; creditCardNumber?: string; uuid?: string }>) {
      setForm(state, {
        ...noMethod,
        isDirectAch: false,
        zelkProtectEnabled: false,
        selectedUpsell: false,
        ...payload,
        paymentMethodId: payload.creditCardId,
        paymentMethodType: 'THIRD_PARTY_CARD',
      });
    },
    setSelectZelkCard(state, { payload }: PayloadAction<{ zelkCardId: Id }>) {
      // Read before `noMethod` clears it: the linked bank account survives the change of card only
      // while `zelkProtectEnabled` is on.
      const { zelkProtectEnabled, accountId } = state.oneTimePaymentForm;
      setForm(state, {
        ...noMethod,
        accountId: zelkProtectEnabled ? accountId : undefined,
        paymentMethodId: payload.zelkCardId,
        paymentMethodType: 'ZELK_MASTERCARD',
        selectedUpsell: false,
        isDirectAch: false,
      });
    },
    // `setPaymentMethod` dispatches this after `methodChanged`, and the order matters, because
    // `methodChanged` clears the method fields, including the `accountId` set here. Without a
    // default bank account, `accountId` is undefined.
    setSelectZelkCardV2(state, { payload }: PayloadAction<{ zelkCardId: Id; accountId?: Id }>) {
      setForm(state, {
        ...noMethod,
        zelkProtectEnabled: false,
        paymentMethodId: payload.zelkCardId,
        creditCardId: payload.zelkCardId,
        accountId: payload.accountId,
        paymentMethodType: 'ZELK_MASTERCARD_V2',
        selectedUpsell: false,
        isDirectAch: false,
      });
    },
    // The amount, the points and the payment option stay.
    resetPaymentMethod: (state) => setForm(state, { ...noMethod, isDirectAch: false, zelkProtectEnabled: false }),
    setOriginalPaymentAmount: (state, { payload }: PayloadAction<Dollars>) =>
      setForm(state, { originalAmount: payload }),
    // Flips the switch alone; `pointsApplied` sets the switch, the points and their value in one
    // step.
    setPayWithPoints: (state, { payload }: PayloadAction<boolean>) => setForm(state, { payWithPoints: payload }),
    setPayWithPointsAmount: (state, { payload }: PayloadAction<Points>) =>
      setForm(state, { payWithPointsAmount: payload }),
    setPayWithPointsCashValue: (state, { payload }: PayloadAction<Dollars>) =>
      setForm(state, { payWithPointsCashValue: payload }),
    // Replaces the form instead of merging, so that optional fields missing from `emptyForm`, such
    // as the method's ids, go as well.
    resetPaymentForm(state) {
      state.oneTimePaymentForm = emptyForm;
    },
    resetPaymentOptionSelection: (state) => setForm(state, { paymentOption: FULL_PAYMENT_OPTION }),
    /** No load counts that began before: it is about the former home. */
    resetPayRentState: () => ({ ...initialState, ledgerRequestId: '' }),
    setBillPayPortalUrl(state, { payload }: PayloadAction<BillPayState['createConnectionState']>) {
      state.billPayState.createConnectionState = payload;
    },
    setBillPayIsCreatingConnection(state, { payload }: PayloadAction<boolean>) {
      state.billPayState.isCreatingConnection = payload;
    },
    connectionInfoReceived: {
      // The clock is read here because a reducer has to be pure. A caller can pass `now` to fix
      // the time.
      prepare: (info: ConnectionInfo, now: number = Date.now()) => ({ payload: { info, now } }),
      reducer(state, { payload }: PayloadAction<{ info: ConnectionInfo; now: number }>) {
        // Both results are stored, since the next call takes them as its input.
        const next = followConnection(state.billPayState, state.billPayPreviousMFA, payload.info, payload.now);
        state.billPayState = next.state;
        state.billPayPreviousMFA = next.seen;
      },
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(tenantLedgerGet.pending, (state, { meta }) => {
        // The old amounts and any earlier error stay until this load settles. Storing the id here
        // is what makes loads already under way count as overtaken.
        state.loadingLedger = true;
        state.ledgerRequestId = meta.requestId;
      })
      .addCase(tenantLedgerGet.fulfilled, (state, { payload, meta }) => {
        // Leaves before anything changes, so an old answer can't switch off the loading flag of a
        // newer load.
        if (isOvertaken(state, meta)) return;
        // An absent answer is treated as an empty ledger: balance 0 and no charges, yet marked as
        // known.
        const ledger = payload ?? {};
        takeLedger(state, ledger);
        state.creditsTotal = ledger.creditsTotal ?? 0;
        state.dirty = ledger.dirty;
        state.lastRetrievedAt = ledger.lastRetrievedAt;
        state.standingState = ledger.standingState;
        state.minimumAmount = ledger.minimumAmount ?? 0;
        state.pendingPayments = [...(ledger.pendingPayments ?? [])];
        state.pendingPaymentsTotal = ledger.pendingPaymentsTotal ?? 0;
        // A missing list keeps the earlier one, whereas other missing fields fall back to 0, an
        // empty list or undefined.
        if (ledger.acceptablePaymentMethods) state.acceptablePaymentMethods = [...ledger.acceptablePaymentMethods];
      })
      .addCase(tenantLedgerGet.rejected, (state, { payload, meta }) => {
        if (isOvertaken(state, meta)) return;
        // The amounts and `isLedgerKnown` are left alone, so after a failed refresh the last known
        // balance is still there to read.
        state.loadingLedger = false;
        state.loadingLedgerError = true;
        // Nobody reads a service's own words for its faults.
        state.loadingLedgerErrorMessage = getErrorMessage(payload);
        state.ledgerError = payload;
      })
      .addCase(amountChanged, (state, { payload: { dollars } }) => {
        // Points worth more than the new amount would be refused, or paid for nothing.
        const isTooMuch = state.oneTimePaymentForm.payWithPointsCashValue > dollars;
        // With points worth 30 dollars, an amount of 25 clears them, while an amount of exactly 30
        // keeps them.
        setForm(state, { amount: dollars, ...(isTooMuch ? withoutPoints : {}) });
      })
      .addCase(checkoutLeft, (state) => setForm(state, { amount: ZERO_DOLLARS, ...withoutPoints }))
      .addCase(broughtBack, (state, { payload }) => {
        // The saved form replaces the current one whole, so nothing of the payment made in between
        // remains.
        state.oneTimePaymentForm = payload.form;
      })
      .addCase(pointsApplied, (state, { payload: { points, cashValue } }) =>
        setForm(state, {
          payWithPoints: points > 0,
          payWithPointsAmount: points,
          payWithPointsCashValue: points > 0 ? cashValue : ZERO_DOLLARS,
        }),
      )
      .addCase(providerChanged, (state, { payload }) =>
        setForm(state, { paymentOption: payload ?? FULL_PAYMENT_OPTION }),
      )
      .addCase(methodChanged, (state, { payload }) => {
        // Clearing comes before the early return, so that choosing no method also empties the
        // fields. In that case the payment option stays; a real method sets it back to full below.
        setForm(state, { ...noMethod, isDirectAch: false, zelkProtectEnabled: false, selectedUpsell: false });
        if (!payload) return;
        // This can be undefined, hence the `?.` below. Spreading undefined adds nothing, so the
        // form then gets only the id, the `uuid` and the option.
        const method = deriveRentPaymentMethodArgs(payload);
        const isDirectAch = method?.paymentMethodType === 'BANK_ACCOUNT';
        // A bank account has an `accountId` in place of a `uuid`.
        const accountId = 'accountId' in payload && payload.accountId ? String(payload.accountId) : undefined;
        // A `uuid` wins if there is one. An account with `accountId` 42 and no `uuid` is stored as
        // '42'.
        const uuid = payload.uuid ?? accountId;
        setForm(state, {
          ...method,
          paymentOption: FULL_PAYMENT_OPTION,
          isDirectAch,
          paymentMethodId: payload.id,
          uuid,
        });
      })
      .addCase(getCurrentUnitAndDetails.fulfilled, (state, { payload }) => {
        // A `paymentBlockedMessage` of undefined is assigned too, which clears the message of a
        // home that was blocked before.
        Object.assign(state, paymentRulesOf(payload));
      }),
});

export const {
  paymentOptionChanged,
  setInitPaymentForm,
  setBankAccount,
  setCreditCard,
  setSelectZelkCard,
  setSelectZelkCardV2,
  resetPaymentMethod,
  setOriginalPaymentAmount,
  setPayWithPoints,
  setPayWithPointsAmount,
  setPayWithPointsCashValue,
  resetPaymentForm,
  resetPaymentOptionSelection,
  resetPayRentState,
  setBillPayPortalUrl,
  setBillPayIsCreatingConnection,
  connectionInfoReceived,
} = payRentSlice.actions;
export const payRentReducer = payRentSlice.reducer;

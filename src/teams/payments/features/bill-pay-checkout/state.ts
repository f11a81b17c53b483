import { reset } from '@core/features/payment-checkout/actions';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import type { WalletAccount } from '@core/features/wallet/types';
import type { Cents } from '@core/services/format/money';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

export type ReceiptScreen =
  'AiPaymentSuccess' | 'CheckPaymentSuccess' | 'VenmoPaymentSuccess' | 'MortgagePaymentSuccess';

/** A payment that the service accepted. Receipts read it from here, so that a link can't show one. */
export interface BillPayReceipt {
  screen: ReceiptScreen;
  amountCents: Cents;
  shippingCents?: Cents;
  /** What the method paid. */
  chargedCents: Cents;
  recipient: string;
  paymentMethod: WalletAccount;
  earnsPoints?: boolean;
}

const initialState: { receipt?: BillPayReceipt } = {};

const slice = createSlice({
  name: 'billPayReceipt',
  initialState,
  reducers: {
    billPaid: (_, { payload }: PayloadAction<BillPayReceipt>) => ({ receipt: payload }),
  },
  extraReducers: (builder) => builder.addCase(reset, () => initialState),
});

export const { billPaid } = slice.actions;

const selectState = registerSlice(slice, 'member');
export const selectBillPayReceipt = (state: RootState) => selectState(state).receipt;

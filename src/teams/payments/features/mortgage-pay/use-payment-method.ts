import { checkoutApi } from '@core/features/checkout/requests';
import {
  mortgageFormBroughtBack,
  selectMortgagePaymentForm,
  setMortgagePaymentForm,
} from '@core/features/mortgage/state';
import { setBankAccount, setCreditCard } from '@core/features/pay-rent/state';
import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { useAppDispatch } from '@core/features/store/hooks';
import { useOwnForm } from '@core/features/store/use-own-form';
import {
  checkIsBankAccount,
  checkIsWalletCreditCard,
  checkIsZelkCardV2,
  getPaymentMethodType,
} from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { convertCentsToDollar, toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useDebounce } from '@core/services/utilities/use-debounce';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { findByAccountId } from '../payment-method/payment-account-id';

export function selectMortgageMethod(account: WalletAccount) {
  const id = String(account.id);
  const isBank: boolean = checkIsBankAccount(account);
  return setMortgagePaymentForm({
    paymentMethodId: id,
    paymentMethodType: getPaymentMethodType(account),
    accountId: isBank ? id : undefined,
    creditCardId: isBank ? undefined : id,
  });
}

/** Their default bank account has no fee. */
function pickFirst(accounts: WalletAccount[]): WalletAccount | undefined {
  const banks = accounts.filter(checkIsBankAccount);
  return banks.find(({ defaultAccount }) => defaultAccount) ?? banks[0] ?? accounts[0];
}

/**
 * The method in the form record or, until the member picks one, the one that the form first showed. No other takes the
 * place of one that is gone, or that is no longer the default. Call it once for each form: a link can open autopay's over
 * a payment's.
 */
export function useSelectedMethod(): WalletAccount | undefined {
  const { paymentMethodId, paymentMethodType } = useOwnForm(selectMortgagePaymentForm, mortgageFormBroughtBack);
  const { validPaymentAccounts: accounts } = useWallet('mortgage');
  const [first, setFirst] = useState<WalletAccount>();
  if (!first && accounts.length > 0) setFirst(pickFirst(accounts));
  const wantedId = paymentMethodId ?? String(first?.id);
  const wantedType = paymentMethodId ? paymentMethodType : first && getPaymentMethodType(first);
  return accounts.find((account) => String(account.id) === wantedId && getPaymentMethodType(account) === wantedType);
}

interface PreSelection {
  paymentAccountId?: string;
  allPaymentMethods: WalletAccount[];
  isEditMode: boolean;
}

/**
 * Puts the method of a payment under edit back into the form, once for each account id. It stays with that payment: the
 * next one starts with what the member themselves chose last.
 */
export function usePreSelectPaymentMethod({ paymentAccountId, allPaymentMethods, isEditMode }: PreSelection) {
  const dispatch = useAppDispatch();
  const applied = useRef<string>(undefined);
  const form = useSelector(selectMortgagePaymentForm);
  const [{ paymentMethodId, paymentMethodType, accountId, creditCardId }] = useState(form);
  const takeBack = useEffectEvent(() => {
    const preselected = findByAccountId(allPaymentMethods, applied.current);
    if (!preselected || form.paymentMethodId !== String(preselected.id)) return;
    dispatch(setMortgagePaymentForm({ paymentMethodId, paymentMethodType, accountId, creditCardId }));
  });
  useEffect(() => () => takeBack(), []);
  useLayoutEffect(() => {
    const account = findByAccountId(allPaymentMethods, paymentAccountId);
    if (!isEditMode || !account || applied.current === paymentAccountId) return;
    applied.current = paymentAccountId;
    dispatch(selectMortgageMethod(account));
    dispatch(
      checkIsWalletCreditCard(account)
        ? setCreditCard({ creditCardId: account.id, creditCardNumber: account.cardNumberLastFour, uuid: account.uuid })
        : setBankAccount({ bankAccountId: account.id }),
    );
  }, [dispatch, paymentAccountId, allPaymentMethods, isEditMode]);
}

/** With the Zelk Card, the member first confirms that they know its limit can change. */
export function useNoPresetLimitFlow({
  paymentMethod,
  onSubmit,
}: {
  paymentMethod?: WalletAccount;
  onSubmit: () => Promise<void>;
}) {
  const sheetRef = useRef<SheetHandle>(null);
  const shouldRenderSheet: boolean = checkIsZelkCardV2(paymentMethod);
  return {
    sheetRef,
    shouldRenderSheet,
    handleSubmit: async () => (shouldRenderSheet ? sheetRef.current?.open() : onSubmit()),
    async handleProceedFromSheet() {
      sheetRef.current?.close();
      await onSubmit();
    },
  };
}

export type ZelkCashChoice = ReturnType<typeof useZelkCashChoice>;

interface ZelkCashQuestion {
  method: WalletAccount | undefined;
  /** In dollars. */
  amount: number;
  /** The payment is made today, within what is left of this month's limit. */
  isToday?: boolean;
  isInitiallyOn?: boolean;
}

/** Offered with the Zelk Card, while the member has some to use. */
export function useZelkCashChoice({ method, amount, isToday = false, isInitiallyOn = false }: ZelkCashQuestion) {
  const dispatch = useAppDispatch();
  const [isOn, setOn] = useState(isInitiallyOn);
  const creditCardId = checkIsZelkCardV2(method) ? method.id : undefined;
  const most = mostZelkCash(toCents(amount));
  const useCase = ZelkCashUseCase.MORTGAGE;
  const asked = useDebounce(most);
  const cash = useZelkCash({ useCase, amount: asked, creditCardId });
  const { eligibleCash, balance, isFetching, isError } = cash;
  /** Of the last amount that was answered for: the offer stays while the next one is typed and asked about. */
  const [known, setKnown] = useState({ eligibleCash, balance });
  const isNew = known.eligibleCash !== eligibleCash || known.balance !== balance;
  if (isNew && !isFetching && !isError) setKnown({ eligibleCash, balance });
  const isThere = (isToday ? known.eligibleCash : known.balance) > 0;
  const isOffered = creditCardId !== undefined && (isThere || isInitiallyOn);
  const usableOf = (eligibleCents: number) => convertCentsToDollar(Math.min(eligibleCents, most));
  const usable = usableOf(known.eligibleCash);
  return {
    isOffered,
    /** Set while nobody can say whether there is any. */
    notLoaded: cash.isError && !isOffered ? cash : undefined,
    /** The Zelk Card earns points here only with Zelk Cash, so nobody pays before they could choose it. */
    isLoading: cash.isLoading,
    isOn,
    setOn,
    usable,
    /** How much of it this amount can take is still being asked. */
    isPending: isOffered && isOn && (asked !== most || isFetching),
    useZelkCash: isOffered ? isOn : undefined,
    /** Some may have been spent since the review; the card would pay that much more. */
    async recheck(): Promise<string | undefined> {
      if (!isOffered || !isOn) return undefined;
      const question = { useCase, amountCents: most, creditCardId };
      const read = checkoutApi.endpoints.getZelkCash.initiate(question, { forceRefetch: true, subscribe: false });
      const now = usableOf((await dispatch(read).unwrap()).eligibleToUseAmountCents ?? 0);
      if (now === usable) return undefined;
      return `Your Zelk Cash for this payment changed from ${toCurrencyString(usable)} to ${toCurrencyString(now)}.`;
    },
  };
}

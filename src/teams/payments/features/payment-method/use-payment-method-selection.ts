import {
  getIsDefaultMethod,
  trackBnplPaymentMethodSelected,
  trackPaymentMethodSelected,
} from '@app/shared/wallet/payment-events';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { selectFeatureFlags } from '@core/features/flags/state';
import { selectAcceptablePaymentMethods, selectBalanceLeft } from '@core/features/pay-rent/selectors';
import { walletFeeScheduleSelector } from '@core/features/payment/state';
import { isPaidBy } from '@core/features/payment-checkout/choices';
import type { PaymentItem } from '@core/features/payment-checkout/payment-items';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { RootState } from '@core/features/store/slices';
import { useGetLastPaymentMethodUsed } from '@core/features/wallet/last-used-method';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod, checkIsVenmoUnlinkedPlaceholder } from '@core/features/wallet/venmo';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { selectIsFlexEligibilityLoading, useEligibleBnplItems } from '../pay-over-time/eligibility';
import { useVenmoMethod } from '../venmo/use-venmo-method';
import { automaticChoice } from './automatic-choice';
import {
  findDisabledIds,
  getBnplPaymentItemKey,
  getPaymentItemDisabledState,
  getPaymentItemKey,
  isRemembered,
  keyOfAccount,
  orderAccounts,
  promotePaymentItem,
  toSelection,
  VENMO_PAYMENT_ITEM_KEY,
} from './payment-items';
import { useGetLastBnplProviderUsed } from './use-last-bnpl-provider';
import { usePersistedPaymentSelection } from './use-persisted-selection';

/** Items on the screen itself; the others stand in the sheet of further methods. */
export const INLINE_COUNT = 5;

const selectIsAuPaymentsEnabled = (state: RootState) => selectFeatureFlags(state).cardAuthUserRentPayments === true;

const itemOf = (method: WalletAccount): PaymentItem =>
  checkIsVenmoPaymentMethod(method) ? { kind: 'venmo' } : { kind: 'wallet', account: method };

const keyOfMethod = (method?: WalletAccount) => method && getPaymentItemKey(itemOf(method));

/** The ways to pay, which one is chosen, and how to choose another. The choice itself stands in the payment form. */
export function usePaymentMethodSelection() {
  const { navigateTo } = useZelkNavigation();
  const { validPaymentAccounts, disabledPaymentAccounts, loadingWallet, walletError, refetchZelkWallet } =
    useWallet('rent');
  const form = usePaymentForm();
  const isAuEnabled = useSelector(selectIsAuPaymentsEnabled);
  const accepted = useSelector(selectAcceptablePaymentMethods);
  const walletFeeSchedule = useSelector(walletFeeScheduleSelector);
  const { persistedSelection: persisted, persistSelection } = usePersistedPaymentSelection();
  const venmo = useVenmoMethod();
  const bnplItems = useEligibleBnplItems();
  // What came later would push the rows below it away.
  const isPartnerLoading = useSelector(selectIsFlexEligibilityLoading);
  const areOffersLoading = useBriefWait(venmo.isLoading || isPartnerLoading);
  const lastMethod = useGetLastPaymentMethodUsed('rent', venmo.method);
  const lastProvider = useGetLastBnplProviderUsed();
  const [promotedKey, setPromotedKey] = useState<string | undefined>(
    form.selectedBnplProvider && getBnplPaymentItemKey(form.selectedBnplProvider),
  );
  // A banner opens the selector with its partner already chosen, and whoever went back to change the amount had chosen, too.
  const isInForm = form.paymentMethod && persisted && isRemembered(itemOf(form.paymentMethod), persisted);
  const [hasChosen, setHasChosen] = useState(Boolean(form.selectedBnplProvider || isInForm));
  const balanceLeftInCents = toCents(useSelector(selectBalanceLeft));
  // From then on, the balance may be read anew.
  const [onArrival] = useState({ amount: form.paymentAmountInCents, due: balanceLeftInCents });

  const accounts = [...orderAccounts(validPaymentAccounts, lastMethod), ...orderAccounts(disabledPaymentAccounts)];
  const items: PaymentItem[] = [
    ...accounts.map((account) => ({ kind: 'wallet' as const, account })),
    ...(venmo.isOffered ? [{ kind: 'venmo' as const }] : []),
    // They pay no more than is due.
    ...(onArrival.due > 0 ? bnplItems : []),
  ];
  const disabledStateOf = (account: WalletAccount) =>
    getPaymentItemDisabledState(account, findDisabledIds(account, disabledPaymentAccounts), isAuEnabled);

  function settle(key: string, isPromoted: boolean) {
    setHasChosen(true);
    if (isPromoted) setPromotedKey(key);
  }

  const promoted = promotePaymentItem(items, promotedKey);
  /** What was promoted before may have pushed the item off the screen. */
  const isBeyondScreen = (key: string) => promoted.findIndex((item) => getPaymentItemKey(item) === key) >= INLINE_COUNT;

  const track = (account: WalletAccount) =>
    trackPaymentMethodSelected(account, {
      flow: 'inn_housing',
      isAutopay: false,
      isDefaultMethod: getIsDefaultMethod(account),
      walletFeeSchedule,
    });

  function setMethod(account: WalletAccount) {
    track(account);
    if (checkIsVenmoPaymentMethod(account)) {
      settle(VENMO_PAYMENT_ITEM_KEY, false);
      setPromotedKey(undefined);
      persistSelection({ kind: 'venmo' });
    } else {
      const key = keyOfAccount(account);
      settle(key, isBeyondScreen(key));
      persistSelection(toSelection(account));
    }
    form.setPaymentMethod(account);
  }

  function setProvider(provider: BnplProvider) {
    trackBnplPaymentMethodSelected(provider, { isAutopay: false, isDefaultMethod: false });
    const key = getBnplPaymentItemKey(provider);
    settle(key, isBeyondScreen(key));
    persistSelection({ kind: 'bnpl', provider });
    form.setSelectedBnplProvider(provider);
  }

  function isUsable(item: PaymentItem) {
    if (item.kind === 'venmo') return Boolean(venmo.method);
    return item.kind === 'bnpl' || !disabledStateOf(item.account).isDisabled;
  }

  /** A partner may replace an amount that the member typed, or refuse it, so then only a press chooses one. */
  const takesAmount = (item: PaymentItem) =>
    item.kind !== 'bnpl' || isPaidBy(item.provider, onArrival.amount, onArrival.due);

  // It may be chosen before it can pay.
  const adding = useAddedMethod(accounts, (account) => {
    setMethod(account);
    setPromotedKey(keyOfAccount(account));
  });

  const automatic = automaticChoice({
    items,
    isUsable: (item) => isUsable(item) && takesAmount(item),
    hasChosen: hasChosen || adding.isExpecting,
    isReady: !loadingWallet,
    persisted,
    lastUsedKey: lastProvider && getBnplPaymentItemKey(lastProvider),
    lastMethodKey: keyOfMethod(lastMethod),
  });
  const takeAutomatic = useEffectEvent(() => {
    if (!automatic) return;
    if (automatic.kind === 'venmo') return form.setPaymentMethod(venmo.method);
    if (automatic.kind === 'bnpl') form.setSelectedBnplProvider(automatic.provider);
    else form.setPaymentMethod(automatic.account);
    setPromotedKey(getPaymentItemKey(automatic));
  });
  const automaticKey = automatic && getPaymentItemKey(automatic);
  useEffect(() => {
    if (automaticKey) takeAutomatic();
  }, [automaticKey]);

  const selectedKey = form.selectedBnplProvider
    ? getBnplPaymentItemKey(form.selectedBnplProvider)
    : keyOfMethod(form.paymentMethod);

  // Venmo is never promoted, but a choice must not hide in the sheet.
  const isInline = (item: PaymentItem, index: number) =>
    index < INLINE_COUNT || getPaymentItemKey(item) === selectedKey;

  return {
    items: promoted,
    inlineItems: promoted.filter(isInline),
    furtherItems: promoted.filter((item, index) => !isInline(item, index)),
    selectedKey,
    /** An account that was added a moment ago may be chosen before it can pay. */
    canGoOn:
      !checkIsVenmoUnlinkedPlaceholder(form.paymentMethod) &&
      items.some((item) => getPaymentItemKey(item) === selectedKey && isUsable(item)),
    disabledStateOf,
    isVenmoSelected: checkIsVenmoPaymentMethod(form.paymentMethod),
    isLoading: loadingWallet || areOffersLoading,
    hasFailed: Boolean(walletError) && !loadingWallet && accounts.length === 0,
    error: walletError,
    retry: refetchZelkWallet,
    chooseMethod(account: WalletAccount) {
      adding.forget();
      setMethod(account);
    },
    chooseProvider(provider: BnplProvider) {
      adding.forget();
      setProvider(provider);
    },
    /** Whoever goes on has chosen: what loads later must not change the method under their review. */
    keepChoice() {
      setHasChosen(true);
      adding.forget();
    },
    /** The account that comes out of it is chosen when the member is back. */
    addMethod() {
      adding.expect();
      // Nobody types in a card that the property doesn't take.
      navigateTo('AddPaymentScreenV2', accepted.length > 0 ? { scopes: accepted } : undefined);
    },
  };
}

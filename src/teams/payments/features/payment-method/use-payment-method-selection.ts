import {
  getIsDefaultMethod,
  trackBnplPaymentMethodSelected,
  trackPaymentMethodSelected,
} from '@app/shared/wallet/payment-events';
import { selectFeatureFlags } from '@core/features/flags/state';
import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { walletFeeScheduleSelector } from '@core/features/payment/state';
import type { PaymentItem } from '@core/features/payment-checkout/payment-items';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { RootState } from '@core/features/store/slices';
import { useGetLastPaymentMethodUsed } from '@core/features/wallet/last-used-method';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod, checkIsVenmoUnlinkedPlaceholder } from '@core/features/wallet/venmo';
import { useWallet } from '@core/features/wallet/WalletProvider';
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

const keyOfMethod = (method?: WalletAccount) => {
  if (!method) return undefined;
  return checkIsVenmoPaymentMethod(method) ? VENMO_PAYMENT_ITEM_KEY : keyOfAccount(method);
};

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
  // A banner opens the selector with its partner already chosen.
  const [hasChosen, setHasChosen] = useState(Boolean(form.selectedBnplProvider));
  const [knownBeforeAdding, setKnownBeforeAdding] = useState<ReadonlySet<string>>();

  const accounts = [...orderAccounts(validPaymentAccounts, lastMethod), ...orderAccounts(disabledPaymentAccounts)];
  const items: PaymentItem[] = [
    ...accounts.map((account) => ({ kind: 'wallet' as const, account })),
    ...(venmo.isOffered ? [{ kind: 'venmo' as const }] : []),
    ...bnplItems,
  ];
  const disabledStateOf = (account: WalletAccount) =>
    getPaymentItemDisabledState(account, findDisabledIds(account, disabledPaymentAccounts), isAuEnabled);

  function settle(key: string, isPromoted: boolean) {
    setHasChosen(true);
    setKnownBeforeAdding(undefined);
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

  function chooseMethod(account: WalletAccount) {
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

  function chooseProvider(provider: BnplProvider) {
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

  const automatic = automaticChoice({
    items,
    isUsable,
    hasChosen,
    knownBeforeAdding,
    isReady: !loadingWallet,
    persisted,
    lastUsedKey: lastProvider && getBnplPaymentItemKey(lastProvider),
    lastMethodKey: keyOfMethod(lastMethod),
  });
  const takeAutomatic = useEffectEvent(() => {
    if (automatic?.item.kind === 'bnpl') {
      form.setSelectedBnplProvider(automatic.item.provider);
      setPromotedKey(getPaymentItemKey(automatic.item));
    }
    if (automatic?.item.kind === 'venmo') form.setPaymentMethod(venmo.method);
    if (automatic?.item.kind !== 'wallet') return;
    const { account } = automatic.item;
    const key = keyOfAccount(account);
    form.setPaymentMethod(account);
    setPromotedKey(key);
    if (!automatic.isNew) return;
    track(account);
    settle(key, true);
    persistSelection(toSelection(account));
  });
  const automaticKey = automatic && getPaymentItemKey(automatic.item);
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
    retry: () => void refetchZelkWallet(),
    chooseMethod,
    chooseProvider,
    /** Whoever goes on has chosen: what loads later must not change the method under their review. */
    keepChoice() {
      setHasChosen(true);
      setKnownBeforeAdding(undefined);
    },
    /** The account that comes out of it is chosen when the member is back. */
    addMethod() {
      // While the wallet is unknown, every account in it would pass for the new one.
      const isWalletKnown = accounts.length > 0 || !(loadingWallet || walletError);
      setKnownBeforeAdding(isWalletKnown ? new Set(accounts.map(keyOfAccount)) : undefined);
      // Nobody types in a card that the property doesn't take.
      navigateTo('AddPaymentScreenV2', accepted.length > 0 ? { scopes: accepted } : undefined);
    },
  };
}

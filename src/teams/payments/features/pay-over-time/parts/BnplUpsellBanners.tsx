import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { useStartPayment } from '@app/shared/home/use-start-payment';
import { selectHasLedger, selectLedger } from '@core/features/pay-rent/selectors';
import { setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { overPaymentAllowedSelector } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useOpenSettlements } from '@core/services/submission/open-settlements';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Caret, ItemRow } from '@kit/screen/rows';
import { useSelector } from 'react-redux';
import {
  isFlexAccountForUnit,
  selectIsFlexEligible,
  selectIsLivbleEligible,
  selectIsLivbleOnboarded,
  selectLease,
  useIsFlexOn,
  useIsLivbleOn,
  useLivbleAccount,
} from '../eligibility';
import { BNPL_PROVIDER_CONFIG, getLivbleBannerText } from '../providers';
import { useGetFlexAccountQuery } from '../requests';
import { PartnerLogo } from './PartnerLogo';

/**
 * What is left to split, in dollars: nothing until it is known, after a failed read, while payments are paused, or while a
 * rent that was split already is being confirmed. A balance that is only read again stays, or the banner would go and come
 * above a pay button that is about to be pressed.
 */
function useOpenBalance(): number {
  const hasLedger = useSelector(selectHasLedger);
  const { error } = useSelector(selectLedger);
  const { totalBalanceValue, paymentDisabled } = usePaymentButtons();
  const isSplit = useOpenSettlements().length > 0;
  return !hasLedger || error || paymentDisabled || isSplit ? 0 : totalBalanceValue;
}

export function useLivbleUpsellBannerVisibility() {
  const isOn = useIsLivbleOn();
  const { isLoading } = useLivbleAccount();
  const isEligible = useSelector(selectIsLivbleEligible);
  const isOnboarded = useSelector(selectIsLivbleOnboarded);
  const text = getLivbleBannerText(
    useOpenBalance(),
    useSelector(overPaymentAllowedSelector) === true,
    toLocalDay(useToday()),
  );
  const copy = { resolved: text !== undefined, text };
  return { shouldShow: isOn && isEligible && !isOnboarded && !isLoading && copy.resolved, copy };
}

export function useFlexUpsellBannerVisibility() {
  const isOn = useIsFlexOn();
  const { data, isSuccess } = useGetFlexAccountQuery(undefined, { skip: !isOn });
  const isEligible = useSelector(selectIsFlexEligible);
  const isMember = isFlexAccountForUnit(data, useSelector(selectLease)?.unitId);
  const balance = useOpenBalance();
  return { shouldShow: isOn && isEligible && isSuccess && !isMember && balance >= 100 };
}

function Banner({ provider, title, note }: { provider: BnplProvider; title: string; note: string }) {
  const dispatch = useAppDispatch();
  const startPayment = useStartPayment();
  const { totalBalanceValue } = usePaymentButtons();
  function open() {
    startPayment({ totalBalanceValue, shouldOpenEditAmountSheet: false });
    dispatch(setSelectedBnplProvider(provider));
  }
  return (
    <ItemRow
      leading={<PartnerLogo provider={provider} />}
      title={title}
      note={note}
      trailing={<Caret />}
      onPress={open}
    />
  );
}

export const FlexUpsellBanner = () => (
  <Banner provider="flex" title={BNPL_PROVIDER_CONFIG.flex.description} note="Powered by Flex" />
);

export function LivbleUpsellBanner() {
  const { text = '' } = useLivbleUpsellBannerVisibility().copy;
  return <Banner provider="livble" title={text} note="Powered by Livble. *Subject to approval." />;
}

/** At most one invitation to pay over time; Flex wins over Livble. Whoever shows it has asked who is eligible. */
export function BnplUpsellBanners() {
  const livble = useLivbleUpsellBannerVisibility();
  const flex = useFlexUpsellBannerVisibility();
  if (flex.shouldShow) return <FlexUpsellBanner />;
  return livble.shouldShow ? <LivbleUpsellBanner /> : null;
}

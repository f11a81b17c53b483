import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { isFlexPayment, isLivblePayment } from '@core/features/payment-history/pay-over-time';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { Strong } from '@kit/screen/text';

export const BNPL_LOGO_MAP = { livble: <Strong.Xxs>Livble</Strong.Xxs>, flex: <Strong.Xxs>Flex</Strong.Xxs> };

export function getBnplPaymentLogo(payment: PaymentHistoryItem, enabled: { livble?: boolean; flex?: boolean }) {
  if (enabled.livble && isLivblePayment(payment)) return BNPL_LOGO_MAP.livble;
  return enabled.flex && isFlexPayment(payment) ? BNPL_LOGO_MAP.flex : undefined;
}

export function BnplPaymentLogo({ payment }: { payment: PaymentHistoryItem }) {
  const flags = useFeatureFlags();
  return getBnplPaymentLogo(payment, {
    livble: flags.appEnableLivbleCheckoutInn,
    flex: flags.appEnableFlexCheckoutInn,
  });
}

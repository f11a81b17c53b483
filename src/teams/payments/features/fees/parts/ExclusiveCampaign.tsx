import { selectAlaskaCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { toDisplayText } from '../../payment-method/benefits';
import { ExclusiveBenefitLine } from '../../payment-summary/parts/ExclusiveBenefitLine';
import { useHousingPaymentFees } from '../use-housing-payment-fees';

/** The campaign that goes with the fee of the payment form's method. The one for Alaska cards belongs to member day. */
export function ExclusiveCampaign({ method }: { method: WalletAccount }) {
  const text = toDisplayText(useHousingPaymentFees().exclusiveCampaign);
  if (!text) return null;
  return <ExclusiveBenefitLine description={text} isVelloraExclusive={selectAlaskaCard(method)} isBenefitExclusive />;
}

import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { Button } from '@kit/controls/buttons/Button';
import { isBenefitEligible } from '../rules';
import type { ZelkCashBenefit } from '../types';

/** Opens a benefit's sheets from its row or card. */
export function RedeemButton({ benefit, onPress }: { benefit: ZelkCashBenefit; onPress: () => void }) {
  const isEligible = isBenefitEligible(benefit);
  const content = isEligible ? 'Redeem' : 'Not eligible';
  return (
    <Button
      size="small"
      content={content}
      accessibilityLabel={`${content}: ${benefit.title ?? benefit.partnerName}`}
      color={isEligible ? 'primary' : 'secondary'}
      isDisabled={!isEligible}
      onPress={() => {
        void trackButtonClick(WalletTrackingEvents.ZELK_CASH_REDEMPTION_CLICKED);
        onPress();
      }}
    />
  );
}

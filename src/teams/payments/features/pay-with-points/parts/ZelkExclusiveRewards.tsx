import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { RowGroup } from '@kit/screen/rows';
import { ZelkCashPreferenceV2 } from '../../payment-method/parts/ZelkCashPreferenceV2';

/** What only the Zelk Card can do on a housing payment: turn Zelk Cash into points. */
export function ZelkExclusiveRewards() {
  if (!checkIsZelkCardV2(usePaymentForm().paymentMethod)) return null;
  return (
    <RowGroup title="Only with your Zelk Card">
      <ZelkCashPreferenceV2 />
    </RowGroup>
  );
}

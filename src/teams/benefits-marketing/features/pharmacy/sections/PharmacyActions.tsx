import type { MerchantProps } from '@app/shared/merchant/types';
import { pharmacyLog } from '@core/features/pharmacy/events';
import { isPartnerPharmacy } from '@core/features/pharmacy/rules';
import { Button } from '@kit/controls/buttons/Button';
import { ClickEventName, ComponentName } from '../events';
import { usePrescriptionTransfer } from '../use-prescription-transfer';

/** The main button on the page of a partner pharmacy. */
export default function PharmacyActions({ merchant }: MerchantProps) {
  const { openTransfer, isOpening } = usePrescriptionTransfer();
  if (!isPartnerPharmacy(merchant.entityData.name)) return null;

  function transfer() {
    pharmacyLog(ComponentName.MyPharmacySection).click(ClickEventName.TransferPrescriptionPressed);
    void openTransfer();
  }
  return (
    <Button
      content="Transfer a prescription"
      color="context"
      size="large"
      behavior="fill"
      isLoading={isOpening}
      onPress={transfer}
    />
  );
}

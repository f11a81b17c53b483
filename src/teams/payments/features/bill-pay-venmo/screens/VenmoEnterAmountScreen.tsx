import { useVenmoPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { Cents } from '@core/services/format/money';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { BillPayAmountPage } from '../../bill-pay-checkout/parts/BillPayAmountPage';
import { useGoToCheckout } from '../../bill-pay-checkout/use-go-to-checkout';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { NoRecipient, RecipientRow } from '../parts/recipients';

function VenmoEnterAmountScreen() {
  const { metadata, setMetadata } = useVenmoPaymentForm();
  const goToCheckout = useGoToCheckout('venmo-checkout');
  const [note, setNote] = useState('');
  // Another payment that a link opens over this one empties the form meanwhile, and the amount must outlast that.
  const [recipient] = useState(metadata.selectedRecipient);
  if (!recipient) return <NoRecipient />;

  function goOn(cents: Cents) {
    setMetadata({ memo: note.trim() });
    goToCheckout(cents);
  }

  return (
    <BillPayAmountPage testID="venmo-amount" title="Pay with Venmo" onContinue={goOn}>
      <RowGroup>
        <RecipientRow recipient={recipient} />
      </RowGroup>
      <TextEntry label="Note (optional)" maxLength={280} value={note} onChangeText={setNote} />
    </BillPayAmountPage>
  );
}

export default withBillPayHome(VenmoEnterAmountScreen);

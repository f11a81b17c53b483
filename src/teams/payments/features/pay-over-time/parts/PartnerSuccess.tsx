import type { PaymentReceipt } from '@core/features/payment/state';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ResultPage } from '@kit/screen/ResultPage';
import { PARTNER_NAMES } from '../providers';

interface Props {
  provider: BnplProvider;
  receipt: PaymentReceipt;
  onDone: () => void;
}

/** The end of a checkout with a partner. Signing up for Flex alone pays nothing, and says so. */
export function PartnerSuccess({ provider, receipt, onDone }: Props) {
  const name = PARTNER_NAMES[provider];
  const page = { testID: 'payment-success', status: 'success', onDone } as const;
  if (receipt.flexPaymentCompleted === false) {
    const autopay = receipt.flexAutopayEnabled ? ' Flex autopay is on for future rent.' : '';
    return (
      <ResultPage
        {...page}
        title="You’re signed up for Flex"
        text={`Flex hasn’t confirmed a payment yet. See what’s due on the Rent tab.${autopay}`}
      />
    );
  }
  return (
    <ResultPage
      {...page}
      title="Payment submitted"
      amount={toCurrencyString(receipt.paymentAmount ?? 0)}
      text={`${name} is sending this to your property. You’ll pay ${name} back over time.`}
    />
  );
}

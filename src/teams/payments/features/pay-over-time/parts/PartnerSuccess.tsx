import type { PaymentReceipt } from '@core/features/payment/state';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { openLink } from '@core/services/links/open-link';
import { ResultPage } from '@kit/screen/ResultPage';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { AfterpaySchedule } from '../afterpay/AfterpaySchedule';
import { FLEX_MANAGE_URL, PARTNER_NAMES } from '../providers';
import { PartnerLogo } from './PartnerLogo';

interface Props {
  provider: BnplProvider;
  receipt: PaymentReceipt;
  onDone: () => void;
}

const ManageFlex = () => (
  <RowGroup>
    <LinkRow
      isExternal
      leading={<PartnerLogo provider="flex" />}
      title="Manage your plan"
      note="In the Flex app"
      onPress={() => void openLink(FLEX_MANAGE_URL, true)}
    />
  </RowGroup>
);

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
      >
        <ManageFlex />
      </ResultPage>
    );
  }
  return (
    <ResultPage
      {...page}
      title="Payment submitted"
      amount={toCurrencyString(receipt.paymentAmount ?? 0)}
      text={`${name} is sending this to your property. You’ll pay ${name} back over time.`}
    >
      {provider === 'flex' && <ManageFlex />}
      {provider === 'afterpay' && (
        <Card layout="dense">
          <AfterpaySchedule amountCents={Math.round((receipt.paymentAmount ?? 0) * 100)} />
        </Card>
      )}
    </ResultPage>
  );
}

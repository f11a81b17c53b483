import useAutopay from '@app/shared/home/use-autopay';
import type { PaymentReceipt } from '@core/features/payment/state';
import { type BnplProvider, PARTNER_NAMES } from '@core/features/payment-checkout/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { openLink } from '@core/services/links/open-link';
import { ResultPage } from '@kit/screen/ResultPage';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { AfterpaySchedule } from '../afterpay/AfterpaySchedule';
import { FLEX_MANAGE_URL } from '../providers';
import { PartnerLogo } from './PartnerLogo';

interface Props {
  provider: BnplProvider;
  receipt: PaymentReceipt;
  onDone: () => void;
}

interface ManageFlexProps {
  /** Absent unless rent may be paid twice. */
  onOpenAutopay?: () => void;
}

const ManageFlex = ({ onOpenAutopay }: ManageFlexProps) => (
  <RowGroup>
    {onOpenAutopay && <LinkRow icon="calendar-check-regular" title="Zelk autopay" note="On" onPress={onOpenAutopay} />}
    <LinkRow
      isExternal
      leading={<PartnerLogo provider="flex" />}
      title="Manage your plan"
      note="In the Flex app"
      onPress={() => void openLink(FLEX_MANAGE_URL, true)}
    />
  </RowGroup>
);

/** What a member who let Flex pay future rent should know. */
function describeFlexAutopay(isOn = false, isZelkAutopayOn: boolean) {
  if (!isOn) return '';
  const twice = ' Your Zelk autopay is on, too. Turn one of them off, or your rent may be paid twice.';
  return ` Flex autopay is on for future rent.${isZelkAutopayOn ? twice : ''}`;
}

/** The end of a checkout with a partner. Signing up for Flex alone pays nothing, and says so. */
export function PartnerSuccess({ provider, receipt, onDone }: Props) {
  const name = PARTNER_NAMES[provider];
  const { autopayActive, navigateToAutopay } = useAutopay();
  const autopay = describeFlexAutopay(receipt.flexAutopayEnabled, autopayActive);
  const isPaidTwice = receipt.flexAutopayEnabled && autopayActive;
  const manageFlex = <ManageFlex onOpenAutopay={isPaidTwice ? () => navigateToAutopay() : undefined} />;
  const page = { testID: 'payment-success', status: 'success', onDone } as const;
  if (receipt.flexPaymentCompleted === false) {
    return (
      <ResultPage
        {...page}
        title="You’re signed up for Flex"
        text={`Flex hasn’t confirmed a payment yet. See what’s due on the Rent tab.${autopay}`}
      >
        {manageFlex}
      </ResultPage>
    );
  }
  return (
    <ResultPage
      {...page}
      title="Payment submitted"
      amount={toCurrencyString(receipt.paymentAmount ?? 0)}
      text={`${name} is sending this to your property. You’ll pay ${name} back over time.${autopay}`}
    >
      {provider === 'flex' && manageFlex}
      {provider === 'afterpay' && (
        <Card layout="dense">
          <AfterpaySchedule amountCents={Math.round((receipt.paymentAmount ?? 0) * 100)} />
        </Card>
      )}
    </ResultPage>
  );
}

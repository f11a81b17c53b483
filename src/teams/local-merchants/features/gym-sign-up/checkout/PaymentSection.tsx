import { displayMethod } from '@app/shared/wallet/method-display';
import { findSelectedPaymentMethod } from '@core/features/gym/checkout-form';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Divider } from '@kit/layout/Divider';
import { SplitRow } from '@kit/layout/SplitRow';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Label } from '@kit/typography/families';
import { useAllPaymentMethods } from './payment-methods';

interface AmountLine {
  label: string;
  amount: string;
}

function PaymentLineItem({ label, amount }: AmountLine) {
  const price = (
    <Body.Md tabular color={SECONDARY_COLOR}>
      {amount}
    </Body.Md>
  );
  return (
    <SplitRow end={price} style={{ alignItems: 'flex-start' }}>
      <Body.Md color={SECONDARY_COLOR}>{label}</Body.Md>
    </SplitRow>
  );
}

const PaymentTotalRow = ({ label, amount }: AmountLine) => (
  <Box flexDirection="row" flexWrap="wrap" justifyContent="space-between" alignItems="flex-start" gap="between-lg">
    <Strong.Sm color={SECONDARY_COLOR}>{label}</Strong.Sm>
    <Strong.Sm tabular>{amount}</Strong.Sm>
  </Box>
);

function UsedPaymentMethod({ id }: { id: string }) {
  const method = findSelectedPaymentMethod(useAllPaymentMethods().allPaymentMethods, id);
  if (!method) return null;
  const { icon, title } = displayMethod(method);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="between-md"
      p="padding-xl"
      radius="radius-md"
      borderWidth="stroke-sm"
      borderColor="element/foreground/contour/outline-alternate"
    >
      <Thumbnail icon={icon} />
      <Label.Md style={{ flexShrink: 1 }}>{title}</Label.Md>
    </Box>
  );
}

interface Props {
  lines: AmountLine[];
  total: AmountLine;
  /** "card-12" */
  paymentMethodId: string;
}

/** What was charged, and to which card or bank account. */
export const PaymentSection = ({ lines, total, paymentMethodId }: Props) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box gap="between-md">
      {lines.map((line) => (
        <PaymentLineItem key={line.label} {...line} />
      ))}
      <Divider />
      <PaymentTotalRow {...total} />
      <UsedPaymentMethod id={paymentMethodId} />
    </Box>
  </Card>
);

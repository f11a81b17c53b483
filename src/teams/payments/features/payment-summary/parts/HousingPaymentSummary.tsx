import { formatCents } from '@app/teams/payments/parts/format-cents';
import { SummaryList, SummaryRow } from '@app/teams/payments/parts/SummaryList';
import type { Cents } from '@core/services/format/money';
import { Box } from '@kit/styles/Box';
import type { ComponentProps, ReactNode } from 'react';
import { PaymentMethodAccordion } from './PaymentMethodAccordion';

/** The sheet in which `PayWithPointsBlock` takes an exact number of points. */
export { PayWithPointsDrawer as CustomPayWithPtsSheet } from '../../pay-with-points/parts/PayWithPointsDrawer';

export const ShippingChargeSummaryRow = ({ cents }: { cents: Cents }) => (
  <SummaryRow embedded label="Shipping" value={cents > 0 ? formatCents(cents) : 'Free'} />
);

interface Props {
  amountCents: Cents;
  /** For a mailed check. */
  shippingCents?: Cents;
  feeCents?: Cents;
  /** What the method is charged, after points and credits. */
  totalCents: Cents;
  paymentMethod: ComponentProps<typeof PaymentMethodAccordion>;
  /** `PaymentDate` or `PayWithPointsBlock`, where the payment has them. */
  children?: ReactNode;
}

// TODO(bill-pay): place it on the check, Venmo and mortgage checkouts.
export const HousingPaymentSummary = ({
  amountCents,
  shippingCents,
  feeCents,
  totalCents,
  paymentMethod,
  children,
}: Props) => (
  <Box gap="between-lg">
    <PaymentMethodAccordion {...paymentMethod} />
    {children}
    <SummaryList>
      <SummaryRow embedded label="Payment" value={formatCents(amountCents)} />
      {shippingCents !== undefined && <ShippingChargeSummaryRow cents={shippingCents} />}
      {feeCents ? <SummaryRow embedded label="Fee" value={formatCents(feeCents)} /> : null}
      <SummaryRow embedded label="Total" value={formatCents(totalCents)} />
    </SummaryList>
  </Box>
);

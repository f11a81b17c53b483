import { formatCents } from '@app/teams/payments/parts/format-cents';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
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
  /** Points and credits that pay part of it, by label. */
  deductions?: Record<string, Cents>;
  /** What the method is charged; absent while it isn't known. */
  totalCents?: Cents;
  paymentMethod: ComponentProps<typeof PaymentMethodAccordion>;
  /** `PaymentDate` or `PayWithPointsBlock`, where the payment has them. */
  children?: ReactNode;
}

export const HousingPaymentSummary = ({
  amountCents,
  shippingCents,
  feeCents,
  deductions = {},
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
      {Object.entries(deductions).map(
        ([label, cents]) =>
          cents > 0 && <SummaryRow key={label} embedded label={label} value={formatDeduction(cents / 100)} />,
      )}
      {totalCents !== undefined && <SummaryRow embedded label="Total" value={formatCents(totalCents)} />}
    </SummaryList>
  </Box>
);

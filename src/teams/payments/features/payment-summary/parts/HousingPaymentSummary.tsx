import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { RowGroup, ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import type { ComponentProps, ReactNode } from 'react';
import { PaymentMethodAccordion } from './PaymentMethodAccordion';

/** The sheet in which `PayWithPointsBlock` takes an exact number of points. */
export { PayWithPointsDrawer as CustomPayWithPtsSheet } from '../../pay-with-points/parts/PayWithPointsDrawer';

export const ShippingChargeSummaryRow = ({ cents }: { cents?: Cents }) => (
  <ValueLine label="Shipping" value={cents === 0 ? 'Free' : formatOptionalCents(cents)} />
);

interface Props {
  summaryTitle: string;
  paymentAmountTitle: string;
  /** A link beside the title. */
  action?: ReactNode;
  amountCents: Cents;
  /** For a mailed check; without an amount while that isn't known. */
  shipping?: { cents?: Cents };
  /** Absent while it isn't known. */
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
  summaryTitle,
  paymentAmountTitle,
  action,
  amountCents,
  shipping,
  feeCents,
  deductions = {},
  totalCents,
  paymentMethod,
  children,
}: Props) => (
  <Box gap="between-xl">
    <PaymentMethodAccordion {...paymentMethod} />
    <RowGroup title={summaryTitle} action={action}>
      <Box py="padding-xl">
        <ValueLine label={paymentAmountTitle} value={formatCents(amountCents)} />
        {Object.entries(deductions).map(
          ([label, cents]) => cents > 0 && <ValueLine key={label} label={label} value={formatDeduction(cents / 100)} />,
        )}
        {shipping && <ShippingChargeSummaryRow {...shipping} />}
        <ValueLine label="Fee" value={feeCents === 0 ? 'None' : formatOptionalCents(feeCents)} />
        <ValueLine label="Total" value={formatOptionalCents(totalCents)} />
      </Box>
    </RowGroup>
    {children}
  </Box>
);

import { creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';

export interface PaymentAmounts {
  price: Cents;
  isFreeSeat: boolean;
  /** When points pay for the class. */
  points?: number;
  credit: Cents;
  zelkCash: Cents;
  card: Cents;
  pointsEarned: number;
}

const { appliedCreditLabel } = creditsContent[CreditCategory.Fitness];
const DISCOUNT_COLOR = 'validation/foreground/content/success';
const off = (cents: Cents) => formatCents(-cents);

/** How the price of the class is paid. */
export function PaymentBlock({ price, isFreeSeat, points, credit, zelkCash, card, pointsEarned }: PaymentAmounts) {
  return (
    <Box>
      <ValueLine label="Class" value={formatCents(price)} />
      {isFreeSeat && <ValueLine label="Free member-day spot" value={off(price)} valueColor={DISCOUNT_COLOR} />}
      {points !== undefined && (
        <ValueLine label={`${formatNumber(points)} points`} value={off(price)} valueColor={DISCOUNT_COLOR} />
      )}
      {credit > 0 && <ValueLine label={appliedCreditLabel} value={off(credit)} valueColor={DISCOUNT_COLOR} />}
      {zelkCash > 0 && <ValueLine label="Zelk Cash" value={off(zelkCash)} valueColor={DISCOUNT_COLOR} />}
      <ValueLine isTotal label="Charged to your card" value={formatCents(card)} />
      {pointsEarned > 0 && (
        <ValueLine
          label="You’ll earn"
          value={`${formatNumber(pointsEarned)} points`}
          valueColor="action/foreground/content/primary"
        />
      )}
    </Box>
  );
}

import { formatCents } from '@core/services/format/money';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import type { MemberRideFormValues } from '../forms/values';

/** What each way to pay covers of a ride. */
export interface RidePayment extends Pick<MemberRideFormValues, 'cost' | 'points' | 'zelkCash' | 'card'> {
  /** Who takes something off the price. */
  merchantName?: string;
}

const minus = (cents: number) => formatCents(-cents);
const DISCOUNT_COLOR = 'validation/foreground/content/success';

/** How the price comes about, down to what the card pays. */
export function PriceLines({ merchantName, cost, points, zelkCash, card }: RidePayment) {
  // A ride without a price to pay says who covers it.
  if (!cost?.priceCents) return null;
  const { priceCents, compareAtPriceCents = priceCents, discountAmountCents = 0 } = cost;
  const reductions: [label: string, cents: number][] = [
    [merchantName ?? 'Offer', discountAmountCents],
    ['Zelk Points', points.amountCents],
    ['Zelk Cash', zelkCash.amountCents],
  ];
  return (
    <Box>
      <ValueLine label="Ride" value={formatCents(compareAtPriceCents)} />
      {reductions.map(
        ([label, cents]) =>
          cents > 0 && <ValueLine key={label} label={label} value={minus(cents)} valueColor={DISCOUNT_COLOR} />,
      )}
      <ValueLine
        isTotal
        label="Charged to your card"
        // Unknown while points and Zelk Cash are read.
        value={card.amountCents === undefined ? <Skeleton width={56} height={14} /> : formatCents(card.amountCents)}
      />
    </Box>
  );
}

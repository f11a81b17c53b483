import type { DiningCheck } from '@core/features/dining/types';
import { formatCents } from '@core/services/format/money';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { DiningCheckBadge, LineItem, ReceiptFooter, StyledReceiptItemsContainer } from './receipt';

/** The check as the restaurant has it. */
export function CheckReceipt({ check }: { check: DiningCheck }) {
  const { items, checkAmounts, taxAmountCents, dueAmountCents, discountAmountCents = 0, checkState } = check;
  /** By anyone at the table. */
  const paidCents = checkAmounts.requiredTotalAmountCents - dueAmountCents;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Your check" action={<DiningCheckBadge checkState={checkState} />} />
      <Card layout="dense" shadowMode="xSmallBottom">
        <StyledReceiptItemsContainer simpleMode>
          {items.map(({ id, name, quantity, priceCents }) => (
            <LineItem key={id} label={quantity > 1 ? `${quantity} × ${name}` : name} value={formatCents(priceCents)} />
          ))}
          {discountAmountCents > 0 && <LineItem label="Discount" value={formatCents(-discountAmountCents)} />}
        </StyledReceiptItemsContainer>
        <ReceiptFooter
          subtotal={formatCents(checkAmounts.subtotalAmountCents)}
          tax={formatCents(taxAmountCents)}
          total={formatCents(checkAmounts.requiredTotalAmountCents)}
        />
        {paidCents > 0 && <LineItem label="Already paid" value={formatCents(-paidCents)} />}
      </Card>
    </Box>
  );
}

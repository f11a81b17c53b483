import { CHECKOUT_COPY_SECTION, DEFAULT_SUMMARY_COPY } from '@core/features/checkout/copy';
import { getCheckoutTotalSummary, getCreditDisplayName, resolveBondTo } from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { ComponentConfig } from '@core/features/checkout/types';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Row } from '@kit/layout/Row';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useOpenSession } from '../open-session';
import { MultiItemSummaryRow, ProductLineItem } from './cart-items';
import { DISCOUNT_COLOR, SummaryRow } from './rows';

const off = (cents: number) => `-${formatCents(cents)}`;

/** What is bought, from whom, and what it comes to. */
export function PaymentSummary({ config }: { config: ComponentConfig }) {
  const { data } = useOpenSession();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.SUMMARY, DEFAULT_SUMMARY_COPY);
  const { merchant, items = [], totals } = resolveBondTo(data, config.bondTo);
  const summary = getCheckoutTotalSummary(data, config);
  const { subtotalCents, shippingFeeCents, taxesCents, pointsAmount, pointsDiscountCents } = summary;
  // Without it the whole total would read as taxes.
  const hasSubtotal = totals?.subtotalCents !== undefined;

  return (
    <Box gap="between-2xl">
      {merchant && (
        <Row style={styles.merchant}>
          {merchant.imageUrl && <Thumbnail variant="image" src={merchant.imageUrl} size="lg" />}
          <View style={styles.texts}>
            <Heading.Sm>{merchant.name}</Heading.Sm>
            <Secondary.Sm>{merchant.details}</Secondary.Sm>
          </View>
        </Row>
      )}
      <ReviewTotal label={copy.youPay} amount={formatCents(summary.totalCents)} />
      <RowGroup>
        {items.length > 1 && <MultiItemSummaryRow title={copy.itemsTitle} items={items} />}
        {items.length === 1 && <ProductLineItem {...items[0]} />}
        <View style={styles.figures}>
          {hasSubtotal && <SummaryRow label={copy.subtotal} value={formatCents(subtotalCents)} />}
          {shippingFeeCents > 0 && <SummaryRow label={copy.shipping} value={formatCents(shippingFeeCents)} />}
          {hasSubtotal && taxesCents > 0 && <SummaryRow label={copy.taxes} value={formatCents(taxesCents)} />}
          {pointsDiscountCents > 0 && (
            <SummaryRow
              label={`${formatNumber(pointsAmount)} ${copy.points.toLowerCase()}`}
              value={off(pointsDiscountCents)}
              valueColor={DISCOUNT_COLOR}
            />
          )}
          {summary.creditAllocations.map(({ creditId, amountCents = 0 }) => {
            const name = getCreditDisplayName(data, config, creditId);
            return (
              name && <SummaryRow key={creditId} label={name} value={off(amountCents)} valueColor={DISCOUNT_COLOR} />
            );
          })}
          {summary.zelkCashDiscountCents > 0 && (
            <SummaryRow label={copy.zelkCash} value={off(summary.zelkCashDiscountCents)} valueColor={DISCOUNT_COLOR} />
          )}
        </View>
      </RowGroup>
    </Box>
  );
}

const styles = StyleSheet.create({
  merchant: { gap: 12 },
  texts: { flexShrink: 1, gap: 2 },
  figures: { paddingVertical: 10 },
});

import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { AmountRow, ItemRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

interface OrderSummaryItemProps {
  imageUrl?: string;
  icon?: Parameters<typeof ItemRow>[0]['icon'];
  title: string;
  note?: string;
  amount?: string;
  /** Such as a link that changes the choice. */
  action?: ReactNode;
}

export type OrderItem = OrderSummaryItemProps & { id: string };

export function OrderSummaryItem({ imageUrl, icon, title, note, amount, action }: OrderSummaryItemProps) {
  const picture = imageUrl && { leading: <CoreImage source={{ uri: imageUrl }} alt="" style={styles.picture} /> };
  const row = { icon, title, note, ...picture };
  if (amount) return <AmountRow {...row} amount={amount} chin={action} />;
  return <ItemRow {...row} trailing={action} />;
}

export const OrderSummarySection = ({ items }: { items: OrderItem[] }) => (
  <RowGroup title="Order summary">
    {items.map(({ id, ...item }) => (
      <OrderSummaryItem key={id} {...item} />
    ))}
  </RowGroup>
);

export interface PriceRow {
  label: string;
  sublabel?: string;
  amount: string;
  /** Struck through beside the amount. */
  originalAmount?: string;
}

const PriceLine = ({ label, sublabel, amount, originalAmount }: PriceRow) => (
  <ValueLine
    label={
      <Box flexShrink={1}>
        <Label.Sm color={SECONDARY_COLOR}>{label}</Label.Sm>
        {sublabel && <Secondary.Xs>{sublabel}</Secondary.Xs>}
      </Box>
    }
    value={
      <Box flexDirection="row" flexWrap="wrap" flexShrink={1} justifyContent="flex-end" columnGap="between-sm">
        {originalAmount && (
          <Label.Sm tabular color={SECONDARY_COLOR} accessibilityLabel={`Was ${originalAmount}`} style={styles.struck}>
            {originalAmount}
          </Label.Sm>
        )}
        <Label.Sm tabular>{amount}</Label.Sm>
      </Box>
    }
  />
);

interface OrderTotalProps {
  rows: PriceRow[];
  totalLabel: string;
  total: string;
  note?: string;
}

export const OrderTotal = ({ rows, totalLabel, total, note }: OrderTotalProps) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box gap="between-sm">
      <Box>
        {rows.map((row) => (
          <Box key={row.label} accessible>
            <PriceLine {...row} />
          </Box>
        ))}
      </Box>
      <Divider />
      <Box accessible flexDirection="row" flexWrap="wrap" justifyContent="space-between" gap="between-md">
        <Strong.Xs>{totalLabel}</Strong.Xs>
        <Strong.Xs tabular>{total}</Strong.Xs>
      </Box>
      {note && <Secondary.Xs>{note}</Secondary.Xs>}
    </Box>
  </Card>
);

const styles = StyleSheet.create({
  picture: { width: 40, height: 40, borderRadius: 10 },
  struck: { textDecorationLine: 'line-through' },
});

import { formatNumber } from '@core/services/format/shared-formatters';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Body, Label } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { formatStorefrontPrice } from '../rules';
import { storefrontStrings } from '../texts';

interface PaymentRowProps {
  label: string;
  /** Formatted. */
  value: string;
  /** "caption" is smaller. */
  font?: 'caption' | (string & {});
}

export function PaymentRow({ label, value, font }: PaymentRowProps) {
  const Text = font === 'caption' ? Label.Xs : Label.Sm;
  return (
    <View accessible style={styles.row}>
      <Text color={SECONDARY_COLOR} style={styles.text}>
        {label}
      </Text>
      <Text tabular>{value}</Text>
    </View>
  );
}

export const SmallOrderBanner = () => (
  <Box bg="validation/background/warning-container" radius="radius-md" p="padding-xl" style={styles.notice}>
    <Icon token="info-regular" size="content-sm" color="validation/foreground/content/on-warning-container" />
    <Body.Sm color="validation/foreground/content/on-warning-container" style={styles.text}>
      {storefrontStrings.SMALL_ORDER_WARNING}
    </Body.Sm>
  </Box>
);

export const FreeDeliverySubtotalBanner = ({ isBlueTier }: { isBlueTier: boolean }) => (
  <Box bg="action/background/context-container" p="padding-xl" style={[styles.row, styles.banner]}>
    <View style={styles.notice}>
      <Icon token="shopping-cart-regular" size="content-sm" color="action/foreground/content/context" />
      <Strong.Xxs color="action/foreground/content/context" style={styles.text}>
        $0 delivery fee
      </Strong.Xxs>
    </View>
    <Body.Sm color="action/foreground/content/context">{isBlueTier ? 'Active' : 'Elite status'}</Body.Sm>
  </Box>
);

interface TotalCostProps {
  /** Dollars, charged to the card. */
  cash: number;
  points: number;
  credit: number;
  /** Dollars. */
  zelkCash?: number;
  type: 'footer' | (string & {});
}

/** What the card pays, over what else pays. */
export function TotalCost({ cash, points, credit, zelkCash = 0, type }: TotalCostProps) {
  const isFooter = type === 'footer';
  const others = [
    credit > 0 && `${formatStorefrontPrice(credit)} credits`,
    points > 0 && `${formatNumber(points)} pts`,
    zelkCash > 0 && `${formatStorefrontPrice(zelkCash)} Zelk Cash`,
  ].filter(Boolean);
  const total = formatStorefrontPrice(cash);
  const rest = others.length > 0 && `and ${others.join(' and ')}`;
  return (
    <View {...(isFooter && liveRegion)} style={isFooter ? styles.start : styles.end}>
      <Strong.Xs tabular>{total}</Strong.Xs>
      {rest && (
        <Secondary.Sm tabular style={isFooter ? undefined : styles.right}>
          {rest}
        </Secondary.Sm>
      )}
      {isFooter && <Announcement>{`You pay ${total} ${rest || ''}`}</Announcement>}
    </View>
  );
}

interface Props extends Omit<TotalCostProps, 'type' | 'cash'> {
  /** A receipt leaves out the amounts that the order's record doesn't have. */
  cash?: number;
  subTotal?: number;
  deliveryFee?: number;
  smallOrderFee?: number;
  feesAndTaxes?: number;
  tip?: number;
  /** Blue members get free delivery above a minimum. */
  isBlueTier?: boolean;
  isReceipt?: boolean;
  totalLabel?: string;
}

/** How the amount of an order comes about, in dollars. */
export function CartTotals(props: Props) {
  const {
    subTotal,
    deliveryFee,
    smallOrderFee = 0,
    feesAndTaxes,
    tip,
    cash,
    isBlueTier = false,
    isReceipt = false,
    totalLabel = 'Total',
  } = props;
  const hasLargerText = useHasLargerText();
  const rows: [label: string, amount: number | undefined][] = [
    ['Subtotal', subTotal],
    ['Delivery fee', deliveryFee],
    ['Small order fee', smallOrderFee || undefined],
    ['Fees and taxes', feesAndTaxes],
    ['Driver tip', tip],
  ];
  return (
    <Box gap="between-md">
      {!isReceipt && deliveryFee === 0 && <FreeDeliverySubtotalBanner isBlueTier={isBlueTier} />}
      {!isReceipt && smallOrderFee > 0 && <SmallOrderBanner />}
      {rows.map(
        ([label, amount]) =>
          amount !== undefined && <PaymentRow key={label} label={label} value={formatStorefrontPrice(amount)} />,
      )}
      {cash !== undefined && (
        <>
          <Divider />
          <View accessible style={[styles.row, styles.top, hasLargerText && styles.wrapping]}>
            <Strong.Xs style={styles.fixed}>{totalLabel}</Strong.Xs>
            <TotalCost {...props} cash={cash} type="totals" />
          </View>
        </>
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  top: { alignItems: 'flex-start' },
  wrapping: { flexWrap: 'wrap', justifyContent: 'flex-end' },
  text: { flexShrink: 1 },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 10, maxWidth: '100%' },
  banner: { flexWrap: 'wrap', borderRadius: 12 },
  fixed: { flexShrink: 0, marginRight: 'auto' },
  start: { alignItems: 'flex-start', maxWidth: '100%' },
  end: { alignItems: 'flex-end', flexShrink: 1 },
  right: { textAlign: 'right' },
});

/*
 * Holds the building blocks of a payment details card: labelled rows, a total that unfolds, and
 * the card around them. The item components choose how a value looks and hand it to `DetailRow`,
 * which does the layout and draws the divider. Apart from the open state of the breakdown,
 * everything here is rendered from props.
 */
import type { BreakdownLine } from '@core/features/mortgage/amounts';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const POINTS_COLOR = 'action/foreground/content/primary';

interface RowProps {
  label: string;
  labelLine2?: string;
  /**
   * Leaves out the divider below the row.
   */
  isLast?: boolean;
}

/**
 * `accessible` groups the label and value, so a screen reader meets the row as one element.
 */
export const DetailRow = ({ label, labelLine2, isLast, children }: RowProps & { children: ReactNode }) => (
  <>
    <View accessible style={styles.row}>
      <View style={styles.label}>
        <Secondary.Sm>{label}</Secondary.Sm>
        {labelLine2 ? <Secondary.Sm>{labelLine2}</Secondary.Sm> : null}
      </View>
      <View style={styles.value}>{children}</View>
    </View>
    {!isLast && <Divider />}
  </>
);

const Value = ({ children }: { children: string }) => (
  <Label.Md tabular style={styles.right}>
    {children}
  </Label.Md>
);

/**
 * While `loading`, a skeleton takes the place of `value`, which the type still requires.
 */
export const DetailItem = ({ value, loading, ...row }: RowProps & { value: string; loading?: boolean }) => (
  <DetailRow {...row}>{loading ? <Skeleton width={72} height={16} /> : <Value>{value}</Value>}</DetailRow>
);

export const DetailItemTwoLine = ({
  valueLine1,
  valueLine2,
  ...row
}: RowProps & { valueLine1: string; valueLine2: string }) => (
  <DetailRow {...row}>
    <Value>{valueLine1}</Value>
    <Secondary.Xs>{valueLine2}</Secondary.Xs>
  </DetailRow>
);

export const ZelkPointsValueItem = ({ value }: { value: string }) => (
  <View style={styles.points}>
    <Icon token="zelk-points-fill" size="content-xs" color={POINTS_COLOR} />
    <Label.Md color={POINTS_COLOR} style={styles.label}>{`${value} Zelk Points`}</Label.Md>
  </View>
);

/**
 * Passes `isLast` itself, so it belongs at the end of a card.
 */
export const PointsEarnedItem = ({ points }: { points: number }) => (
  <DetailRow label="Estimated points" labelLine2="earned" isLast>
    <ZelkPointsValueItem value={formatNumber(points)} />
  </DetailRow>
);

/**
 * Labels serve as keys and must be unique within a list. The minus comes from `isNegative` and not
 * from the amount: 63 with the flag set is shown as a minus before the formatted 63.
 */
export const BreakdownLines = ({ lines }: { lines: BreakdownLine[] }) => (
  <View>
    {lines.map(({ label, amount, isNegative, color }) => (
      <ValueLine
        key={label}
        label={label}
        value={`${isNegative ? '-' : ''}${toCurrencyString(amount)}`}
        valueColor={color}
      />
    ))}
  </View>
);

/** An amount whose parts open on request. */
export function TotalWithBreakdown({
  label,
  amount,
  lines,
}: {
  label: string;
  amount: number;
  lines: BreakdownLine[];
}) {
  // Starts closed, and is closed again whenever the component is mounted anew.
  const [isOpen, setOpen] = useState(false);
  // The total passes `isLast` to hold back its own divider, which is drawn after the breakdown
  // instead, so that the toggle and lines read as part of the total.
  return (
    <>
      <DetailItem label={label} value={toCurrencyString(amount)} isLast />
      {lines.length > 0 && (
        <View style={styles.breakdown}>
          {isOpen && <BreakdownLines lines={lines} />}
          <ButtonLink
            size="small"
            content={isOpen ? 'Hide breakdown' : 'View breakdown'}
            aria-expanded={isOpen}
            onPress={() => setOpen(!isOpen)}
          />
        </View>
      )}
      <Divider />
    </>
  );
}

export const DetailsCard = ({ children }: { children: ReactNode }) => (
  <Card layout="dense">
    <View style={styles.flush}>{children}</View>
  </Card>
);

/**
 * When a value doesn't fit beside its label it wraps below, and the auto margin keeps it at the
 * end edge. The negative margins take back row padding: `breakdown` leaves 4 of the 12 above the
 * toggle, and `flush` leaves 2 of the 12 at the card's edges.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
    paddingVertical: 12,
  },
  label: { flexShrink: 1 },
  value: { flexShrink: 1, alignItems: 'flex-end', marginStart: 'auto' },
  right: { textAlign: 'right' },
  points: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  breakdown: { marginTop: -8, paddingBottom: 8 },
  flush: { marginVertical: -10 },
});

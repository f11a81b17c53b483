import { formatMortgageApiDateEtLabel } from '@core/features/mortgage/eastern-time';
import type { Amount, MortgageLoanBalance, MortgageLoanDetails } from '@core/features/mortgage/types';
import { lineOneSelector } from '@core/features/residence/selectors';
import { capitalizeName } from '@core/services/format/names';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading, Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useSelector } from 'react-redux';
import { buildSlices, type ChartItem } from '../chart';
import { formatDay } from '../texts';
import { DetailRow, DetailsCard } from './details';

interface Props {
  /** The loan number that the member knows. */
  loanId?: string;
  loanBalance?: MortgageLoanBalance;
  loanDetails?: MortgageLoanDetails;
}

interface RowProps {
  label: string;
  labelLine2?: string;
  value: string;
  hideBottomDivider?: boolean;
  truncateAt?: number;
}

const MISSING = '--';
const CHART_SIZE = 112;

const dollarsOf = (money: Amount | undefined) => (money ? toCurrencyString(money.amount) : MISSING);

const LoanInfoRow = ({ value, truncateAt, hideBottomDivider = false, ...labels }: RowProps) => (
  <DetailRow {...labels} isLast={hideBottomDivider}>
    <Strong.Xs tabular>{truncateAt && value.length > truncateAt ? `${value.slice(0, truncateAt)}…` : value}</Strong.Xs>
  </DetailRow>
);

function LoanInfoBasic({ loanId, loanBalance, loanDetails }: Props) {
  const rate = loanDetails?.interestRate;
  return (
    <>
      <LoanInfoRow label="Address" value={capitalizeName(useSelector(lineOneSelector))} truncateAt={20} />
      <LoanInfoRow label="Your loan" value={loanId ? `#${loanId}` : MISSING} />
      <LoanInfoRow label="Interest rate" value={rate ? `${rate.toFixed(3)}%` : MISSING} />
      <LoanInfoRow
        label="Next payment due"
        labelLine2={formatMortgageApiDateEtLabel(loanBalance?.dueDate, 'MM/DD/YY')}
        value={loanBalance?.total.amount ? dollarsOf(loanBalance.total) : MISSING}
      />
    </>
  );
}

function PaymentPieChart({ items }: { items: ChartItem[] }) {
  const total = items.reduce((sum, { value }) => sum + value, 0);
  const radius = CHART_SIZE / 2;
  const slices = buildSlices(items, { center: radius, outerRadius: radius, innerRadius: radius - 18, total });
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="center" gap="between-xl">
      <View aria-hidden>
        <Svg width={CHART_SIZE} height={CHART_SIZE}>
          {slices.map(({ label, path, color }) => (
            <Path key={label} d={path} fill={color} />
          ))}
        </Svg>
      </View>
      <View style={styles.legend}>
        {items.map(({ label, color, formattedValue }) => (
          <View key={label} accessible style={styles.entry}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Secondary.Sm style={styles.label}>{label}</Secondary.Sm>
            <Label.Sm tabular>{formattedValue}</Label.Sm>
          </View>
        ))}
      </View>
    </Box>
  );
}

function LoanInfoExpanded({ loanBalance, loanDetails }: Props) {
  const { color } = useZelkTheme().newTheme;
  const items = [
    { label: 'Principal', part: loanBalance?.principal, color: color['visual/accent/accent-primary'] },
    { label: 'Interest', part: loanBalance?.interest, color: color['element/foreground/content/on-surface'] },
    { label: 'Escrow', part: loanBalance?.escrow, color: color['element/foreground/contour/outline'] },
  ].flatMap(({ part, ...item }) =>
    part?.amount ? [{ ...item, value: part.amount, formattedValue: dollarsOf(part) }] : [],
  );
  return (
    <>
      <LoanInfoRow label="Principal balance" value={dollarsOf(loanDetails?.principalBalance)} />
      <LoanInfoRow label="Original amount" value={dollarsOf(loanDetails?.originalAmount)} />
      <LoanInfoRow label="Escrow balance" value={dollarsOf(loanDetails?.escrowBalance)} />
      <LoanInfoRow label="Closing date" value={formatDay(loanDetails?.originationDate) || MISSING} />
      <LoanInfoRow label="Maturity date" value={formatDay(loanDetails?.maturityDate) || MISSING} />
      {items.length > 0 && (
        <Box gap="between-md" pt="padding-3xl">
          <Heading.Xxs>Where your next payment goes</Heading.Xxs>
          <PaymentPieChart items={items} />
        </Box>
      )}
    </>
  );
}

export function MyLoanInfoSection(props: Props) {
  const [isOpen, setOpen] = useState(false);
  return (
    <DetailsCard>
      <LoanInfoBasic {...props} />
      {isOpen && <LoanInfoExpanded {...props} />}
      <ButtonLink
        content={isOpen ? 'View less' : 'View more'}
        color="primary"
        size="small"
        rightIcon={isOpen ? 'caret-up-bold' : 'caret-down-bold'}
        accessibilityLabel={isOpen ? 'View less loan details' : 'View more loan details'}
        aria-expanded={isOpen}
        accessibilityHint={isOpen ? 'Collapse loan details' : 'Expand loan details'}
        style={styles.toggle}
        onPress={() => setOpen(!isOpen)}
      />
    </DetailsCard>
  );
}

const styles = StyleSheet.create({
  legend: { flex: 1, minWidth: 170, gap: 8 },
  entry: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', columnGap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { flexShrink: 1, marginRight: 'auto' },
  toggle: { alignSelf: 'center', marginVertical: 8 },
});

import { formatAwardDollars } from '@core/features/awards/amounts';
import type { LeaseOption, PropertyFee } from '@core/features/lease-management/types';
import { type FeeCounts, useGetFeeValues, usePropertyFees } from '@core/features/leases/fees';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { SplitRow } from '@kit/layout/SplitRow';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { InnerContainer } from '../lease/parts/layout';
import { SummaryRow } from './summary';

const DEFAULT_MAX_COUNT = 9;
const FREQUENCIES: Record<string, string> = { monthly: '/mo', once: '\u00a0once' };

const CountButton = ({
  icon,
  label,
  isDisabled,
  onPress,
}: {
  icon: 'minus-bold' | 'plus-bold';
  label: string;
  isDisabled: boolean;
  onPress: () => void;
}) => (
  <PressTarget role="button" accessibilityLabel={label} isDisabled={isDisabled} reach={10} onPress={onPress}>
    <Box
      bg={isDisabled ? 'element/background/container-highest' : 'action/background/primary'}
      style={[styles.stepper, isDisabled && styles.disabled]}
    >
      <Icon token={icon} size="content-2xs" color={isDisabled ? undefined : 'action/foreground/content/on-primary'} />
    </Box>
  </PressTarget>
);

export const FeeRow = ({
  fee,
  dollars,
  count,
  onChange,
}: {
  fee: PropertyFee;
  dollars: number;
  count: number;
  onChange: (count: number) => void;
}) => (
  <SplitRow
    isOneStop={fee.isRequired}
    end={
      fee.isRequired ? (
        <Secondary.Xs>Required</Secondary.Xs>
      ) : (
        <Box flexDirection="row" alignItems="center" gap="between-md">
          <CountButton
            icon="minus-bold"
            label={`Remove ${fee.name}`}
            isDisabled={count <= 0}
            onPress={() => onChange(count - 1)}
          />
          <Strong.Xxs tabular aria-live="polite">
            {count}
          </Strong.Xxs>
          <CountButton
            icon="plus-bold"
            label={`Add ${fee.name}`}
            isDisabled={count >= (fee.maxCount ?? DEFAULT_MAX_COUNT)}
            onPress={() => onChange(count + 1)}
          />
        </Box>
      )
    }
  >
    <Label.Md>{fee.name}</Label.Md>
    <Secondary.Xs>{formatAwardDollars(dollars) + (FREQUENCIES[fee.frequencyCode] ?? '')}</Secondary.Xs>
  </SplitRow>
);

export function PropertyFeeCalculator({
  fees,
  counts,
  onChange,
}: {
  fees: PropertyFee[];
  counts: FeeCounts;
  onChange: (counts: FeeCounts) => void;
}) {
  const { totalMonthly, totalOneTime, getFeeAmount } = useGetFeeValues(fees, counts);
  return (
    <Box
      bg="element/background/surface"
      borderColor="element/foreground/contour/divider"
      radius="radius-md"
      style={styles.card}
    >
      <Box p="padding-3xl" gap="between-md">
        {fees.map((fee) => (
          <FeeRow
            key={fee.feeId}
            fee={fee}
            dollars={getFeeAmount(fee)}
            count={counts[fee.feeId] ?? 0}
            onChange={(count) => onChange({ ...counts, [fee.feeId]: count })}
          />
        ))}
      </Box>
      <Divider />
      <View accessible style={styles.extras}>
        <Secondary.Sm style={styles.label}>Extras</Secondary.Sm>
        <Strong.Xxs tabular>{formatAwardDollars(totalMonthly)}/mo</Strong.Xxs>
        <Box bg="element/foreground/contour/divider" w={1} h={20} />
        <Strong.Xxs tabular>{formatAwardDollars(totalOneTime)} once</Strong.Xxs>
      </View>
    </Box>
  );
}

/** The calculator, and what the lease comes to with the member's extras. */
export function MonthlyCost({ fees, option }: { fees: PropertyFee[]; option: LeaseOption }) {
  const { virtualFeeCounts, setVirtualFeeCounts, currentRentInDollars, totalRentWithFees, updatedFeesFiltered } =
    usePropertyFees({
      fees,
      currentRentCents: option.monthlyRentCents,
      totalRentWithFeesCents: option.totalRentWithFeesCents,
    });
  const { totalOneTime } = useGetFeeValues(fees, virtualFeeCounts);
  const monthlyTotal = totalRentWithFees - totalOneTime;
  // Required fees too, which the extras leave out.
  const dueOnceCents = updatedFeesFiltered
    .filter(({ frequencyCode }) => frequencyCode === 'once')
    .reduce((total, { amountCents }) => total + amountCents, 0);
  const firstMonth = dueOnceCents > 0 ? formatAwardDollars(monthlyTotal + dueOnceCents / 100) : undefined;
  // Without the rent, the total would be that of the fees.
  if (fees.length === 0 || option.monthlyRentCents === undefined || option.totalRentWithFeesCents === undefined)
    return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Estimate your costs" />
      <PropertyFeeCalculator fees={fees} counts={virtualFeeCounts} onChange={setVirtualFeeCounts} />
      <InnerContainer gap="between-sm">
        <SummaryRow label="Rent" amount={formatAwardDollars(currentRentInDollars)} frequency="/mo" />
        {updatedFeesFiltered.map(({ feeId, name, amountCents, frequencyCode }) => (
          <SummaryRow
            key={feeId}
            label={name}
            amount={formatAwardDollars(amountCents / 100)}
            frequency={FREQUENCIES[frequencyCode]}
          />
        ))}
        <Divider />
        <Box {...liveRegion} gap="between-sm">
          <SummaryRow label="Monthly total" amount={formatAwardDollars(monthlyTotal)} />
          {firstMonth && <SummaryRow label="First month" amount={firstMonth} />}
          <Announcement>
            {`Monthly total ${formatAwardDollars(monthlyTotal)}${firstMonth ? `, first month ${firstMonth}` : ''}`}
          </Announcement>
        </Box>
      </InnerContainer>
      <Secondary.Xs>This is an estimate. To add extras to your lease, contact your leasing office.</Secondary.Xs>
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderWidth: StyleSheet.hairlineWidth },
  stepper: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
  extras: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  label: { flexGrow: 1 },
});

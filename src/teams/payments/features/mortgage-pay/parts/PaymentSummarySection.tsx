import type { BreakdownLine } from '@core/features/mortgage/amounts';
import type { useMortgageFees } from '@core/features/mortgage/use-mortgage-fees';
import { lineOneSelector } from '@core/features/residence/selectors';
import { capitalizeName } from '@core/services/format/names';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Divider } from '@kit/layout/Divider';
import { ValueLine } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { BreakdownLines, DetailItem, DetailsCard, PointsEarnedItem } from '../../mortgage/parts/details';

const AddressSection = ({ propertyHeader }: { propertyHeader: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-xl">
    <Thumbnail icon="house-simple-fill" size="sm" />
    <Strong.Xxs style={{ flexShrink: 1 }}>{propertyHeader}</Strong.Xxs>
  </Box>
);

const LoadingRow = () => (
  <ValueLine label={<Skeleton width={120} height={14} />} value={<Skeleton width={64} height={14} />} />
);

interface Props {
  lines: BreakdownLine[];
  fees: ReturnType<typeof useMortgageFees>;
  totalLabel: string;
  total: number;
  estimatedPoints: number;
  /** The total is about to change. */
  isLoading?: boolean;
  /** The loan's fees. */
  children?: ReactNode;
}

export function PaymentSummarySection({ lines, fees, totalLabel, total, estimatedPoints, isLoading, children }: Props) {
  const address = capitalizeName(useSelector(lineOneSelector));
  const isWaived = fees.appliedFee === 0;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Summary" />
      <DetailsCard>
        <AddressSection propertyHeader={address} />
        <Box pb="padding-md">
          <BreakdownLines lines={lines} />
          {children}
          {isLoading && <LoadingRow />}
          {!isLoading && fees.displayFee && (
            <ValueLine
              label={`${fees.paymentTypeLabel} fee`}
              value={isWaived ? `${fees.grossAppliedFeeFormatted} waived` : fees.appliedFeeFormatted}
              valueColor={isWaived ? 'validation/foreground/content/success' : undefined}
            />
          )}
        </Box>
        <Divider />
        <View {...liveRegion}>
          <DetailItem
            label={totalLabel}
            value={toCurrencyString(total)}
            loading={isLoading}
            isLast={estimatedPoints === 0}
          />
          <Announcement>{!isLoading && `${totalLabel} ${toCurrencyString(total)}`}</Announcement>
        </View>
        {estimatedPoints > 0 && <PointsEarnedItem points={estimatedPoints} />}
      </DetailsCard>
    </Box>
  );
}

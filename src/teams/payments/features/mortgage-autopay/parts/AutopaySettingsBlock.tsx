import { usePaymentBreakdownLineItems } from '@core/features/mortgage/amounts';
import type { PaymentBreakdown } from '@core/features/mortgage/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import {
  DetailItem,
  DetailItemTwoLine,
  DetailRow,
  DetailsCard,
  TotalWithBreakdown,
  ZelkPointsValueItem,
} from '../../mortgage/parts/details';

const LOADER_ROWS = [1, 2, 3, 4, 5, 6, 7];

export const AutopaySettingsBlockLoader = () => (
  <DetailsCard>
    <Rows>
      {LOADER_ROWS.map((row) => (
        <Box key={row} py="padding-xl">
          <Skeleton height={20} borderRadius={4} />
        </Box>
      ))}
    </Rows>
  </DetailsCard>
);

const EstimatedPointsValueItem = ({ points }: { points: string }) => (
  <DetailRow label="Estimated points" labelLine2="earned" isLast>
    <ZelkPointsValueItem value={formatNumber(points)} />
    <Secondary.Xs>per month</Secondary.Xs>
  </DetailRow>
);

interface Props {
  recurringPaymentDate: string;
  firstPaymentDate: string;
  totalPaymentAmount: number;
  transactionFee: number;
  paymentMethodLabel: string;
  paymentMethodDetails: string;
  /** Absent where they depend on what the member buys until then. */
  estimatedPoints?: string;
  breakdown?: PaymentBreakdown;
  /** Absent when Zelk Cash doesn't apply to the method. */
  useZelkCash?: boolean;
}

export function AutopaySettingsBlock(props: Props) {
  const { breakdown, transactionFee, useZelkCash, estimatedPoints, ...autopay } = props;
  const lines = usePaymentBreakdownLineItems({ breakdown, feesAmount: transactionFee });
  // With Zelk Cash, the points depend on how much of it the member has by then.
  const points = useZelkCash ? undefined : estimatedPoints;
  return (
    <DetailsCard>
      <DetailItem label="Payment day" value={autopay.recurringPaymentDate} />
      <DetailItem label="First payment" value={autopay.firstPaymentDate} />
      <TotalWithBreakdown label="Monthly total" amount={autopay.totalPaymentAmount} lines={lines} />
      <DetailItemTwoLine
        label="Payment method"
        valueLine1={autopay.paymentMethodLabel}
        valueLine2={autopay.paymentMethodDetails}
      />
      {useZelkCash !== undefined && (
        <DetailItem label="Use Zelk Cash" value={useZelkCash ? 'On' : 'Off'} isLast={!points} />
      )}
      {points && <EstimatedPointsValueItem points={points} />}
    </DetailsCard>
  );
}

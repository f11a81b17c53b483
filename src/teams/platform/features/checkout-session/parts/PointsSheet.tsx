import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import { PointsPaymentSelector } from '@app/teams/platform/features/checkout-core/parts/PointsPaymentSelector';
import type { DEFAULT_REWARDS_COPY } from '@core/features/checkout/copy';
import { buildAllLinesPointsAllocation, buildAmountPointsAllocation } from '@core/features/checkout/rules';
import type { CheckoutLineItem, PointsAllocation } from '@core/features/checkout/types';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { asCents, asPoints } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type RefObject, useState } from 'react';
import { ChoiceError } from './rows';

interface Props {
  lineItems: readonly CheckoutLineItem[];
  /** What a number of points takes off, by the order's own prices. */
  centsOf: (points: number) => number;
  copy: typeof DEFAULT_REWARDS_COPY;
  /** Resolves to the message when the points were refused: the sheet then stays. */
  onApply: (allocation: PointsAllocation, valueCents: number) => Promise<string | undefined>;
}

export const PointsSheet = ({ ref, ...props }: Props & { ref: RefObject<SheetHandle | null> }) => (
  <SheetPartial
    ref={ref}
    toolbar={{ mainContent: <Heading.Xs>{props.copy.zelkPointsTitle}</Heading.Xs> }}
    testID="points-sheet"
  >
    <Choice {...props} close={() => ref.current?.close()} />
  </SheetPartial>
);

function Choice(props: Props & { close: () => void }) {
  const { lineItems, centsOf, copy } = props;
  const { loyaltyUser, availablePoints, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const balance = loyaltyUser && availablePoints;
  const needed = buildAllLinesPointsAllocation(lineItems).pointsAmount;
  const most = asPoints(Math.min(balance ?? 0, needed));
  const valueCents = asCents(centsOf(most));

  if (hasLoyaltyUserBasicError)
    return <BalanceNotLoaded balance="points" title={copy.zelkPointsTitle} onRetry={refetch} />;
  if (balance === undefined) return <Skeleton height={124} borderRadius={16} />;
  // Nobody gives away points without seeing what for.
  if (most > 0 && valueCents <= 0) return <ChoiceError>{copy.zelkPointsUnavailable}</ChoiceError>;
  // A choice is made on one slider: when another number of points can be used, it begins anew.
  return <Amount key={most} {...props} balance={balance} maximum={{ points: most, valueCents }} />;
}

interface AmountProps extends Props {
  balance: number;
  maximum: PointsSelection;
  close: () => void;
}

function Amount({ lineItems, copy, balance, maximum, onApply, close }: AmountProps) {
  const [chosen, setChosen] = useState(NO_POINTS);
  const [isSettled, setIsSettled] = useState(true);
  const { isRunning: isApplying, run } = useTask();
  const { error, setError } = useCheckoutError(undefined, { details: chosen.points });

  async function apply() {
    setError(undefined);
    const message = await onApply(buildAmountPointsAllocation(lineItems, chosen.points), chosen.valueCents);
    if (message) setError(message);
    else close();
  }

  return (
    <Box gap="between-md">
      <PointsPaymentSelector
        title="Points"
        balance={balance}
        maximum={maximum}
        value={chosen}
        onSlidingComplete={setChosen}
        onSettledChange={setIsSettled}
      />
      <ChoiceError>{error}</ChoiceError>
      <Button
        content={copy.applyPoints}
        size="large"
        behavior="fill"
        offReason={chosen.points === 0 && 'Choose how many points to use'}
        isLoading={isApplying || !isSettled}
        onPress={() => void run(apply)}
      />
    </Box>
  );
}

import { PointsField } from '@app/shared/loyalty/PointsField';
import { useCustomPoints } from '@app/teams/payments/features/pay-with-points/use-housing-pay-with-points';
import { RENT_CREDIT_QUERY } from '@core/features/rent-credits/content';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { Box } from '@kit/styles/Box';
import { type Ref, useState } from 'react';
import RentCreditOptions from './RentCreditOptions';

interface Props {
  ref: Ref<SheetHandle>;
  /** What the payment has already. */
  points: number;
  /** In dollars. */
  paymentAmount: number;
  mostPoints: number;
  onApply: (points: number) => void;
}

/** Nobody has more, and a longer number would not be read right. */
const MOST_DIGITS = 999_999_999;

function Entry({ points: applied, paymentAmount, mostPoints, onApply }: Omit<Props, 'ref'>) {
  const { availablePoints, cashValue, error, hasFailed, handleConvert } = useCustomPoints(paymentAmount);
  const [points, setPoints] = useState(applied);
  // What the payment has already was valued before.
  const [valued, setValued] = useState<number | undefined>(applied);

  function enter(next: number) {
    setPoints(next);
    setValued(undefined);
    void handleConvert(next).then((answer) => answer && setValued(next));
  }

  // The value and the complaint belong to the number that they were worked out for.
  const isCurrent = valued === points;
  const worth = isCurrent && cashValue > 0 ? `${toCurrencyString(cashValue)} off this payment` : undefined;
  return (
    <Box gap="between-lg">
      <RentCreditOptions availablePoints={availablePoints} mostPoints={mostPoints} selected={points} onSelect={enter} />
      <PointsField
        points={points}
        onPointsChange={enter}
        shouldRejectPointsChange={(next, { isDeleting }) => !isDeleting && next > MOST_DIGITS}
        helperText={worth ?? `You have ${formatNumber(availablePoints)} points`}
      />
      {isCurrent && hasFailed ? (
        <>
          <ErrorText>{error}</ErrorText>
          <Button content="Try again" size="large" behavior="fill" onPress={() => enter(points)} />
        </>
      ) : (
        <Button
          content={points > 0 ? 'Use these points' : 'Don’t use points'}
          size="large"
          behavior="fill"
          isLoading={points > 0 && !isCurrent}
          offReason={points > 0 && error}
          onPress={() => onApply(points)}
        />
      )}
      <Secondary.Xs>Starting at 1,000 points. They’re redeemed when you pay.</Secondary.Xs>
    </Box>
  );
}

/** An exact number of points, for who doesn't want to aim with the slider. */
export function PayWithPointsDrawer({ ref, ...entry }: Props) {
  // The suggestions: if they came once the sheet is open, they would take the field's place under the finger.
  useContentQuery(RENT_CREDIT_QUERY, { useCache: true });
  return (
    <TitledSheet ref={ref} title="Use points">
      <Entry {...entry} />
    </TitledSheet>
  );
}

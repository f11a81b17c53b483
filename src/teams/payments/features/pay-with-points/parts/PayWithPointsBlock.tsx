import { MIN_POINTS } from '@app/teams/payments/features/pay-with-points/rules';
import {
  useHousingPayWithPoints,
  useRentCreditConversion,
} from '@app/teams/payments/features/pay-with-points/use-housing-pay-with-points';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { calculateSliderStep, estimateSelection } from '@core/features/points-to-cash/rules';
import { getErrorMessage } from '@core/services/errors/error-checks';
import {
  asDollars,
  asPoints,
  convertCentsToDollar,
  convertDollarsToCentsTyped,
  ZERO_CENTS,
} from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Slider } from '@kit/controls/steppers/Slider';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PayWithPointsDrawer } from './PayWithPointsDrawer';

/** Points never pay more than the rent itself, and never more than there are. */
function useMostPoints(amount: number, availablePoints: number) {
  const price = useRentCreditConversion(amount);
  const most = Math.min(availablePoints, price.pointsAmount);
  const value = useRentCreditConversion(0, most);
  return {
    points: asPoints(most),
    valueCents: convertDollarsToCentsTyped(asDollars(value.pointsValue)),
    isFetching: price.isFetching || value.isFetching,
    retry: price.retry ?? value.retry,
    error: price.error ?? value.error,
  };
}

interface Props {
  /** What the points are worth about, in dollars, from the first move until the payment has them; then nothing. */
  onMove: (value?: number) => void;
}

/** Lets points pay part of the rent. */
export function PayWithPointsBlock({ onMove }: Props) {
  const { paymentAmountInCents } = usePaymentForm();
  const { points, pointsValueInCents, availablePoints, error, choose } = useHousingPayWithPoints();
  const [moving, setMoving] = useState<number>();
  const turn = useRef(0);
  const drawer = useZelkSheet();
  const amount = convertCentsToDollar(paymentAmountInCents);
  const most = useMostPoints(amount, availablePoints);

  const drop = useEffectEvent(() => {
    turn.current += 1;
    onMove();
  });
  // A move that isn't finished goes with the slider.
  useEffect(() => () => drop(), []);

  const estimate = (chosen: number) => estimateSelection(chosen, most)?.valueCents ?? ZERO_CENTS;

  function slide(next: number) {
    turn.current += 1;
    setMoving(next);
    onMove(convertCentsToDollar(estimate(next)));
  }

  async function settle(next: number) {
    const wanted = next === 0 ? 0 : Math.max(next, Math.min(MIN_POINTS, most.points));
    slide(wanted);
    const own = turn.current;
    await choose(wanted);
    if (turn.current !== own) return;
    setMoving(undefined);
    onMove();
  }

  if (availablePoints < MIN_POINTS) return null;
  const shown = moving ?? points;
  const worth = moving === undefined ? pointsValueInCents : estimate(moving);
  const off = convertCentsToDollar(worth);
  const isOff = most.points < MIN_POINTS || most.valueCents <= 0;
  const retry = isOff ? most.retry : undefined;

  function describeLimit() {
    if (!isOff) return `of ${formatNumber(availablePoints)} points`;
    if (retry) return getErrorMessage(most.error, 'We couldn’t check your points.');
    return most.isFetching ? 'Checking your points…' : 'This payment is too small for points.';
  }

  return (
    <Card layout="dense">
      <View style={styles.block}>
        <Row justifyContent="space-between" style={styles.line}>
          <Strong.Xxs>Use points</Strong.Xxs>
          <ButtonLink
            size="small"
            content={shown > 0 ? formatNumber(shown) : 'Enter points'}
            accessibilityLabel={`Enter points, now ${formatNumber(shown)}`}
            onPress={drawer.open}
            style={styles.points}
          />
        </Row>
        <Slider
          value={shown}
          max={Math.max(most.points, 1)}
          step={calculateSliderStep(most.points)}
          isDisabled={isOff}
          onValueChange={slide}
          onSlidingComplete={(next) => void settle(next)}
          accessibilityLabel="Points to use"
          accessibilityValueText={`${formatNumber(shown)} points, ${toCurrencyString(off)} off`}
        />
        <Row accessible={!retry} justifyContent="space-between" style={styles.line}>
          <Secondary.Xs tabular>{describeLimit()}</Secondary.Xs>
          {retry && <RetryButton size="small" color="secondary" onRetry={retry} />}
          <Label.Sm tabular color={worth > 0 ? 'validation/foreground/content/success' : SECONDARY_COLOR}>
            {worth > 0 ? formatDeduction(off) : toCurrencyString(off)}
          </Label.Sm>
        </Row>
        <ErrorText>{moving === undefined ? error : undefined}</ErrorText>
      </View>
      <PayWithPointsDrawer
        ref={drawer.ref}
        points={points}
        paymentAmount={amount}
        mostPoints={most.points}
        onApply={(next) => {
          drawer.close();
          void settle(next);
        }}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  points: { alignSelf: 'center' },
  block: { gap: 4, marginVertical: -2 },
  /** With larger text, what has no room beside its label goes below. */
  line: { flexWrap: 'wrap', columnGap: 12 },
});

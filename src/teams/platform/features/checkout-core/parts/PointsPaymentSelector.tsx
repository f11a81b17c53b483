/*
 * Draws a slider for points, with their number, their worth and a line about the limit. While the
 * finger moves, positions go to the selection hook through slide; letting go calls release, which
 * has the points priced. What is shown comes back from the hook's selection and not from the
 * slider, so a correction or a failed price moves the handle too. Without a maximum above zero, a
 * still track takes the slider's place.
 */
import { calculateSliderStep, NO_POINTS } from '@core/features/points-to-cash/rules';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Slider } from '@kit/controls/steppers/Slider';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import type { MostPoints } from '../use-fitting-points';
import { type PointsSelectionInput, usePointsSelection } from '../use-points-selection';
import { SliderContainer, SliderHandle, SliderInactiveTrack } from './slider-parts';

interface Props extends Omit<PointsSelectionInput, 'maximum'>, MostPoints {
  /** The member's whole balance, when they can't use all of it here. */
  balance?: number;
  /**
   * Also the name that the slider has for screen readers.
   */
  title?: string;
}

/** The part of the slider that stands for points beyond the maximum; small enough to leave room for the finger. */
const shareBeyond = (maximum: number, balance: number) =>
  balance > maximum ? Math.min(0.2, 1 - maximum / balance) : 0;

/** Lets the member choose how many points to use. */
export function PointsPaymentSelector({ title = 'Use points', balance = 0, retry, ...input }: Props) {
  // A missing maximum means that it is still being worked out. The hook and slider get zero points
  // meanwhile, while input.maximum stays undefined so that the text below can tell "checking" from
  // a real limit of 0.
  const { maximum = NO_POINTS } = input;
  const { selection, hasFailed, slide, release, clear } = usePointsSelection({ ...input, maximum });
  const points = formatNumber(selection.points);
  const value = formatCents(selection.valueCents);
  // With a maximum of 1000, a balance of 1100 gives a share of about 0.09, and one of 5000 would
  // give 0.8 but is held at 0.2. A balance no higher than the maximum, such as the default 0,
  // gives none.
  const beyond = shareBeyond(maximum.points, balance);

  // The order matters: points that couldn't be checked come before a price that failed, and both
  // come before the limit, which would otherwise hide them.
  function describeLimit() {
    if (retry) return 'We couldn’t check your points.';
    if (hasFailed) return 'We couldn’t price these points. Please choose them again.';
    return input.maximum ? `of ${formatNumber(maximum.points)} points` : 'Checking your points…';
  }

  // The slider's part and the part beyond it share the width as 1 − beyond to beyond, so the
  // handle at its maximum stops where the inactive track begins.
  return (
    <Box>
      <Row accessible justifyContent="space-between" style={[styles.labels, styles.wrapping]}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <Strong.Xxs tabular>{points}</Strong.Xxs>
      </Row>
      {maximum.points > 0 ? (
        <SliderContainer>
          <Slider
            style={{ flexGrow: 1 - beyond, flexBasis: 0 }}
            value={selection.points}
            max={maximum.points}
            step={calculateSliderStep(maximum.points)}
            onValueChange={slide}
            onSlidingComplete={(points) => void release(points)}
            accessibilityLabel={title}
            accessibilityValueText={`${points} points, ${value} off`}
          />
          {beyond > 0 && <SliderInactiveTrack fraction={beyond} color="element/background/container" />}
        </SliderContainer>
      ) : (
        <SliderContainer aria-hidden>
          <SliderHandle />
          <SliderInactiveTrack fraction={1} color="element/background/container-high" />
        </SliderContainer>
      )}
      <Row justifyContent="space-between" style={[styles.labels, styles.summary]}>
        <Row style={styles.limit}>
          <Secondary.Xs tabular>{describeLimit()}</Secondary.Xs>
          {retry && <RetryButton size="small" color="secondary" onRetry={retry} />}
          {selection.points > 0 && (
            <ButtonLink content="Clear" size="small" accessibilityLabel="Clear points" onPress={clear} />
          )}
        </Row>
        {/* Nothing is taken off yet. */}
        {selection.points === 0 ? (
          <Label.Sm tabular color={SECONDARY_COLOR}>
            {value}
          </Label.Sm>
        ) : (
          <Label.Sm tabular color="validation/foreground/content/success" style={styles.value}>
            {`−${value}`}
          </Label.Sm>
        )}
      </Row>
    </Box>
  );
}

const styles = StyleSheet.create({
  labels: { gap: 12 },
  wrapping: { flexWrap: 'wrap', rowGap: 0 },
  /** As high as the link that appears in it, so that nothing moves under the finger. */
  summary: { minHeight: 26 },
  limit: { flexWrap: 'wrap', flexShrink: 1, columnGap: 12 },
  value: { flexShrink: 0 },
});

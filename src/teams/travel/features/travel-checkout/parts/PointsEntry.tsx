import { getAmountError, usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { wholeDigits } from '@core/services/format/decimals';
import { asDollars, asPoints } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { SELECTS_ON_FOCUS } from '@kit/controls/text-entries/selects-on-focus';
import { useWholeNumberText } from '@kit/controls/text-entries/use-whole-number-text';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import { Heading } from '@kit/typography/families';
import { getAdjustedFontSize, getAdjustedLineHeight } from '@kit/typography/text-scale';
import { useKeptCaret } from '@platform/keyboard/use-kept-caret';
import { formatPoints } from '@travel/amounts';
import { useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputInstance } from 'react-native';
import { formatNumberWithCommas } from '../rules';
import { useTravelCreditsContext } from '../TravelCreditsProvider';
import { type PointsOrder, useAppliedPoints, usePointsLimits } from '../use-points-limits';

/** How far the typed points grow with the reader's text size. */
const MOST_GROWTH = 1.5;

function EntryForm({ onDone, ...order }: PointsOrder & { onDone: () => void }) {
  const { color } = useZelkTheme().newTheme;
  const { setEnabledPoints } = useTravelCreditsContext();
  const { useCase, available, isBalanceKnown, minimum, maximum, retry, error: limitError } = usePointsLimits(order);
  const { points: applied } = useAppliedPoints(order);
  const [text, setText] = useState(applied > 0 ? formatNumberWithCommas(String(applied)) : '');
  const field = useRef<TextInputInstance>(null);
  const entry = useWholeNumberText(text, (typed) =>
    setText(formatNumberWithCommas(wholeDigits(typed).replace(/^0+/, ''))),
  );
  const keepCaret = useKeptCaret(field as never, entry.value);
  const points = Number(text.replace(/\D/g, ''));
  const { dollars, hasPriceError, priceError, retryPrice } = usePointsRedemption(points, useCase);

  function getError() {
    if (points === 0 || maximum === undefined) return undefined;
    if (points > maximum && maximum < available) return `This booking takes up to ${formatPoints(maximum)}.`;
    return getAmountError(points, minimum, available);
  }
  const error = getError();
  // Without points there is nothing to price: a member can always take them off and pay by card.
  const tryAgain = points > 0 ? (retry ?? (hasPriceError ? retryPrice : undefined)) : undefined;

  function apply() {
    if (dollars === undefined) return;
    setEnabledPoints(asPoints(points), asDollars(dollars));
    onDone();
  }

  return (
    <Box gap="between-lg">
      <Heading.Md>Use points</Heading.Md>
      <Box alignItems="center" gap="between-xs">
        <TextInput
          ref={field}
          aria-label="Points to use"
          inputMode="numeric"
          autoFocus
          {...SELECTS_ON_FOCUS}
          maxLength={11}
          placeholder="0"
          placeholderTextColor={color['element/foreground/content/on-surface-alternate']}
          {...entry}
          onChange={keepCaret}
          maxFontSizeMultiplier={MOST_GROWTH}
          style={[styles.amount, { color: color['element/foreground/content/on-surface'] }]}
        />
        <Secondary.Sm aria-live="polite">
          {points > 0 && dollars !== undefined ? `${toCurrencyString(dollars)} off` : 'points'}
        </Secondary.Sm>
        {maximum !== undefined && (
          <ButtonLink
            content={`Use maximum (${formatNumber(maximum)})`}
            onPress={() => setText(formatNumberWithCommas(String(maximum)))}
            style={styles.link}
          />
        )}
      </Box>
      {isBalanceKnown && (
        <Secondary.Sm style={styles.centered}>You have {formatPoints(available)} available</Secondary.Sm>
      )}
      <ErrorText>
        {tryAgain && getErrorMessage(retry ? limitError : priceError, 'We couldn’t price these points.')}
      </ErrorText>
      {tryAgain ? (
        <RetryButton size="large" behavior="fill" onRetry={tryAgain} />
      ) : (
        <Button
          content={points === 0 ? 'Don’t use points' : 'Apply'}
          size="large"
          behavior="fill"
          offReason={error}
          isLoading={dollars === undefined || (points > 0 && maximum === undefined)}
          onPress={apply}
        />
      )}
    </Box>
  );
}

/** The row that applies points to an order, for a `RowGroup`. */
export function PointsEntry(order: PointsOrder) {
  const sheet = useZelkSheet();
  const [openings, setOpenings] = useState(0);
  const { areCreditsUnknown } = useTravelCreditsContext();
  const { points, pointsValue } = useAppliedPoints(order);
  const { available, isBalanceKnown, minimum, maximum, retry } = usePointsLimits(order);

  const canApply = retry !== undefined || (maximum ?? available) >= minimum;

  function describe() {
    if (points > 0) return `${formatPoints(points)} for ${toCurrencyString(pointsValue)} off`;
    if (!isBalanceKnown) return undefined;
    if (available < minimum) return `You have ${formatPoints(available)}. It takes at least ${formatPoints(minimum)}.`;
    return canApply ? `${formatPoints(available)} available` : `Only for orders of ${formatPoints(minimum)} or more`;
  }
  return (
    <>
      {/* The switches of the credits above would take its place under the finger. Most members have one. */}
      {areCreditsUnknown ? (
        <LoadingRows count={2} />
      ) : (
        <LinkRow
          icon="zelk-coins-fill"
          title="Use points"
          note={describe()}
          isDisabled={!canApply}
          onPress={() => {
            setOpenings(openings + 1);
            sheet.open();
          }}
        />
      )}
      <SheetPartial ref={sheet.ref} accessibilityLabel="Use points">
        <EntryForm key={openings} {...order} onDone={sheet.close} />
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({
  amount: {
    fontFamily: FONT.medium,
    fontSize: getAdjustedFontSize(36, MOST_GROWTH),
    fontWeight: '500',
    lineHeight: getAdjustedLineHeight(44, MOST_GROWTH),
    textAlign: 'center',
    width: '100%',
    minHeight: 52,
    outlineWidth: 0,
  },
  link: { alignSelf: 'center' },
  centered: { textAlign: 'center' },
});

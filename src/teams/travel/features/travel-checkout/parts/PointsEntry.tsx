import { useLazyGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { getAmountError, usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { asDollars, asPoints, type DollarAmount, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { LinkRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import { Heading } from '@kit/typography/families';
import { getAdjustedFontSize, getAdjustedLineHeight } from '@kit/typography/text-scale';
import { formatPoints } from '@travel/amounts';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { formatNumberWithCommas, getConversionUseCase } from '../rules';
import { useTravelCreditsContext } from '../TravelCreditsProvider';

interface Order {
  bookingType: CheckoutBookingTypes;
  /** What points can pay, in US dollars: the total after credits. */
  total: DollarAmount;
}

/** The most and the fewest points that an order takes. `maximum` is undefined until it is known. */
export function usePointsLimits({ bookingType, total }: Order) {
  const useCase = getConversionUseCase(bookingType);
  const { loyaltyUser, availablePoints: available, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const { neededPoints, isLoading, retry } = useCashToPoints({
    useCase,
    cash: asDollars(total),
    skip: total <= 0,
  });
  const isBalanceKnown = loyaltyUser !== undefined;
  const isKnown = !isLoading && isBalanceKnown && (neededPoints > 0 || total <= 0);
  return {
    useCase,
    available,
    isBalanceKnown,
    minimum: getMiniumPointsForSelector(useCase),
    maximum: isKnown ? asPoints(total > 0 ? Math.min(available, neededPoints) : 0) : undefined,
    /** Asks again. Undefined unless a request has failed. */
    retry: !isBalanceKnown && hasLoyaltyUserBasicError ? refetch : retry,
  };
}

/** Keeps the chosen points inside what the order takes, whatever else the member changes. */
function usePointsBounds({ total, ...order }: Order) {
  const { enabledPoints, setEnabledPoints } = useTravelCreditsContext();
  const { maximum, minimum, useCase } = usePointsLimits({ total, ...order });
  const [convert] = useLazyGetConversionRateQuery();
  const clear = () => setEnabledPoints(ZERO_POINTS, ZERO_DOLLARS);

  const fitToOrder = useEffectEvent(async (isCurrent: () => boolean) => {
    if (enabledPoints <= 0) return;
    if (total <= 0) return clear();
    if (maximum === undefined || enabledPoints <= maximum) return;
    if (maximum < minimum) return clear();
    const { pointsValue } = await convert({ pointAmount: maximum, useCase })
      .unwrap()
      .catch(() => ({ pointsValue: undefined }));
    if (!isCurrent()) return;
    // Without a value the surplus can't stay applied.
    if (typeof pointsValue !== 'number') clear();
    else setEnabledPoints(maximum, asDollars(pointsValue));
  });
  useEffect(() => {
    let isCurrent = true;
    void fitToOrder(() => isCurrent);
    return () => {
      isCurrent = false;
    };
  }, [total, maximum, minimum, enabledPoints]);
}

function EntryForm({ onDone, ...order }: Order & { onDone: () => void }) {
  const { color } = useZelkTheme().newTheme;
  const { enabledPoints, setEnabledPoints } = useTravelCreditsContext();
  const { useCase, available, isBalanceKnown, minimum, maximum, retry } = usePointsLimits(order);
  const [text, setText] = useState(enabledPoints > 0 ? formatNumberWithCommas(String(enabledPoints)) : '');
  const points = Number(text.replace(/\D/g, ''));
  const { dollars, hasPriceError, retryPrice } = usePointsRedemption(points, useCase);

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
          aria-label="Points to use"
          inputMode="numeric"
          autoFocus
          maxLength={11}
          placeholder="0"
          placeholderTextColor={color['element/foreground/content/on-surface-alternate']}
          value={text}
          onChangeText={(typed) => {
            const digits = typed.replace(/\D/g, '').replace(/^0+/, '');
            setText(formatNumberWithCommas(digits));
          }}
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
      <ErrorText>{tryAgain ? 'We couldn’t price these points.' : undefined}</ErrorText>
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
export function PointsEntry(order: Order) {
  const sheet = useZelkSheet();
  const [openings, setOpenings] = useState(0);
  const { enabledPoints, enabledPointsInDollars } = useTravelCreditsContext();
  const { available, isBalanceKnown, minimum, maximum, retry } = usePointsLimits(order);
  usePointsBounds(order);

  const canApply = retry !== undefined || (maximum ?? available) >= minimum;

  function describe() {
    if (enabledPoints > 0) return `${formatPoints(enabledPoints)} for ${toCurrencyString(enabledPointsInDollars)} off`;
    if (!isBalanceKnown) return undefined;
    if (available < minimum) return `You have ${formatPoints(available)}. It takes at least ${formatPoints(minimum)}.`;
    return canApply ? `${formatPoints(available)} available` : `Only for orders of ${formatPoints(minimum)} or more`;
  }
  return (
    <>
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
      <SheetPartial ref={sheet.ref} accessibilityLabel="Use points">
        <EntryForm key={openings} {...order} onDone={sheet.close} />
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({
  amount: {
    fontFamily: FONT.medium,
    fontSize: getAdjustedFontSize(36, 1.5),
    fontWeight: '500',
    lineHeight: getAdjustedLineHeight(44, 1.5),
    textAlign: 'center',
    width: '100%',
    minHeight: 52,
    outlineWidth: 0,
  },
  link: { alignSelf: 'center' },
  centered: { textAlign: 'center' },
});

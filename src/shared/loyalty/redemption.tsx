import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import type { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { usePointsToCash } from '@core/features/points-to-cash/use-points-to-cash';
import type { PointsOption } from '@core/features/rent-credits/content';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { WarningIcon } from '@kit/icons/fixed-drawings';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { useTextScale } from '@kit/typography/text-scale';
import { StyleSheet } from 'react-native';

/** What “100,000” takes at the usual text size. */
const AMOUNT_WIDTH = 70;

interface Choice {
  pointsToUse: number;
  setPointsToUse: (points: number) => void;
  useCase: ConvertPointsUseCase;
}

function SuggestionTile({ pointAmount, pointsToUse, setPointsToUse, useCase }: Choice & { pointAmount: number }) {
  const { creditValue } = usePointsToCash({ useCase, pointsToUse: pointAmount });
  const minWidth = AMOUNT_WIDTH * useTextScale();
  const isChosen = pointsToUse === pointAmount;
  return (
    <PressTarget
      role="radio"
      aria-checked={isChosen}
      onPress={() => setPointsToUse(pointAmount)}
      style={[styles.tile, { minWidth }]}
    >
      <Box
        bg="element/background/surface"
        borderColor={isChosen ? 'element/foreground/content/on-surface' : 'element/foreground/contour/divider'}
        radius="radius-lg"
        style={styles.face}
      >
        <Strong.Xs tabular>{formatPoints(pointAmount)}</Strong.Xs>
        <Secondary.Xs tabular>{creditValue ? toCurrencyString(creditValue) : 'points'}</Secondary.Xs>
      </Box>
    </PressTarget>
  );
}

/** Three amounts of points, each with its value. With larger text, those without room go to a further line. */
export function SuggestionTiles({ suggestion: { min, mid, max }, ...choice }: Choice & { suggestion: PointsOption }) {
  return (
    <Box role="radiogroup" aria-label="Suggested amounts" flexDirection="row" flexWrap="wrap" gap="between-sm">
      {[...new Set([min, mid, max])].map((amount) => (
        <SuggestionTile key={amount} pointAmount={amount} {...choice} />
      ))}
    </Box>
  );
}

function FailureIcon() {
  const { color } = useZelkTheme().newTheme;
  return <WarningIcon type="triangle" width={20} height={20} color={color['validation/foreground/content/error']} />;
}

interface RedemptionFailure {
  /** For whoever has left the page. */
  title: string;
  error: unknown;
  /** Of the general text. A reason that the service gives has the usual time to be read. */
  duration: number;
  isLater?: boolean;
}

/** Why the points weren’t redeemed: in a toast, and at the button until the member chooses another amount. */
export function useRedemptionFailure(points: number) {
  const showRefusal = useRefusalNotice();
  const { error: message, setError } = useCheckoutError(undefined, { details: points });
  return {
    message,
    forget: () => setError(undefined),
    show({ title, error, duration, isLater = false }: RedemptionFailure) {
      const reason = getErrorMessage(error);
      const text = reason || `Could not process redemption. Please try again${isLater ? ' later' : ''}.`;
      setError(text);
      if (showRefusal(title, reason)) return;
      showToast({
        id: 'redemption-failure',
        title: text,
        type: 'negative',
        animationType: 'TOP',
        duration: reason ? undefined : duration,
        icon: <FailureIcon />,
      });
    },
  };
}

const styles = StyleSheet.create({
  tile: { flex: 1 },
  face: { alignItems: 'center', justifyContent: 'center', minHeight: 64, borderWidth: 1.5 },
});

import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Amount } from '@kit/typography/Amount';
import { IsCoveredContext } from '@kit/typography/Announcement';
import { Heading } from '@kit/typography/families';
import { holdFocus } from '@platform/focus';
import { useIsFocused } from '@react-navigation/native';
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ProgressStep } from '../progress';
import { AnimatedCounter } from './AnimatedCounter';
import { AnimatedCreditReporting } from './AnimatedCreditReporting';

interface Props {
  /** Both in dollars. */
  netPaymentAmount: number;
  feeAmount: number;
  paymentMethodId?: number | string;
  currentStep: ProgressStep;
  /** What the payment earns, where it is known. */
  estimatedPoints?: number;
}

const ICONS: Partial<Record<string, IconToken>> = {
  'processing-payment': 'lock-fill',
  'issuing-rewards': 'zelk-points-fill',
  'processing-credit-boost': 'chart-line-up-regular',
};

const asPoints = (points: number) => `+${formatNumber(points)} points`;

function Piece({ step, estimatedPoints = 0 }: { step: string; estimatedPoints?: number }) {
  if (step === 'processing-credit-boost') return <AnimatedCreditReporting />;
  if (step === 'issuing-rewards' && estimatedPoints > 0)
    return <AnimatedCounter targetValue={estimatedPoints} format={asPoints} />;
  return <LoaderTripleDot color="element/foreground/content/on-surface" size="large" />;
}

/** Nothing beneath can be reached. Back still leaves: the receipt or a notice follows the member. */
function useFocusTrap() {
  const cover = useRef<ComponentRef<typeof View>>(null);
  const isInFront = useIsFocused();
  useEffect(() => {
    if (!isInFront || !cover.current) return;
    return holdFocus(cover.current, cover.current);
  }, [isInFront]);
  return cover;
}

interface BeneathLoaderProps {
  isCovered: boolean;
  children: ReactNode;
}

/** The page that `CheckoutLoader` lies over. Android's screen reader would go on reading it, and phones say its changes. */
export const BeneathLoader = ({ isCovered, children }: BeneathLoaderProps) => (
  <View aria-hidden={isCovered || undefined} style={styles.page}>
    <IsCoveredContext value={isCovered}>{children}</IsCoveredContext>
  </View>
);

/** What happens to the payment while the member waits: one thing at a time, long enough to be read. */
export function CheckoutLoader({ netPaymentAmount, feeAmount, paymentMethodId, currentStep, estimatedPoints }: Props) {
  const cover = useFocusTrap();
  const { newTheme } = useZelkTheme();
  if (!paymentMethodId) return null;
  return (
    <View
      ref={cover}
      tabIndex={-1}
      testID="checkout-loader"
      accessibilityViewIsModal
      style={[styles.cover, { backgroundColor: newTheme.color['element/background/section'] }]}
    >
      <Box bg="element/background/container" radius="radius-max" style={styles.sign}>
        <Icon token={ICONS[currentStep.key] ?? 'lock-fill'} size="icon-lg" />
      </Box>
      <Amount>{toCurrencyString(netPaymentAmount + feeAmount)}</Amount>
      <Box role="status" style={styles.words}>
        <Heading.Xs style={styles.centred}>{currentStep.title}</Heading.Xs>
      </Box>
      <View style={styles.piece}>
        <Piece key={currentStep.key} step={currentStep.key} estimatedPoints={estimatedPoints} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 32,
    outlineWidth: 0,
  },
  sign: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center' },
  /** Two lines, so that nothing moves from one step to the next. */
  words: { minHeight: 44, maxWidth: 300 },
  centred: { textAlign: 'center' },
  piece: { height: 48, width: '100%', alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});

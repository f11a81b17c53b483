import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { Icon } from '@kit/icons/Icon';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { travelStrings } from '@travel/texts/travel';
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import Animated, { type CSSAnimationKeyframes } from 'react-native-reanimated';

const CONTEXT_COLOR = 'action/foreground/content/context';

const Texts = () => (
  <Box role="status" style={styles.texts}>
    <Heading.Lg style={styles.centered}>{travelStrings.CONFIRMING_YOUR_BOOKING}</Heading.Lg>
    <Secondary.Sm style={styles.centered}>{travelStrings.BOOKING_LOADING_MESSAGE_APP}</Secondary.Sm>
  </Box>
);

const Overlay = ({ children }: { children: ReactNode }) => (
  <Box bg="element/background/section" style={styles.overlay}>
    {children}
  </Box>
);

const TRANSPARENT = ['transparent', 'transparent'] as const;

const Container = ({ colors = TRANSPARENT, ...view }: Partial<LinearGradientProps>) => (
  <LinearGradient colors={colors} {...view} style={[styles.container, view.style]} />
);

const PULSE: CSSAnimationKeyframes = {
  from: { transform: [{ scale: 1 }] },
  '50%': { transform: [{ scale: 1.12 }] },
  to: { transform: [{ scale: 1 }] },
};
const pulse = { animationName: PULSE, animationDuration: 1600, animationIterationCount: 'infinite' } as const;

function Confirming() {
  const isStill = useReducedMotion();
  const { color } = useZelkTheme().newTheme;
  return (
    <Overlay>
      <Container colors={[color['action/background/context-container'], 'transparent']}>
        <Animated.View style={isStill ? undefined : pulse}>
          <Icon token="hotel-bed-fill" size="content-2xl" color={CONTEXT_COLOR} />
        </Animated.View>
        <Texts />
      </Container>
    </Overlay>
  );
}

function BookingConfirmingFallback() {
  const { color } = useZelkTheme().newTheme;
  return (
    <Overlay>
      <Texts />
      <ActivityIndicator color={color[CONTEXT_COLOR]} />
    </Overlay>
  );
}

/** Covers a checkout while its booking is being confirmed. */
export default withErrorBoundary(Confirming, BookingConfirmingFallback);

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    zIndex: 3,
    justifyContent: 'center',
  },
  container: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  texts: { alignItems: 'center', gap: 16, padding: 32 },
  centered: { textAlign: 'center' },
});

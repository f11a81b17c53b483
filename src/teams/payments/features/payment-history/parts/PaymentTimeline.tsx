import type { PaymentProgressStep } from '@core/features/payment-history/types';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { formatTime } from '../rules';

const MARKS = {
  done: ['check-bold', 'validation/foreground/content/success', 'validation/background/success-container'],
  error: ['x-bold', 'validation/foreground/content/error', 'validation/background/error-container'],
  canceled: ['x-bold', SECONDARY_COLOR, 'element/background/container-high'],
  ahead: ['clock-regular', SECONDARY_COLOR, 'element/background/container'],
} satisfies Record<string, [IconToken, ColorToken, ColorToken]>;

function markOf({ name, isReached, isErrorState, isCheckCanceled }: PaymentProgressStep) {
  if (!isReached) return MARKS.ahead;
  if (isCheckCanceled || name === 'Payment canceled') return MARKS.canceled;
  return isErrorState ? MARKS.error : MARKS.done;
}

interface Props {
  steps: PaymentProgressStep[];
  /** On the device's clock by default. */
  formatTimestamp?: (timestamp?: string) => string;
}

export const PaymentTimeline = ({ steps, formatTimestamp = formatTime }: Props) => (
  <View role="list" aria-label="Timeline">
    {steps.map((step, index) => {
      const [icon, color, background] = markOf(step);
      const isLast = index === steps.length - 1;
      return (
        <View key={index} role="listitem" style={styles.step}>
          <View style={styles.rail}>
            <Box bg={background} style={styles.badge}>
              <Icon token={icon} size="content-2xs-h" color={color} />
            </Box>
            {!isLast && <Box bg="element/foreground/contour/divider" style={styles.line} />}
          </View>
          <View style={[styles.text, !isLast && styles.spaced]}>
            <Label.Md color={step.isReached ? undefined : SECONDARY_COLOR}>{step.name}</Label.Md>
            <Secondary.Xs>{step.isReached ? formatTimestamp(step.timestamp) : 'Not yet'}</Secondary.Xs>
          </View>
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  step: { flexDirection: 'row', gap: 12 },
  rail: { alignItems: 'center' },
  badge: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  line: { flex: 1, width: 2, marginVertical: 4, borderRadius: 1 },
  text: { flex: 1, paddingTop: 2 },
  spaced: { paddingBottom: 18 },
});

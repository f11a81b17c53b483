import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Caret } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { getScheduledPaymentItemCount } from '../rules';
import type { ScheduledPaymentsData } from '../types';

interface PaymentFlavorProps {
  onPress: () => void;
  scheduledPaymentsData?: ScheduledPaymentsData;
  isLoading: boolean;
}

function ScheduledPaymentsPaymentFlavor({ onPress, scheduledPaymentsData, isLoading }: PaymentFlavorProps) {
  if (isLoading) return <Skeleton height={48} borderRadius={16} />;
  const count = getScheduledPaymentItemCount(scheduledPaymentsData);
  if (count === 0) return null;
  const text = count === 1 ? 'You have 1 scheduled payment' : `You have ${count} scheduled payments`;
  return (
    <Box bg="element/background/container" radius="radius-lg" px="padding-3xl">
      <PressTarget onPress={onPress} style={[styles.row, styles.centered]} pressedStyle={styles.pressed}>
        <Icon token="calendar-check-bold" size="content-sm" />
        <Label.Md style={styles.shrinks}>{text}</Label.Md>
        <Caret />
      </PressTarget>
    </Box>
  );
}

interface WalletFlavorProps {
  onPress: () => void;
  isEnrolledInAutopay: boolean;
  scheduledPaymentsCount: number;
}

function ScheduledPaymentsWalletFlavor({ onPress, isEnrolledInAutopay, scheduledPaymentsCount }: WalletFlavorProps) {
  if (scheduledPaymentsCount <= 0) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'brand' }}>
      <PressTarget
        accessibilityLabel={`Scheduled payments ${scheduledPaymentsCount} scheduled${isEnrolledInAutopay ? ', autopay on' : ''}`}
        accessibilityHint="Opens scheduled payments"
        onPress={onPress}
        style={styles.row}
        pressedStyle={styles.pressed}
      >
        <Icon token="calendar-check-bold" size="content-sm" />
        {/* The space keeps the text and the number apart for the button's name. */}
        <Label.Md style={styles.fills}>{'Scheduled payments '}</Label.Md>
        <Box>
          <Badge
            content={String(scheduledPaymentsCount)}
            color="context"
            treatment="fill"
            size="small"
            shape="rounded"
          />
        </Box>
        <Caret />
      </PressTarget>
    </ThemeProvider>
  );
}

type Props = ({ flavor: 'payment' } & PaymentFlavorProps) | ({ flavor: 'wallet' } & WalletFlavorProps);

export const ScheduledPaymentsNavRow = (props: Props) =>
  props.flavor === 'payment' ? (
    <ScheduledPaymentsPaymentFlavor {...props} />
  ) : (
    <ScheduledPaymentsWalletFlavor {...props} />
  );

export const AutopayNavRow = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <PressTarget onPress={onPress} style={styles.row} pressedStyle={styles.pressed}>
    <Icon token="arrows-clockwise-bold" size="content-sm" />
    <Label.Md style={styles.fills}>{label}</Label.Md>
    <Caret />
  </PressTarget>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 48, paddingVertical: 8 },
  centered: { justifyContent: 'center' },
  fills: { flex: 1 },
  shrinks: { flexShrink: 1 },
  pressed: { opacity: 0.7 },
});

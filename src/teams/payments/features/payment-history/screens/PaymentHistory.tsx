import { QUIET } from '@app/teams/payments/parts/rows';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { SmartSafeArea } from '@kit/surfaces/insets/SafeArea';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading, Label, Paragraph } from '@kit/typography/families';
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, View } from 'react-native';
import { PaymentRow } from '../parts/PaymentRow';

type Entry = string | PaymentHistoryItem;

const yearOf = ({ time }: PaymentHistoryItem) => (time ? formatDate(new Date(time), 'YYYY') : '');

/** Newest first, each year under its number. */
const withYears = (payments: PaymentHistoryItem[]): Entry[] =>
  payments.flatMap((payment, index) => {
    const year = yearOf(payment);
    const before = payments[index - 1];
    return before && yearOf(before) === year ? [payment] : [year, payment];
  });

const renderEntry = ({ item }: { item: Entry }) =>
  typeof item === 'string' ? (
    <Label.Sm role="heading" color={QUIET} style={styles.year}>
      {item}
    </Label.Sm>
  ) : (
    <PaymentRow payment={item} />
  );

const Nothing = () => (
  <View style={styles.message}>
    <Heading.Sm>No payments yet</Heading.Sm>
    <Paragraph.Sm color={QUIET}>Once you have paid rent here, every payment stands in this list.</Paragraph.Sm>
  </View>
);

/** Members are sent here to see whether a payment has arrived: an older answer is asked for again. */
const FRESH = { paymentHistory: { options: { refetchOnMountOrArgChange: 10 } } };

function Contents() {
  const { paymentHistoryData: payments, ...history } = usePaymentRTKQ(FRESH);
  if (history.loadingPaymentHistory) {
    return (
      <Box gap="between-lg" style={styles.message}>
        <Skeleton height={48} />
        <Skeleton height={48} />
        <Skeleton height={48} />
      </Box>
    );
  }
  if (history.hasPaymentHistoryError && payments.length === 0) {
    return (
      <View style={styles.message}>
        <Heading.Sm>Your payments could not be loaded</Heading.Sm>
        <Button content="Try again" color="secondary" onPress={() => void history.refetchPaymentHistory()} />
      </View>
    );
  }
  return (
    <FlashList
      data={withYears(payments)}
      renderItem={renderEntry}
      keyExtractor={(item) => (typeof item === 'string' ? item : item.id)}
      getItemType={(item) => typeof item}
      ItemSeparatorComponent={Divider}
      ListEmptyComponent={Nothing}
      contentContainerStyle={styles.list}
    />
  );
}

/** Every payment that the member has made. */
export default function PaymentHistory() {
  const goBack = useNavigationGoBack();
  return (
    <Box testID="payment-history" flex={1} bg="element/background/section">
      <SmartSafeArea edges={['top']}>
        <ToolbarElevated
          style={styles.toolbar}
          mainContent={<Heading.Xs>Payment history</Heading.Xs>}
          actionLeft={<LeaveButton onPress={goBack} />}
        />
      </SmartSafeArea>
      <View style={styles.column}>
        <Contents />
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  toolbar: { position: 'relative' },
  column: { flex: 1, width: '100%', maxWidth: LAYOUT.maxWidth.compact, alignSelf: 'center' },
  list: { paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 32 },
  year: { paddingTop: 16, paddingBottom: 8 },
  message: { gap: 12, padding: LAYOUT.body['margin-standard'], alignItems: 'flex-start' },
});

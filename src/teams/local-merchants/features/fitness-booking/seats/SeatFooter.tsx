import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { SplitRow } from '@kit/layout/SplitRow';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';
import { formatClassPrice } from '../class-price';

interface Props {
  fitnessClass: FitnessClassRecord;
  /** "Bike 14" */
  seatName?: string;
  isFree: boolean;
  /** The member already has a seat in this class. */
  isSeatChange: boolean;
  /** The label of that seat. */
  currentSeat?: string;
  /** Every other seat is taken. */
  isFull: boolean;
  isLoading: boolean;
  /** Why the seat wasn't changed. */
  error?: string;
  onContinue: () => void;
}

export function SeatFooter({ fitnessClass, seatName, isFree, isSeatChange, currentSeat, isFull, ...action }: Props) {
  const price = formatClassPrice(fitnessClass);
  const isTooLate = useClock(() => isSeatChange && fitnessClass.getPastCancellationWindow());

  function getOffReason() {
    if (isTooLate) return 'It’s too late to change your spot';
    if (seatName) return undefined;
    if (isFull) return 'All spots in this class are taken';
    return isSeatChange ? 'Choose another spot' : 'Choose a spot';
  }

  const total = (
    <View accessible style={styles.total}>
      <Secondary.Sm>Total</Secondary.Sm>
      {isFree && price && <UsualPrice size="Sm">{price}</UsualPrice>}
      <Strong.Xs tabular>{isFree ? 'Free' : price}</Strong.Xs>
    </View>
  );
  return (
    <>
      <SplitRow style={styles.summary} end={!isSeatChange && (isFree || price) && total}>
        <Strong.Xxs>{seatName ?? (currentSeat && `You have spot ${currentSeat}`)}</Strong.Xxs>
      </SplitRow>
      <ErrorText>{action.error}</ErrorText>
      <Button
        content={isSeatChange ? 'Change my spot' : 'Continue'}
        size="large"
        behavior="fill"
        offReason={getOffReason()}
        isLoading={action.isLoading}
        onPress={action.onContinue}
      />
    </>
  );
}

const styles = StyleSheet.create({
  summary: { minHeight: 28, columnGap: 8 },
  total: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
});

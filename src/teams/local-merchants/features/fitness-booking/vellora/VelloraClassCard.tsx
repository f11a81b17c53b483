import { BUTTON_CONFIG_BY_STATUS } from '@core/features/fitness/class-buttons';
import type { FitnessClassStateV2 } from '@core/features/fitness/enums';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { formatClassStart } from '../class-time';
import { FitnessProfileImage } from './FitnessProfileImage';
import { FreeBikesProgressBar } from './FreeBikesProgressBar';

interface Props {
  fitnessClass: FitnessClassRecord;
  /** The studio brand's, as a drawing. */
  logo?: string;
  bookingStatus: FitnessClassStateV2;
  /** Why it can't be booked, if it is a class that can't. */
  lockedReason: string;
  onOpen: () => void;
  onBook: () => void;
}

function describeFreeSpots(remaining: number): string {
  if (remaining === 0) return 'No free spots left';
  return `${remaining} free ${remaining === 1 ? 'spot' : 'spots'} left`;
}

export function VelloraClassCard({ fitnessClass, logo, bookingStatus, lockedReason, onOpen, onBook }: Props) {
  const { title = 'Fitness class', instructor, locationName, locationImageUrl, availability } = fitnessClass;
  const { availableVelloraSpots = 0, totalVelloraSpots = 0 } = availability ?? {};
  const { text, disabled, showLockIcon } = BUTTON_CONFIG_BY_STATUS[bookingStatus];
  const label = text || lockedReason;
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Row alignItems="flex-start" style={styles.card}>
        {!useIsWidestText() && (
          <FitnessProfileImage
            profileImageUrl={instructor?.imageUrl}
            fallbackImage={locationImageUrl}
            logo={logo}
            size="large"
          />
        )}
        <View style={styles.content}>
          <PressTarget onPress={onOpen} style={styles.texts}>
            <Strong.Xs>{title}</Strong.Xs>
            <Secondary.Sm>{[locationName, instructor?.name].filter(Boolean).join(' • ')}</Secondary.Sm>
            <Secondary.Sm>{formatClassStart(fitnessClass)}</Secondary.Sm>
          </PressTarget>
          <View style={styles.spots}>
            <FreeBikesProgressBar remaining={availableVelloraSpots} available={totalVelloraSpots} />
            <Secondary.Xs>{describeFreeSpots(availableVelloraSpots)}</Secondary.Xs>
          </View>
          <Button
            content={label}
            size="small"
            color="secondary"
            leftIcon={showLockIcon ? 'lock-fill' : undefined}
            isDisabled={disabled}
            accessibilityLabel={`${label}: ${title}`}
            // A studio has several classes of one name a day.
            accessibilityHint={formatClassStart(fitnessClass)}
            onPress={onBook}
          />
        </View>
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14 },
  content: { flex: 1, gap: 10, alignItems: 'flex-start' },
  texts: { gap: 2, alignSelf: 'stretch' },
  spots: { alignSelf: 'stretch' },
});

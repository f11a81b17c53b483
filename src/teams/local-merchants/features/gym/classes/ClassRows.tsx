import { BUTTON_CONFIG_BY_STATUS } from '@core/features/fitness/class-buttons';
import { toFitnessClassItem } from '@core/features/fitness/class-records';
import { getFitnessClassState } from '@core/features/fitness/class-state';
import { formatListedClassTime } from '@core/features/fitness/class-times';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { getEquinoxRowAction } from '@core/features/placements/row-actions/class-actions';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { SplitRow } from '@kit/layout/SplitRow';
import { LoadingState } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ConditionalThemeWrapper } from '../../fitness-booking/parts/ConditionalThemeWrapper';

export { ConditionalThemeWrapper };

const CLASSES_PER_PAGE = 8;

export const EquinoxBookingStatus = {
  BOOKABLE: 'BOOKABLE',
  /** Booking hasn't opened yet. */
  ADD_TO_CAL: 'ADD_TO_CAL',
  NOT_LINKED: 'NOT_LINKED',
} as const;
export type EquinoxBookingStatus = keyof typeof EquinoxBookingStatus;

export function getBookingStatus(isOpen: boolean, isLinked: boolean): EquinoxBookingStatus {
  if (!isOpen) return EquinoxBookingStatus.ADD_TO_CAL;
  return isLinked ? EquinoxBookingStatus.BOOKABLE : EquinoxBookingStatus.NOT_LINKED;
}

/** A class that is booked in the partner's app. */
export function FitnessClassRow({ item, now }: { item: FitnessClassRecord; now: number }) {
  const { openClass, addClassToCalendar, isLinked } = useEquinoxSignUpState();
  const { startDateTime = '', locationTz } = item;
  const state = getFitnessClassState(item, { isClassBooked: false, canTakeVelloraSeat: false, now });
  const button = BUTTON_CONFIG_BY_STATUS[state];
  const action = getEquinoxRowAction({ brand: item.brand, startDateTime, locationTimezone: locationTz, now });
  const notes = {
    BOOKABLE: action?.subheading,
    ADD_TO_CAL: action?.subheading,
    NOT_LINKED: 'For Equinox members',
  };
  const note = button.disabled
    ? 'This class has started'
    : notes[getBookingStatus(Boolean(action?.isAvailable), isLinked)];
  const time = formatListedClassTime(item);
  const open = () => openClass(item.classInstanceDeeplink);

  return (
    <ConditionalThemeWrapper useVelloraTheming={Boolean(item.availability?.velloraClass)}>
      <SplitRow
        style={styles.row}
        end={
          <Button
            content={button.text}
            size="small"
            color={button.buttonColor}
            isDisabled={button.disabled}
            accessibilityLabel={`${button.text}: ${item.title}, ${time}`}
            onPress={action?.isAvailable ? open : () => addClassToCalendar(toFitnessClassItem(item))}
          />
        }
      >
        <PressTarget role="button" onPress={open} style={styles.text} pressedStyle={styles.pressed}>
          <Strong.Xxs>{item.title}</Strong.Xxs>
          <Secondary.Sm>{[time, item.duration && `${item.duration} min`].filter(Boolean).join(' · ')}</Secondary.Sm>
          <Secondary.Xs>{[item.locationName, item.instructor?.name].filter(Boolean).join(' · ')}</Secondary.Xs>
          <Secondary.Xs>{note}</Secondary.Xs>
        </PressTarget>
      </SplitRow>
    </ConditionalThemeWrapper>
  );
}

export const FitnessClassListSkeleton = ({ rowCount = 3 }: { rowCount?: number }) => (
  <LoadingState label="Loading classes">
    <View>
      {Array.from({ length: rowCount }, (_, index) => (
        <View key={`class-skeleton-${index}`}>
          {index > 0 && <Divider />}
          <View style={styles.row}>
            <Box flex={1} gap="between-sm">
              <Skeleton width="55%" height={15} />
              <Skeleton width="35%" height={13} />
            </Box>
            <Skeleton width={72} height={36} borderRadius={18} />
          </View>
        </View>
      ))}
    </View>
  </LoadingState>
);

interface ListProps {
  classes: readonly FitnessClassRecord[];
  hasFailed: boolean;
  error?: unknown;
  onRetry: () => void;
}

export function FitnessClassRowList({ classes, hasFailed, error, onRetry }: ListProps) {
  const now = useTimestamp({ every: MINUTE_MS });
  const [shownCount, setShownCount] = useState(CLASSES_PER_PAGE);

  if (classes.length === 0) {
    return (
      <Box role={hasFailed ? 'alert' : undefined} style={styles.empty}>
        <Strong.Xs>{hasFailed ? 'We couldn’t load classes' : 'No classes to show'}</Strong.Xs>
        <Secondary.Sm style={styles.centered}>
          {hasFailed
            ? getErrorMessage(error, 'Check your connection and try again.')
            : 'Try another day or fewer filters.'}
        </Secondary.Sm>
        <RetryButton size="small" color="secondary" style={styles.retry} onRetry={onRetry} />
      </Box>
    );
  }
  const shown = classes.slice(0, shownCount);
  const hasAsked = shownCount > CLASSES_PER_PAGE;
  return (
    <View>
      {/* The others come ahead of the button. */}
      <SpokenMessage text={hasAsked ? `Showing ${shown.length} of ${classes.length} classes` : undefined} />
      {shown.map((item, index) => (
        <View key={item.zelkClassId}>
          {index > 0 && <Divider />}
          <FitnessClassRow item={item} now={now} />
        </View>
      ))}
      {classes.length > shownCount && (
        <Button
          content="Show more classes"
          treatment="ghost"
          behavior="fill"
          onPress={() => setShownCount(shownCount + CLASSES_PER_PAGE)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingVertical: 12 },
  text: { gap: 2 },
  pressed: { opacity: 0.7 },
  empty: { minHeight: 200, padding: 20, gap: 8, alignItems: 'center', justifyContent: 'center' },
  centered: { textAlign: 'center' },
  retry: { marginTop: 12, alignSelf: 'center' },
});

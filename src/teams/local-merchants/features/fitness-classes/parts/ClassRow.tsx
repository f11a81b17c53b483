import { toFitnessClassItem } from '@core/features/fitness/class-records';
import { formatClassTime, getDifferentStudioDay } from '@core/features/fitness/class-times';
import type { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { useFitnessClassNavigation, useFitnessNavigation } from '@core/features/fitness/navigation';
import type { FitnessBookingRecord, FitnessClassRecord } from '@core/features/fitness/types';
import { formatKMsToMiles } from '@core/services/utilities/distance';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ClassButton } from './ClassButton';

/** So few spots are worth a word. */
const FEW_SPOTS = 3;

const join = (...parts: (string | undefined | false)[]) => parts.filter(Boolean).join(' · ');

function describeSpots({ availability }: FitnessClassRecord, state: FitnessClassStateV2) {
  const { availableSpots = Number.POSITIVE_INFINITY, availableVelloraSpots = 0 } = availability ?? {};
  if (state === 'VELLORA_CLASS_VELLORA_SEAT_BOOKABLE') return `${availableVelloraSpots} free left`;
  if (!state.endsWith('REGULAR_SEAT_BOOKABLE') || availableSpots > FEW_SPOTS) return undefined;
  return `${availableSpots} left`;
}

export interface ClassRowProps {
  item: FitnessClassRecord;
  state: FitnessClassStateV2;
  booking?: FitnessBookingRecord;
}

/** A class in a list. It opens the class's page, and its button books. */
export const ClassRow = memo(function ClassRow({ item, state, booking }: ClassRowProps) {
  const { goToFitnessClass } = useFitnessNavigation();
  const { bookClass } = useFitnessClassNavigation();
  const { title = 'Fitness class', duration, instructor, locationName, distanceInKm, zelkClassId } = item;
  const spots = describeSpots(item, state);
  const isForVellora = booking?.isVelloraSeat;
  const studioDay = getDifferentStudioDay(item);
  const book = () => bookClass(toFitnessClassItem(item), state, isForVellora);
  return (
    <InteractiveRow
      testID={`class-${zelkClassId}`}
      onPress={() => goToFitnessClass({ zelkClassId, isForVellora })}
      leading={
        <View style={styles.time}>
          {studioDay && <Secondary.Xs>{studioDay}</Secondary.Xs>}
          <Strong.Xxs tabular>{formatClassTime(item)}</Strong.Xxs>
          {duration !== undefined && <Secondary.Xs>{`${duration} min`}</Secondary.Xs>}
        </View>
      }
      middle={
        <View>
          <Strong.Xxs>{title}</Strong.Xxs>
          <Secondary.Xs>{join(locationName, distanceInKm ? formatKMsToMiles(distanceInKm) : undefined)}</Secondary.Xs>
          <Secondary.Xs color={spots ? 'visual/accent/accent-primary' : SECONDARY_COLOR}>
            {join(instructor?.name, spots)}
          </Secondary.Xs>
        </View>
      }
      trailing={
        <ClassButton
          title={title}
          accessibilityHint={join(formatClassTime(item), locationName)}
          state={state}
          onPress={book}
        />
      }
    />
  );
});

const styles = StyleSheet.create({ time: { minWidth: 62 } });

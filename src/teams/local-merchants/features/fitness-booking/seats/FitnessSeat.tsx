import type { SeatMapSpot } from '@core/features/fitness/booking-types';
import { ownValue } from '@core/services/utilities/own-value';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import type { Ref } from 'react';
import { type HostInstance, StyleSheet, View, type ViewStyle } from 'react-native';
import type { SpotState } from './seat-grid';

export const SPOT_WIDTH = 38;
export const SPOT_HEIGHT = 34;
const INSTRUCTOR_IMAGE_SIZE = 75;
const INSTRUCTOR_IMAGE_RADIUS = 40;

/** Also the colors of the legend. */
export const SEAT_COLORS: Record<SpotState, { background: ColorToken; content: ColorToken }> = {
  unselected: { background: 'element/background/surface', content: 'element/foreground/content/on-surface' },
  disabled: {
    background: 'element/background/container-high',
    content: 'element/foreground/content/on-surface-alternate',
  },
  selected: { background: 'action/background/context', content: 'action/foreground/content/on-context' },
};

const KIND_NAMES: Readonly<Record<string, string>> = {
  BIKE: 'Bike',
  DOUBLE_BIKE: 'Double bike',
  TREADMILL: 'Treadmill',
  FLOOR: 'Floor spot',
  DOUBLE_FLOOR: 'Double floor spot',
  MAT: 'Mat',
};

/** Each kind of seat has an outline of its own: a saddle, a belt, a bench. */
const SHAPES: Readonly<Record<string, ViewStyle>> = {
  BIKE: { borderTopLeftRadius: 17, borderTopRightRadius: 17, borderBottomLeftRadius: 9, borderBottomRightRadius: 9 },
  TREADMILL: { borderRadius: 6, borderTopWidth: 4 },
  MAT: { borderRadius: 3 },
};

/** "Bike 14" */
export const getSeatName = ({ type, label, id }: SeatMapSpot) =>
  `${ownValue(KIND_NAMES, type) ?? 'Spot'} ${label ?? id}`;

interface Props {
  ref?: Ref<HostInstance>;
  spot: SeatMapSpot;
  state: SpotState;
  /** Whether the Tab key stops here; the arrow keys lead on. */
  isTabStop: boolean;
  onFocus: () => void;
  onPress: () => void;
}

export function FitnessSeat({ ref, spot, state, isTabStop, onFocus, onPress }: Props) {
  const { color } = useZelkTheme().newTheme;
  const { background, content } = SEAT_COLORS[state];
  const isDisabled = state === 'disabled';
  const drawing = [
    styles.seat,
    ownValue(SHAPES, spot.type),
    { backgroundColor: color[background] },
    { borderColor: color[isDisabled ? background : 'action/background/context'] },
  ];
  return (
    <PressTarget
      ref={ref}
      role="radio"
      aria-checked={state === 'selected'}
      aria-label={`${getSeatName(spot)}${isDisabled ? ', unavailable' : ''}`}
      tabIndex={isTabStop ? 0 : -1}
      isDisabled={isDisabled}
      onFocus={onFocus}
      onPress={onPress}
      hoveredStyle={styles.hovered}
      pressedStyle={styles.pressed}
      style={drawing}
    >
      <Label.Sm tabular color={content} maxFontSizeMultiplier={1.2}>
        {spot.label ?? spot.id}
      </Label.Sm>
    </PressTarget>
  );
}

/** What stands in the room and can't be booked. */
export function RoomItem({ spot, instructorName }: { spot: SeatMapSpot; instructorName?: string }) {
  const { color } = useZelkTheme().newTheme;
  if (spot.type === 'FAN') return <Icon token="fan-regular" size="content-xs-h" />;
  if (spot.type !== 'INSTRUCTOR') return null;
  const ring = {
    borderColor: color['action/background/context'],
    backgroundColor: color['element/background/container'],
  };
  return (
    <View style={[styles.instructor, ring]}>
      {spot.imageUrl && (
        <CoreImage
          source={{ uri: spot.imageUrl }}
          accessibilityLabel={`${instructorName ?? 'The instructor'}’s bike`}
          style={styles.portrait}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  seat: {
    width: SPOT_WIDTH,
    height: SPOT_HEIGHT,
    marginHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 10,
  },
  hovered: { transform: [{ scale: 1.08 }] },
  pressed: { transform: [{ scale: 0.94 }] },
  /** Reaches over the cells to its left and below. */
  instructor: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: INSTRUCTOR_IMAGE_SIZE,
    height: INSTRUCTOR_IMAGE_SIZE,
    borderRadius: INSTRUCTOR_IMAGE_RADIUS,
    borderWidth: 2,
    overflow: 'hidden',
  },
  portrait: { width: '100%', height: '100%' },
});

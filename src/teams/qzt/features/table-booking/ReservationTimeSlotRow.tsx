import type { RestaurantTimeSlot } from '@core/features/restaurants/types';
import { spellOutCode, toTitleCase } from '@core/services/text/words';
import { Pill } from '@kit/controls/older/Pill';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import type { GrowingTextStyle } from '@kit/typography/text-scale';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** "7:30PM" becomes "7:30 pm". */
export const formatSlotTime = (time: string) => time.replace(/\s*([AP])M$/i, (half) => ` ${half.trim().toLowerCase()}`);

const describeTable = (type: string) => (type === 'default' ? 'Table' : toTitleCase(spellOutCode(type)));

interface BookableProps {
  slots: readonly RestaurantTimeSlot[];
  showsTableTypes?: boolean;
  onOpen: (bookingUrl: string) => void;
}

/** Free tables to book, one button each. */
export function ReservationTimeSlotRow({ slots, showsTableTypes, onOpen }: BookableProps) {
  const { backgroundTertiary: backgroundColor } = useZelkTheme();
  return (
    <HorizontalScroller role="group" aria-label="Available times" contentContainerStyle={styles.row}>
      {slots.map(({ time, bookingUrl, tableType }) => (
        <PressTarget
          key={`${time}-${tableType}`}
          onPress={() => onOpen(bookingUrl)}
          style={[styles.slot, { backgroundColor }]}
          pressedStyle={styles.pressed}
        >
          <Label.Lg color="action/foreground/content/context" style={styles.centered}>
            {formatSlotTime(time)}
          </Label.Lg>
          {showsTableTypes && tableType && (
            <Secondary.Xs style={styles.centered}>{describeTable(tableType)}</Secondary.Xs>
          )}
        </PressTarget>
      ))}
    </HorizontalScroller>
  );
}

interface ViewOnlyProps {
  /** Said with each time, which every card of a list has. */
  restaurant: string;
  slots: readonly Pick<RestaurantTimeSlot, 'time'>[];
  onPress: (time: string) => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<GrowingTextStyle>;
}

/** The same times on a card that leads to the restaurant, each once, whatever kinds of table are free. */
export const ReservationTimeSlotPills = ({ restaurant, slots, onPress, style, textStyle }: ViewOnlyProps) => (
  <View role="group" aria-label={`Tables at ${restaurant}`} style={styles.pills}>
    {[...new Set(slots.map(({ time }) => time))].map((time) => (
      <Pill
        key={time}
        intent="secondary"
        text={formatSlotTime(time)}
        accessibilityHint={restaurant}
        fontStyle={[styles.pillText, textStyle]}
        style={[styles.pill, style]}
        onPress={() => onPress(time)}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { gap: 8 },
  slot: { minWidth: 110, borderRadius: 8, paddingVertical: 12, paddingHorizontal: 6 },
  pressed: { opacity: 0.5 },
  centered: { textAlign: 'center' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  pill: { paddingVertical: 6, paddingHorizontal: 8 },
  pillText: { minWidth: 52, textAlign: 'center' },
});

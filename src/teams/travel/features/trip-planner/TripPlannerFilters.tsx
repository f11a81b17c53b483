/*
 * Lists the trip criteria as small chips of an icon and a label. It holds no state, and
 * CreateTripSheet shows it only while the advisor option is selected.
 */
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { TRIP_CRITERIA } from '@travel/texts/trips';
import { StyleSheet, View } from 'react-native';

/** What a trip can include. These only inform; the member tells the advisor in the chat what they like. */
export function TripPlannerFilters() {
  // The visible heading isn't linked to the list, so the list repeats it as its own label for
  // screen readers.
  return (
    <View style={styles.column}>
      <Label.Xs color="action/foreground/content/secondary">Include</Label.Xs>
      <View role="list" aria-label="Include" style={styles.chips}>
        {TRIP_CRITERIA.map(({ value, icon, label }) => (
          <View key={value} role="listitem">
            <View style={styles.chip}>
              <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
              <Secondary.Sm>{label}</Secondary.Sm>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Chips wrap onto new lines, 16 apart within a line and 8 between lines.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8 },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});

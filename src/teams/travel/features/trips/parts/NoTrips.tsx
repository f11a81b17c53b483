import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { View } from 'react-native';
import TripPlannerForm from '../../trip-planner/TripPlannerForm';

/** The trips list of a member who has none, with the form that begins one. */
export function NoTrips() {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.box}>
      <View style={styles.head}>
        <Icon token="suitcase-rolling-regular" size="content-lg" />
        <Strong.Sm role="heading" style={styles.centered}>
          No trips yet
        </Strong.Sm>
        <Secondary.Sm style={styles.centered}>
          Plan one here. What you book for it comes together in one place.
        </Secondary.Sm>
      </View>
      <TripPlannerForm />
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  box: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 24,
    paddingVertical: 28,
    paddingHorizontal: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'theme:element/foreground/contour/outline',
  },
  head: { alignItems: 'center', gap: 8 },
  centered: { textAlign: 'center' },
});

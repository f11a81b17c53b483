import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useIsNarrow } from '@kit/typography/larger-text';
import { View } from 'react-native';

/** The way into the lounges, for home screens and bookings. */
export function PriorityPassEntryPoint() {
  const { navigateTo } = useZelkNavigation();
  const styles = useThemedStyles(themedStyles);
  // On a small phone, the badge would leave the text too little room beside it.
  const isNarrow = useIsNarrow();
  const badge = <Badge content="Morvane card" size="small" color="secondary" treatment="outline" />;
  return (
    <PressTarget
      role="button"
      onPress={() => navigateTo('PriorityPass')}
      style={styles.tile}
      pressedStyle={styles.pressed}
    >
      <Thumbnail icon="armchair-regular" />
      <View style={styles.text}>
        <Strong.Xxs>Airport lounges</Strong.Xxs>
        <Secondary.Xs>Relax before your flight</Secondary.Xs>
        {isNarrow && <View style={styles.badge}>{badge}</View>}
      </View>
      {!isNarrow && badge}
    </PressTarget>
  );
}

const themedStyles = createThemedStyleSheet({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  text: { flex: 1, gap: 1 },
  badge: { alignSelf: 'flex-start', marginTop: 6 },
  pressed: { opacity: 0.7 },
});

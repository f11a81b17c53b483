import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Caret } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useWordsWidth } from '@kit/typography/larger-text';
import { View } from 'react-native';

const TILES: { route: PlainRouteName; icon: IconToken; title: string; text: string }[] = [
  {
    route: 'TransferPartnerHome',
    icon: 'arrows-left-right-regular',
    title: 'Transfer partners',
    text: 'Turn points into miles and hotel nights',
  },
  {
    route: 'StatusMatchPage',
    icon: 'medal-regular',
    title: 'Status match',
    text: 'Get elite status with our partners',
  },
];

/** What else points do for a trip. */
export function PointsTiles() {
  const { navigateTo } = useZelkNavigation();
  const styles = useThemedStyles(themedStyles);
  const minWidth = useWordsWidth();
  return (
    <Box gap="between-md">
      <SectionHeading title="Go further with points" />
      <View style={styles.row}>
        {TILES.map(({ route, icon, title, text }) => (
          <PressTarget
            key={route}
            role="button"
            onPress={() => navigateTo(route)}
            style={[styles.tile, { minWidth }]}
            pressedStyle={styles.pressed}
          >
            <View style={styles.top}>
              <Icon token={icon} size="content-sm" />
              <Caret />
            </View>
            <Strong.Xxs>{title}</Strong.Xxs>
            <Secondary.Xs>{text}</Secondary.Xs>
          </PressTarget>
        ))}
      </View>
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tile: {
    flex: 1,
    gap: 4,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  top: { flexDirection: 'row', justifyContent: 'space-between', paddingBottom: 8 },
  pressed: { opacity: 0.7 },
});

import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Station {
  icon: IconToken;
  text: string;
}

/** The places of a ride or a transfer, joined by a line. */
export function RouteStations({ stations }: { stations: Station[] }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.stations}>
      {stations.map(({ icon, text }, index) => {
        const isLast = index === stations.length - 1;
        return (
          <View key={`${index}-${text}`} style={styles.station}>
            <View style={styles.column}>
              <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
              {!isLast && <View style={styles.line} />}
            </View>
            <Label.Sm style={[styles.text, !isLast && styles.gap]}>{text}</Label.Sm>
          </View>
        );
      })}
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  // In a row or a column.
  stations: { flexGrow: 1, flexShrink: 1 },
  station: { flexDirection: 'row', gap: 8 },
  column: { width: 16, alignItems: 'center', paddingTop: 2 },
  line: { flex: 1, width: 1, marginVertical: 3, backgroundColor: 'theme:element/foreground/contour/outline' },
  text: { flex: 1 },
  gap: { paddingBottom: 12 },
});

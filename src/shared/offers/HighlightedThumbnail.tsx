import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export const HIGHLIGHTED_THUMBNAIL_SIZE = 64;

export function HighlightedThumbnail({ icon, style }: { icon?: IconToken; style?: StyleProp<ViewStyle> }) {
  const borderColor = useZelkTheme().newTheme.color['element/foreground/contour/outline-highlight'];
  return (
    <Thumbnail
      variant={icon ? 'icon-tile' : 'text-tile'}
      size="xl"
      icon={icon}
      iconColor="element/foreground/content/on-surface-context"
      hasHighlight
      elevation="elevation2"
      backgroundColor="element/background/container"
      style={[styles.rim, { borderColor }, style]}
    />
  );
}

/** Two tilted tiles, with the member day's icon by default. */
export const VelloraThumbnailStack = ({ icon }: { icon?: IconToken }) => (
  <View style={styles.stack}>
    <View style={styles.behind}>
      <HighlightedThumbnail />
    </View>
    <View style={styles.front}>
      <HighlightedThumbnail icon={icon || 'vellora-highlight'} />
    </View>
  </View>
);

const STACK_SIZE = HIGHLIGHTED_THUMBNAIL_SIZE + 19;

const styles = StyleSheet.create({
  rim: { borderWidth: 3, borderRadius: 16 },
  stack: { width: STACK_SIZE, height: STACK_SIZE },
  behind: { position: 'absolute', top: 0, right: 0, transform: [{ rotate: '10deg' }] },
  front: { position: 'absolute', bottom: 0, left: 0, transform: [{ rotate: '-3deg' }] },
});

import { Icon } from '@kit/icons/Icon';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  color?: ColorToken;
  size?: 'small' | 'large';
}

/** The wordmark of the curated hotel program. */
export function DVRALogo({ color = 'action/foreground/content/context', size = 'small' }: Props) {
  const Text = size === 'large' ? Label.Lg : Label.Sm;
  return (
    <View accessible role="img" aria-label="Dovrena" style={styles.logo}>
      <Icon token="star-four-fill" size={size === 'large' ? 'content-xs-h' : 'content-2xs-h'} color={color} />
      <Text color={color} style={styles.name} maxFontSizeMultiplier={1}>
        DOVRENA
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  logo: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { letterSpacing: 2.5 },
});

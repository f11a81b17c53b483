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
    <View style={styles.logo}>
      <Icon token="star-four-fill" size={size === 'large' ? 'content-xs-h' : 'content-2xs-h'} color={color} />
      {/* The label is the text’s own, so that a reader says it along with a card or row around it. */}
      <Text role="img" aria-label="Dovrena" color={color} style={styles.name} maxFontSizeMultiplier={1}>
        DOVRENA
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  logo: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { letterSpacing: 2.5 },
});

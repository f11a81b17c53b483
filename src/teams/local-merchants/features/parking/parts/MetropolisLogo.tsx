import { Icon } from '@kit/icons/Icon';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** The parking operator's name with its sign. */
export const MetropolisLogo = () => (
  <View accessible role="img" aria-label="Metropolis" style={styles.logo}>
    <Icon token="parking-fill" size="content-xs" color="element/foreground/content/on-surface" />
    <Label.Sm weight="emphasis" maxFontSizeMultiplier={1.2}>
      Metropolis
    </Label.Sm>
  </View>
);

const styles = StyleSheet.create({ logo: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 24 } });

import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

export const CategoryHeader = ({ title, onClose }: { title: string; onClose?: () => void }) => (
  <View style={styles.header}>
    <Heading.Lg maxFontSizeMultiplier={1.5} style={styles.title}>
      {title}
    </Heading.Lg>
    {onClose && <ButtonIcon icon="x-regular" color="secondary" accessibilityLabel="Close" onPress={onClose} />}
  </View>
);

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1 },
});

import { StyleSheet, View } from 'react-native';
import type { ButtonGroupRecord } from '../types';
import { InlineButton } from './InlineButton';

/** The buttons of an experience page, side by side and equally wide. */
export function ExperienceButtonGroup({ buttonGroup }: { buttonGroup: ButtonGroupRecord }) {
  return (
    <View style={styles.row}>
      {buttonGroup.buttons.map((button) => (
        <InlineButton key={button.id} {...button} style={styles.button} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%', gap: 16 },
  button: { flex: 1 },
});

import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import type { IconToken } from '@kit/icons/icon-token';
import { StyleSheet, View } from 'react-native';

interface Action {
  icon: IconToken;
  label: string;
  onPress: () => void;
}

interface Props {
  /** One for each end. */
  actions: readonly Action[];
  top?: number;
}

/** Round buttons that float over the top of a picture. */
export const HeaderFloatingBtn = ({ actions, top = 0 }: Props) => (
  <View pointerEvents="box-none" style={[styles.row, { top }]}>
    {actions.map(({ icon, label, onPress }) => (
      <ButtonIcon
        key={label}
        icon={icon}
        accessibilityLabel={label}
        size="medium"
        color="contrast"
        onPress={onPress}
        style={styles.button}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 1000,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 24,
  },
  button: { width: 44, height: 44, borderRadius: 22, boxShadow: '0 0 6px rgba(0, 0, 0, 0.12)' },
});

import { StyleSheet } from 'react-native';
import { PressTarget, type PressTargetProps } from '../press/PressTarget';

export interface TouchableProps extends Omit<PressTargetProps, 'isDisabled'> {
  disabled?: boolean;
}

/** The plain pressable that older screens make their own rows, tiles and chips of. */
export function Touchable({ disabled, ...props }: TouchableProps) {
  return <PressTarget {...props} isDisabled={disabled} pressedStyle={styles.pressed} />;
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });

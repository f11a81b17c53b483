import { StyleSheet, View, type ViewProps } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { CheckmarkIcon } from './CheckmarkIcon';

export interface CheckboxProps extends ViewProps {
  checked?: boolean;
  /** Fill and border. */
  color?: string;
  /** The check mark. */
  accentColor?: string;
}

/** The older kit's square mark. It takes no presses: its row does. */
export function Checkbox({ checked = false, color, accentColor, style, ...view }: CheckboxProps) {
  const { contentAccent, contentOnColor, contentPrimary } = useZelkTheme();
  return (
    <View
      {...view}
      style={[
        styles.box,
        {
          borderColor: color ?? contentPrimary,
          backgroundColor: checked ? (color ?? contentAccent) : 'transparent',
        },
        style,
      ]}
    >
      <CheckmarkIcon width={12} height={12} color={checked ? (accentColor ?? contentOnColor) : 'transparent'} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: 20,
    height: 20,
    borderWidth: 2,
    borderRadius: 4,
    margin: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

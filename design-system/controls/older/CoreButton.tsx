import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ThemeProvider } from '../../theme/ThemeProvider';
import { Button, type ButtonProps } from '../buttons/Button';

export type CoreButtonType = 'primary' | 'secondary' | 'tertiary' | 'black' | 'pharmacy';

export interface CoreButtonProps {
  label: string;
  type?: CoreButtonType;
  onPress?: () => void;
  loading?: boolean;
  size?: 'medium' | 'large';
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  testID?: string;
}

const looks: Record<CoreButtonType, Pick<ButtonProps, 'color' | 'treatment'>> = {
  primary: { color: 'primary' },
  secondary: { color: 'secondary' },
  tertiary: { color: 'primary', treatment: 'ghost' },
  black: { color: 'fixed-black' },
  pharmacy: { color: 'context' },
};

/** The older kit's button: the kit's own, under the names that older screens know. It is as wide as its place. */
export function CoreButton({ label, type = 'primary', loading, size = 'medium', style, ...rest }: CoreButtonProps) {
  const button = (
    <View style={[{ alignSelf: 'stretch' }, style]}>
      <Button {...rest} {...looks[type]} content={label} size={size} behavior="fill" isLoading={loading} />
    </View>
  );
  if (type !== 'pharmacy') return button;
  return <ThemeProvider colorOptions={{ context: 'pharmacy' }}>{button}</ThemeProvider>;
}

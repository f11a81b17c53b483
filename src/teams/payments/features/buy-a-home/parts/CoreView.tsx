import { getPressedColor } from '@kit/chrome/chrome-rules';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { View, type ViewProps, type ViewStyle } from 'react-native';

const SPACING = { none: 0, xs: 4, sm: 8, md: 12, lg: 16, xl: 24 };
const BACKGROUNDS = {
  primary: 'backgroundPrimary',
  secondary: 'backgroundSecondary',
  tertiary: 'backgroundTertiary',
  positive: 'backgroundPositive',
  negative: 'backgroundNegative',
  warning: 'backgroundWarning',
} as const;

interface Props extends ViewProps {
  bg?: keyof typeof BACKGROUNDS | 'none';
  margin?: keyof typeof SPACING;
  padding?: keyof typeof SPACING;
  direction?: ViewStyle['flexDirection'];
  border?: boolean;
  onPress?: () => void;
}

/** The layout box of the listing screens. Its props win over `style`. */
export function CoreView({ bg = 'none', margin, padding, direction = 'column', border, onPress, ...view }: Props) {
  const theme = useZelkTheme();
  const backgroundColor = bg === 'none' ? undefined : theme[BACKGROUNDS[bg]];
  const style = [
    view.style,
    { flexDirection: direction },
    margin && { margin: SPACING[margin] },
    padding && { padding: SPACING[padding] },
    backgroundColor !== undefined && { backgroundColor },
    border && { borderWidth: 1, borderColor: theme.borderOpaque, borderRadius: 12 },
  ];
  if (!onPress) return <View {...view} style={style} />;
  const pressedStyle = { backgroundColor: backgroundColor ? getPressedColor(backgroundColor, theme) : 'transparent' };
  return <PressTarget role="button" {...view} style={style} pressedStyle={pressedStyle} onPress={onPress} />;
}

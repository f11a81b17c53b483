import { useThemeType } from '@kit/theme/use-theme-type';
import Svg, { Path, type SvgProps, Text } from 'react-native-svg';

const COLORS = { light: '#004B87', dark: '#FFFFFF' } as const;

/** The postal service's name over a pointed wing. */
export function UspsSvg(props: SvgProps) {
  const color = COLORS[useThemeType()];
  return (
    <Svg width={48} height={24} viewBox="0 0 96 48" fill="none" {...props}>
      <Path d="M6 8h66l18 8H30L6 22z" fill={color} />
      <Text x={6} y={42} fontSize={20} fontWeight="700" letterSpacing={2} fill={color}>
        USPS
      </Text>
    </Svg>
  );
}

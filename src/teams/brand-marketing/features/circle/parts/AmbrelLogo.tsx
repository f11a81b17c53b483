import { useContentQuery } from '@core/services/content/use-content-query';
import { Icon, type IconProps } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { AMBREL_ENTRY_QUERY } from '../content';

interface Props {
  /** Of the icon that takes the place of a missing logo. */
  size: IconProps['size'];
  color?: IconProps['color'];
  /** Of the logo, which keeps its proportions. */
  height: number;
}

/** The circle's logo for the theme that it stands in. */
export function AmbrelLogo({ size, color, height }: Props) {
  const isDark = useZelkTheme().type === 'dark';
  const { data, loading } = useContentQuery(AMBREL_ENTRY_QUERY, { useCache: true });
  const { ambrelLogo, ambrelLightmodeLogo } = data?.ambrelRequestFlow ?? {};
  const logo = isDark ? ambrelLogo : (ambrelLightmodeLogo ?? ambrelLogo);
  const box = { width: 3 * height, height };
  if (logo) return <CoreImage source={{ uri: logo.url }} alt={logo.alt || 'Ambrel'} resizeMode="contain" style={box} />;
  return loading ? null : <Icon token="laurel-wreath-regular" size={size} color={color} />;
}

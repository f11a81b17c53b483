import { useContentQuery } from '@core/services/content/use-content-query';
import { Icon, type IconProps } from '@kit/icons/Icon';
import { CoreImage, type CoreImageProps } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { AMBREL_ENTRY_QUERY } from '../content';

interface Props {
  /** Of the icon that takes the place of a missing logo. */
  size: IconProps['size'];
  color?: IconProps['color'];
  /** Of the logo, which keeps its proportions. */
  height: number;
  /** Where the logo stands in a box that is wider than itself: in the middle, unless given. */
  contentPosition?: CoreImageProps['contentPosition'];
}

/** The circle's logo for the theme that it stands in. */
export function AmbrelLogo({ size, color, height, contentPosition }: Props) {
  const isDark = useZelkTheme().type === 'dark';
  const { data, loading } = useContentQuery(AMBREL_ENTRY_QUERY, { useCache: true });
  const { ambrelLogo, ambrelLightmodeLogo } = data?.ambrelRequestFlow ?? {};
  const logo = isDark ? ambrelLogo : (ambrelLightmodeLogo ?? ambrelLogo);
  const box = { width: 3 * height, height };
  if (logo) {
    return (
      <CoreImage
        source={{ uri: logo.url }}
        alt={logo.alt || 'Ambrel'}
        resizeMode="contain"
        contentPosition={contentPosition}
        style={box}
      />
    );
  }
  return loading ? null : <Icon token="laurel-wreath-regular" size={size} color={color} />;
}

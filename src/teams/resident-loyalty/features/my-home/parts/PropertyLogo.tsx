import {
  PROPERTY_LOGO_HEIGHT_MOBILE,
  PROPERTY_LOGO_HEIGHT_WEB,
  PROPERTY_LOGO_MAX_WIDTH,
  PROPERTY_LOGO_OPACITY,
} from '@app/shared/home/use-my-home-header';
import { originOf } from '@core/services/config/origins';
import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Platform, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { type LogoOwner, usePropertyLogoChain, usePropertyLogoStep } from '../use-property-logo';

const WORDMARK =
  'M0 0h20v4L7 16h13v4H0v-4L13 4H0zM27 0h18v4H32v4h11v4H32v4h13v4H27zM52 0h5v16h13v4H52zM77 0h5v8l8-8h6l-9 9 10 11h-7l-8-9v9h-5z';

export function ZelkWordmark({ width = 97, height = 20, color }: { width?: number; height?: number; color?: string }) {
  const textColor = useZelkTheme().newTheme.color['element/foreground/content/on-surface'];
  return (
    <Svg width={width} height={height} viewBox="0 0 97 20" fill="none">
      <Path d={WORDMARK} fill={color ?? textColor} />
    </Svg>
  );
}

const SIZE = {
  width: PROPERTY_LOGO_MAX_WIDTH,
  height: Platform.OS === 'web' ? PROPERTY_LOGO_HEIGHT_WEB : PROPERTY_LOGO_HEIGHT_MOBILE,
};

/** Keeps its place while it loads, and shows our own wordmark when the property has no logo. */
export function PropertyLogo(owner: LogoOwner) {
  const { status, chain } = usePropertyLogoChain({ ...owner, host: originOf('static') });
  const { current, advance } = usePropertyLogoStep({ chain });
  return (
    <View aria-hidden style={[SIZE, { justifyContent: 'center' }]}>
      {current && (
        <CoreImage
          key={current.url}
          source={{ uri: current.url }}
          useDynamicSizing={false}
          resizeMode="contain"
          contentPosition="left"
          style={SIZE}
          alt=""
          onError={advance}
        />
      )}
      {!current && status === 'ready' && (
        <View style={{ opacity: PROPERTY_LOGO_OPACITY }}>
          <ZelkWordmark width={68} height={14} />
        </View>
      )}
    </View>
  );
}

import { ImageWithFallback } from '@kit/images/ImageWithFallback';
import type { ImageStyle, StyleProp } from 'react-native';

interface Props {
  logoUrl?: string;
  size?: number;
  style?: StyleProp<ImageStyle>;
}

/** An administrator's logo. One that can't be loaded leaves no empty frame. */
export function TpaLogoImage({ logoUrl, size = 32, style }: Props) {
  if (!logoUrl) return null;
  return (
    <ImageWithFallback
      source={{ uri: logoUrl }}
      alt=""
      resizeMode="contain"
      style={[{ width: size, height: size }, style]}
      renderError={() => null}
    />
  );
}

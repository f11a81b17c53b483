import { CoreImage } from '@kit/images/CoreImage';
import { useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

interface Props {
  logoUrl?: string;
  size?: number;
  style?: StyleProp<ImageStyle>;
}

/** An administrator's logo. One that can't be loaded leaves no empty frame. */
export function TpaLogoImage({ logoUrl, size = 32, style }: Props) {
  const [failedUrl, setFailedUrl] = useState<string>();
  if (!logoUrl || failedUrl === logoUrl) return null;
  return (
    <CoreImage
      source={{ uri: logoUrl }}
      resizeMode="contain"
      style={[{ width: size, height: size }, style]}
      onError={() => setFailedUrl(logoUrl)}
    />
  );
}

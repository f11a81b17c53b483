import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Image } from '../../images/Image';
import { PictureRetry } from '../../images/PictureRetry';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { getColor, getSize, LabelMapping } from '../../typography/avatar-text';

export type AvatarSize = '2xs' | 'xs' | 'small' | 'medium' | 'large' | 'xl' | '2xl' | '3xl';

export interface AvatarProps {
  src?: string;
  /** Shown without a picture: at most three characters. */
  fallback: string;
  size?: AvatarSize;
  testID?: string;
}

const LONGEST_FALLBACK = 3;

export function Avatar({ src, fallback, size = 'medium', testID }: AvatarProps) {
  const { color, dimensions } = useZelkTheme().newTheme;
  const [failedSrc, setFailedSrc] = useState<string>();
  // An emoji is one character of two units.
  if ([...fallback].length > LONGEST_FALLBACK) throw new Error('Fallback must be at most 3 characters long');

  const hasPicture = Boolean(src) && src !== failedSrc;
  const diameter = dimensions[getSize(size)];
  const Letters = LabelMapping[size] ?? LabelMapping.large;

  return (
    <View
      testID={testID}
      accessible
      importantForAccessibility="yes"
      role="img"
      aria-label={hasPicture ? 'Avatar image' : `Avatar ${fallback}`}
      style={[
        styles.frame,
        { width: diameter, height: diameter, borderRadius: diameter, backgroundColor: color[getColor(hasPicture)] },
      ]}
    >
      {hasPicture ? (
        // The frame is read in its place.
        <View aria-hidden>
          <Image
            source={src}
            behavior="fixed"
            variant="1:1"
            orientation="portrait"
            keepAspectRatio
            width={diameter}
            height={diameter}
            accessibilityLabel="Avatar image"
            accessibilityHint="User profile picture"
            onError={() => setFailedSrc(src)}
          />
        </View>
      ) : (
        <Letters maxFontSizeMultiplier={1} color="action/foreground/content/on-secondary-container">
          {fallback}
        </Letters>
      )}
      {failedSrc && <PictureRetry key={failedSrc} onRetry={() => setFailedSrc(undefined)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});

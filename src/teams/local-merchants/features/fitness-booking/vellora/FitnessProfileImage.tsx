import { CoreImage } from '@kit/images/CoreImage';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { ShadowWrapper } from '@kit/shadows/ShadowWrapper';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  profileImageUrl?: string;
  fallbackImage?: string;
  /** The studio's logo, as a drawing. */
  logo?: string;
  size?: 'small' | 'large';
}

const LOGO_SIZE = 24;

/** The instructor's or studio's picture, with the studio's logo over its corner. */
export const FitnessProfileImage = memo(function FitnessProfileImage(props: Props) {
  const { profileImageUrl, fallbackImage, logo, size = 'small' } = props;
  const { newTheme, overlayInverse100, backgroundPrimary, velloraAccent } = useZelkTheme();
  const side = newTheme.dimensions[size === 'small' ? 'content-2xl' : 'content-4xl'];
  const uri = profileImageUrl || fallbackImage;
  const square = { width: side, height: side, borderRadius: newTheme.radius['radius-xs'] };
  return (
    <View>
      <View style={[square, styles.picture, { backgroundColor: overlayInverse100 }]}>
        {uri && <CoreImage source={{ uri }} width={side} height={side} style={{ width: side, height: side }} />}
      </View>
      {logo && (
        <View style={styles.badge}>
          <ShadowWrapper style={styles.rounded}>
            <View style={[styles.logo, { backgroundColor: backgroundPrimary }]}>
              <CoreImageSvg uri={logo} width={LOGO_SIZE} height={LOGO_SIZE} color={velloraAccent} />
            </View>
          </ShadowWrapper>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  picture: { overflow: 'hidden' },
  badge: { position: 'absolute', left: -4, bottom: -4 },
  /** The shadow follows the corners of its own view. */
  rounded: { borderRadius: 8 },
  logo: { borderRadius: 8, overflow: 'hidden' },
});

import { CoreImage } from '@kit/images/CoreImage';
import { ShadowWrapper } from '@kit/shadows/ShadowWrapper';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGiftCardValue } from '../use-gift-cards';

interface ImageProps {
  url: string;
  width: number;
  height: number;
  borderRadius?: number;
}

/** A card's face. The picture is a little larger than its box, so that its own edge never shows. */
export const GiftCardImage = ({ url, width, height, borderRadius = 12 }: ImageProps) => (
  <View style={[styles.face, { width, height, borderRadius }]}>
    <CoreImage
      source={{ uri: url }}
      width={width}
      height={height}
      accessibilityLabel=""
      style={{ width: width * 1.02, height: height * 1.02, borderRadius }}
    />
  </View>
);

/** Frames what the member can spend. Members without any value don't see it. */
export function GiftCardCardContainer({ children }: { children: ReactNode }) {
  const { dollarAmount, isLoadingValue } = useGiftCardValue();
  const { color, radius } = useZelkTheme().newTheme;
  if (dollarAmount === 0 && !isLoadingValue) return null;
  return (
    <ShadowWrapper style={[shadowStyles.soft, { borderRadius: radius['radius-xl'] }]}>
      <LinearGradient
        colors={[color['element/background/container'], color['element/background/surface']]}
        start={{ x: 0.44, y: 1 }}
        end={{ x: 0.56, y: 0 }}
        style={[styles.value, { borderRadius: radius['radius-xl'] }]}
      >
        {children}
      </LinearGradient>
    </ShadowWrapper>
  );
}

export const shadowStyles = StyleSheet.create({ soft: { boxShadow: '0 2px 12px rgba(0, 0, 0, 0.08)' } });

const styles = StyleSheet.create({
  face: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  value: { overflow: 'hidden', padding: 20, gap: 4 },
});

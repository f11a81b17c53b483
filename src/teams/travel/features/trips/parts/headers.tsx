import { DEVICE_SAFE_TOP_PADDING } from '@core/services/config/app-constants';
import { FloatingBackButton } from '@kit/controls/navigation-buttons/FloatingBackButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Body, Heading } from '@kit/typography/families';
import type { Trip } from '@travel/trips/types';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import { AnimatedCollapsedHeader } from '../../travel-search/parts/headers';
import { useTripImageUrl } from '../images';
import { getTripLines, ON_PICTURE, SCRIM } from './trip-cards';

export const EXPANDED_HEADER_HEIGHT = 248;
export const COLLAPSED_HEADER_HEIGHT = 62;

/** The destination's picture with the trip's name and dates. */
export function TripHeader({ trip }: { trip: Trip }) {
  const styles = useThemedStyles(themedStyles);
  const imageUrl = useTripImageUrl(trip, { height: 600, width: 800 });
  const { title, subtitle } = getTripLines(trip);
  return (
    <View style={styles.header}>
      {imageUrl ? <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} alt="" /> : null}
      <LinearGradient colors={SCRIM} style={styles.gradient} />
      <View style={styles.content}>
        <Heading.Xl color={ON_PICTURE} numberOfLines={2} maxFontSizeMultiplier={1.4} style={styles.centered}>
          {title}
        </Heading.Xl>
        <View style={styles.text}>
          <Body.Sm color={ON_PICTURE} maxFontSizeMultiplier={1.4} style={styles.centered}>
            {subtitle}
          </Body.Sm>
        </View>
      </View>
    </View>
  );
}

interface HeaderContentProps {
  title: string;
  subtitle: string;
}

export const HeaderContent = ({ title, subtitle }: HeaderContentProps) => (
  <View style={fixedStyles.titles}>
    <Heading.Xs weight="standard" isHeading={false} maxFontSizeMultiplier={1} numberOfLines={1}>
      {title}
    </Heading.Xs>
    <Heading.Xxs weight="standard" isHeading={false} maxFontSizeMultiplier={1} numberOfLines={1}>
      {subtitle}
    </Heading.Xxs>
  </View>
);

interface TripHeaderCollapsedProps extends HeaderContentProps {
  collapsedHeaderOpacityStyles: AnimatedStyle<ViewStyle>;
}

/** Takes the picture's place once that has scrolled away. Leaves room for the fixed Back button. */
export function TripHeaderCollapsed({ title, subtitle, collapsedHeaderOpacityStyles }: TripHeaderCollapsedProps) {
  const { top } = useZelkSafeInsets();
  return (
    <>
      <Animated.View style={[fixedStyles.backdrop, collapsedHeaderOpacityStyles]}>
        <Box
          bg="element/background/section"
          borderColor="element/foreground/contour/divider"
          style={[fixedStyles.surface, { height: top + COLLAPSED_HEADER_HEIGHT }]}
        />
      </Animated.View>
      <AnimatedCollapsedHeader height={COLLAPSED_HEADER_HEIGHT} opacityStyles={collapsedHeaderOpacityStyles}>
        <View style={fixedStyles.row} pointerEvents="none">
          <HeaderContent title={title} subtitle={subtitle} />
        </View>
      </AnimatedCollapsedHeader>
    </>
  );
}

export const LoadingTripScreen = () => (
  <Box flex={1} gap="between-lg" bg="element/background/section">
    <FloatingBackButton />
    <LoadingState label="Loading your trip">
      <Skeleton height={EXPANDED_HEADER_HEIGHT + 60} />
      <View style={fixedStyles.loading}>
        <Skeleton height={230} borderRadius={12} />
        <Skeleton height={150} borderRadius={12} />
        <Skeleton height={40} borderRadius={12} />
      </View>
    </LoadingState>
  </Box>
);

const MARGIN = LAYOUT.body['margin-standard'];

const fixedStyles = StyleSheet.create({
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  surface: { borderBottomWidth: StyleSheet.hairlineWidth },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 2,
    // The header begins below the top of its surface, and its text stands as high as the buttons beside it.
    height: COLLAPSED_HEADER_HEIGHT - 2 * DEVICE_SAFE_TOP_PADDING,
    marginLeft: 44,
    paddingLeft: MARGIN + 12,
    paddingRight: MARGIN + 56,
  },
  titles: { flex: 1 },
  loading: { flex: 1, gap: 16, padding: MARGIN },
});

export const themedStyles = createThemedStyleSheet({
  header: {
    height: EXPANDED_HEADER_HEIGHT,
    overflow: 'hidden',
    backgroundColor: 'theme:visual/fixed/context/context-fixed-deep',
  },
  gradient: { ...StyleSheet.absoluteFill, height: EXPANDED_HEADER_HEIGHT },
  content: {
    height: EXPANDED_HEADER_HEIGHT,
    flexDirection: 'column',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 20,
    paddingBottom: 20,
  },
  text: { alignItems: 'center', gap: 2 },
  centered: { textAlign: 'center' },
});

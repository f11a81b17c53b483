import { ImageCarouselBase } from '@app/shared/merchant/ImageCarouselBase';
import { pluralizeUnit } from '@core/services/text/words';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { Heading } from '@kit/typography/families';
import { formatCityAndCountry } from '@travel/hotels/stays';
import type { Hotel } from '@travel/hotels/types';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import { DVRALogo } from '../../hotel-search/parts/DVRALogo';

export const HOTEL_HEADER_HEIGHT = 300;

/** The gallery at the top of the page; a press opens it on the whole screen. */
export const HotelHeader = ({ hotel }: { hotel?: Hotel }) => {
  const { width } = useWindowDimensions();
  if (!hotel) return <Box bg="element/background/container-high" style={styles.gallery} />;
  return (
    <ImageCarouselBase
      id={`hotel-page-${hotel.id}`}
      images={hotel.images ?? []}
      height={HOTEL_HEADER_HEIGHT}
      fixedWidth={width}
      lightboxEnabled
    />
  );
};

export function HotelHeaderDetails({ hotel }: { hotel?: Hotel }) {
  if (!hotel) {
    return (
      <Box gap="between-xs" aria-hidden>
        <Skeleton width="70%" height={32} />
        <Skeleton width="50%" height={20} />
      </Box>
    );
  }
  const { name, rating, neighborhood, address, isDvra } = hotel;
  return (
    <Box gap="between-xs">
      {isDvra && <DVRALogo />}
      <Heading.Lg>{name}</Heading.Lg>
      <View style={styles.meta}>
        {rating ? (
          <View
            accessible
            role="img"
            aria-label={pluralizeUnit({ count: rating, singularUnitName: 'star', showCount: true })}
            style={styles.stars}
          >
            {Array.from({ length: rating }, (_, star) => (
              <Icon key={star} token="star-fill" size="content-2xs-h" color="visual/accent/accent-context" />
            ))}
          </View>
        ) : null}
        <View style={styles.place}>
          <Icon token="map-pin-regular" size="content-xs" color={SECONDARY_COLOR} />
          <Secondary.Sm style={styles.shrink}>
            {[neighborhood, formatCityAndCountry(address)].filter(Boolean).join(', ')}
          </Secondary.Sm>
        </View>
      </View>
    </Box>
  );
}

/** Takes the gallery's place once that has scrolled away. */
export function HotelCollapsedHeader({
  name,
  opacityStyles,
}: {
  name?: string;
  opacityStyles: AnimatedStyle<ViewStyle>;
}) {
  const goBack = useGoBack();
  const { top } = useZelkSafeInsets();
  return (
    <Animated.View style={[styles.collapsed, opacityStyles]}>
      <Box
        bg="element/background/section"
        borderColor="element/foreground/contour/divider"
        style={[styles.bar, { paddingTop: top }]}
      >
        <ButtonIcon
          icon="arrow-left-regular"
          treatment="ghost"
          color="harmony"
          accessibilityLabel="Back"
          onPress={goBack}
        />
        <Heading.Xs numberOfLines={1} maxFontSizeMultiplier={1.5} isHeading={false} style={styles.name}>
          {name}
        </Heading.Xs>
        <View style={styles.side} />
      </Box>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  gallery: { height: HOTEL_HEADER_HEIGHT },
  meta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  stars: { flexDirection: 'row', gap: 2, marginRight: 4 },
  place: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 4 },
  shrink: { flexShrink: 1 },
  collapsed: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingBottom: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { flex: 1, textAlign: 'center' },
  side: { width: 44 },
});

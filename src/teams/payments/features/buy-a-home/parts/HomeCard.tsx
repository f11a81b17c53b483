import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon, type ButtonIconProps } from '@kit/controls/buttons/ButtonIcon';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { PaginatedCarousel, PaginationPosition } from '@kit/layout/PaginatedCarousel';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { useHasLargerText } from '@kit/typography/larger-text';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BuyHomeTrackingEvents, trackHomeClick } from '../events';
import {
  useFavoritePropertyMutation,
  useGetPropertyPhotosQuery,
  useGetSavedHomesQuery,
  useUnfavoritePropertyMutation,
} from '../requests';
import { describeSize, formatRoundedDollars, joinAddress } from '../rules';
import type { HomeListing } from '../types';

const MOST_DOTS = 5;

function useSetFavorite(propertyId: string) {
  const [favorite] = useFavoritePropertyMutation();
  const [unfavorite] = useUnfavoritePropertyMutation();
  return async (isFavorite: boolean) => {
    const { FAVORITE_PROPERTY, UNFAVORITE_PROPERTY } = BuyHomeTrackingEvents;
    trackHomeClick(isFavorite ? FAVORITE_PROPERTY : UNFAVORITE_PROPERTY, { propertyId });
    const { error } = await (isFavorite ? favorite : unfavorite)(propertyId);
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t update your saved homes. Please try again.'));
  };
}

interface FavoriteButtonProps extends Pick<ButtonIconProps, 'color' | 'treatment'> {
  /** `favorited` counts until the saved homes are known. */
  home: HomeListing & { favorited?: boolean };
}

export function FavoriteButton({ home, color = 'fixed-white', treatment }: FavoriteButtonProps) {
  const setFavorite = useSetFavorite(home.listingId);
  const { isFavorite } = useGetSavedHomesQuery(undefined, {
    selectFromResult: ({ data }) => ({
      isFavorite: (data ? data.favorited[home.listingId] : home.favorited) === true,
    }),
  });
  return (
    <ButtonIcon
      icon={isFavorite ? 'heart-fill' : 'heart-regular'}
      color={color}
      treatment={treatment}
      accessibilityLabel={`${isFavorite ? 'Unsave' : 'Save'} ${home.street}`}
      onPress={() => void setFavorite(!isFavorite)}
    />
  );
}

interface ImageProps {
  home: HomeListing;
  width: number;
  aspectRatio: number;
  onOpen: () => void;
}

/** On a pill of their own, so that they show on any photo. Beyond `MOST_DOTS`, they follow the page. */
function PhotoDots({ page, count }: { page: number; count: number }) {
  const shown = Math.min(count, MOST_DOTS);
  const first = Math.max(0, Math.min(page - Math.floor(shown / 2), count - shown));
  return (
    <View accessible role="img" aria-label={`Photo ${page + 1} of ${count}`} style={styles.dots}>
      <Box flexDirection="row" gap="between-2xs" p="padding-xs" radius="radius-max" bg="element/background/surface">
        {Array.from({ length: shown }, (_, offset) => first + offset).map((index) => (
          <Box
            key={index}
            bg={index === page ? 'visual/accent/accent-primary' : 'element/foreground/contour/outline-alternate'}
            style={styles.dot}
          />
        ))}
      </Box>
    </View>
  );
}

/** The photos after the first are fetched once the member turns a page. */
function HomeImagesCarousel({ home, width, aspectRatio, onOpen }: ImageProps) {
  const [turnedTo, setTurnedTo] = useState<number>();
  const { currentData } = useGetPropertyPhotosQuery(home.listingId, { skip: turnedTo === undefined });
  const urls = Array.from({ length: home.photosCount || 1 }, (_, index) =>
    index === 0 ? home.primaryListingImageUrl : currentData?.photos[index]?.url,
  );
  return (
    <PaginatedCarousel
      data={urls}
      width={width}
      paginationPosition={PaginationPosition.OVER}
      indicator={<PhotoDots page={turnedTo ?? 0} count={urls.length} />}
      onPageChange={setTurnedTo}
      renderItem={({ item: uri }) => <Photo uri={uri} width={width} aspectRatio={aspectRatio} onOpen={onOpen} />}
    />
  );
}

/** A shortcut for touch and mouse. Keyboards and screen readers use the card's text, which opens the same page. */
const Photo = ({ uri, width, aspectRatio, onOpen }: Omit<ImageProps, 'home'> & { uri?: string }) => (
  <PressTarget onPress={onOpen} accessible={false} aria-hidden tabIndex={-1}>
    <Box bg="element/background/container" style={{ width, aspectRatio }}>
      {uri && <CoreImage source={{ uri }} style={styles.fill} />}
    </Box>
  </PressTarget>
);

interface Props {
  home: HomeListing;
  width: number;
  /** One small photo, for a row of cards. */
  isPreview?: boolean;
  inMap?: boolean;
  /** Tells analytics which list the card is in. */
  trackingId: string;
}

function HomeCardImage({ home, width, isPreview, inMap, onOpen }: Omit<Props, 'trackingId'> & { onOpen: () => void }) {
  const setFavorite = useSetFavorite(home.listingId);
  const innerWidth = width - 2;
  if (!home.listingActive) {
    return (
      <Box
        bg="element/background/container"
        alignItems="center"
        justifyContent="center"
        gap="between-sm"
        style={[styles.gone, { width: innerWidth, minHeight: innerWidth / (isPreview ? 1.5 : 1.512) }]}
      >
        <Icon token="home-crossed" size="content-lg" color="element/foreground/contour/outline" />
        <Secondary.Sm style={styles.notice}>Listing no longer available</Secondary.Sm>
        <Button
          content="Remove from favorites"
          accessibilityLabel="Remove from favorites"
          accessibilityHint="Remove from favorites"
          size="small"
          color="secondary"
          treatment="outline"
          style={styles.centered}
          onPress={() => void setFavorite(false)}
        />
      </Box>
    );
  }
  if (isPreview) {
    const uri = home.primaryListingImageUrl && `${home.primaryListingImageUrl}?w=300`;
    return <Photo uri={uri} width={innerWidth} aspectRatio={1.5} onOpen={onOpen} />;
  }
  // The key resets the page when a list recycles the card.
  return (
    <HomeImagesCarousel
      key={home.listingId}
      home={home}
      width={innerWidth}
      aspectRatio={inMap ? 2.3 : 1.512}
      onOpen={onOpen}
    />
  );
}

export function HomeCard({ trackingId, ...card }: Props) {
  const { home, width } = card;
  const { navigation } = useZelkNavigation();
  // With larger text, the photo would cover what stands above the map.
  const hasPhoto = !useHasLargerText() || !card.inMap;
  function open() {
    trackHomeClick(BuyHomeTrackingEvents.VIEW_PROPERTY_DETAILS, { propertyId: home.listingId, trackingId });
    navigation.push('HomeDetails', { propertyId: home.listingId });
  }
  return (
    <Box
      testID="home-card"
      bg="element/background/surface"
      borderColor="element/foreground/contour/divider"
      radius="radius-lg"
      overflow="hidden"
      style={{ width, borderWidth: 1 }}
    >
      {hasPhoto && <HomeCardImage {...card} onOpen={open} />}
      <PressTarget role="link" onPress={open} style={styles.body}>
        <Box
          flexDirection="row"
          flexWrap="wrap"
          alignItems="baseline"
          justifyContent="space-between"
          columnGap="between-sm"
        >
          {home.monthlyMortgage ? (
            <Strong.Xs tabular>{`${formatRoundedDollars(home.monthlyMortgage)}/mo.`}</Strong.Xs>
          ) : null}
          {home.listPrice ? <Secondary.Xs tabular>{formatRoundedDollars(home.listPrice)}</Secondary.Xs> : null}
        </Box>
        <Secondary.Xs numberOfLines={1}>{describeSize(home)}</Secondary.Xs>
        <Secondary.Xs numberOfLines={2}>{joinAddress(home.street, home.city)}</Secondary.Xs>
      </PressTarget>
      <View style={styles.favorite}>
        <FavoriteButton home={home} />
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  centered: { alignSelf: 'center' },
  gone: { paddingVertical: 12 },
  notice: { textAlign: 'center', paddingHorizontal: 12 },
  dots: { paddingVertical: 8, pointerEvents: 'none' },
  dot: { width: 6, height: 6, borderRadius: 3 },
  body: { padding: 12, gap: 2 },
  favorite: { position: 'absolute', top: 8, right: 8 },
});

import { SegmentEvents } from '@core/services/analytics/event-types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ImageViewer } from '@kit/images/ImageViewer';
import { PictureRetry } from '@kit/images/PictureRetry';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LinearGradient } from 'expo-linear-gradient';
import { Suspense, useState } from 'react';
import { AccessibilityInfo, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CountBoxSolid, CounterBox, IndicatorBox, PageControl, type PageControlProps } from './indicators';

const StyledVideo = lazyPart(async () => ({ default: (await import('@platform/video')).Video }));

interface CarouselImage {
  url: string;
}

export interface HeroVideo {
  url: string;
  caption?: string;
}

type CarouselPage = { type: 'video'; heroVideo: HeroVideo } | { type: 'image'; url: string; imageIndex: number };

export interface ImageCarouselBaseProps {
  id: string;
  /** Whose pictures these are, for a screen reader in a list of several. */
  name?: string;
  images: CarouselImage[];
  /** Leads the images, muted and looping. */
  heroVideo?: HeroVideo;
  height: number;
  fixedWidth: number;
  carouselIndicator?: 'default' | 'custom' | 'none';
  gradient?: 'bottom' | 'none';
  lightboxEnabled?: boolean;
  /** Loads only the current page and its neighbors. */
  lazy?: boolean;
  /** Called where no lightbox opens. The video page passes an empty `url`. */
  onPress?: (pressed: { image: CarouselImage }) => void;
  /** Stands in for a missing or broken image. */
  defaultImage?: CarouselImage;
  pageControlProps?: PageControlProps;
  counter?: 'opaque' | 'solid';
  counterStyle?: StyleProp<ViewStyle>;
}

const toSecure = (url: string) => url.replace(/^http:/, 'https:');

const VideoGradientOverlay = ({ height }: { height: number }) => (
  <LinearGradient colors={['#00000000', '#00000080']} style={[styles.gradient, { height }]} />
);

function Placeholder({ image, size }: { image?: CarouselImage; size: { width: number; height: number } }) {
  if (image?.url) return <CoreImage source={{ uri: toSecure(image.url) }} resizeMode="contain" style={size} />;
  return (
    <Box
      accessible
      role="img"
      aria-label="No image available"
      bg="element/background/container"
      style={[styles.empty, size]}
    >
      <Icon
        token="image-regular"
        size="content-4xl"
        color={SECONDARY_COLOR}
        style={[styles.faint, { transform: [{ scale: size.height / 2 / 56 }] }]}
      />
    </Box>
  );
}

/** A gallery to swipe through, one photo a page. */
export function ImageCarouselBase(props: ImageCarouselBaseProps) {
  const { id, name, heroVideo, height, fixedWidth: width, lightboxEnabled, onPress, defaultImage } = props;
  const { carouselIndicator = 'default', gradient = 'bottom', lazy = true, counter, counterStyle } = props;
  // A record may name an image without its address.
  const images = props.images.filter(({ url }) => url);
  const [currentPage, setCurrentPage] = useState(0);
  const [isLightboxOpen, setLightboxOpen] = useState(false);
  const [failedUrls, setFailedUrls] = useState<string[]>([]);

  const size = { width, height };
  const pages: CarouselPage[] = [
    ...(heroVideo ? [{ type: 'video' as const, heroVideo }] : []),
    ...images.map(({ url }, imageIndex) => ({ type: 'image' as const, url, imageIndex })),
  ];
  const shown = pages[currentPage];
  const shownImageIndex = shown?.type === 'image' ? shown.imageIndex : undefined;
  const labelOf = (imageIndex: number) => `${name ? `${name}, image` : 'Image'} ${imageIndex + 1} of ${images.length}`;

  function turnTo(index: number) {
    setCurrentPage(index);
    const page = pages[index];
    if (!page) return;
    AccessibilityInfo.announceForAccessibility(
      page.type === 'video' ? `Video, page 1 of ${pages.length}` : labelOf(page.imageIndex),
    );
  }

  function press() {
    if (lightboxEnabled && images.length > 0) setLightboxOpen(true);
    else onPress?.({ image: images[shownImageIndex ?? -1] ?? { url: '' } });
  }

  function fail(url: string) {
    setFailedUrls((urls) => [...urls, url]);
    void trackEvent(SegmentEvents.IMAGE_LOADING_ERROR, { id, url });
  }

  function renderPage({ item: page, index }: { item: CarouselPage; index: number }) {
    if (lazy && Math.abs(index - currentPage) > 1) return <View style={size} />;
    const overlay = gradient !== 'none' && <VideoGradientOverlay height={height / 3} />;
    // The other pages are hidden from screen readers, so the keyboard must skip them too.
    const target = { style: [size, styles.page], tabIndex: index === currentPage ? undefined : (-1 as const) };
    if (page.type === 'video') {
      const { url, caption } = page.heroVideo;
      const hint = lightboxEnabled ? 'Double tap to view gallery' : undefined;
      return (
        <PressTarget {...target} aria-label={caption || 'Hero video'} accessibilityHint={hint} onPress={press}>
          <Suspense>
            <StyledVideo uri={url} contentFit="cover" isMuted isLooping isPaused={index !== currentPage} style={size} />
          </Suspense>
          {overlay}
        </PressTarget>
      );
    }
    return (
      <PressTarget
        {...target}
        aria-label={labelOf(page.imageIndex)}
        accessibilityHint={lightboxEnabled ? 'Double tap to view full screen' : undefined}
        onPress={lightboxEnabled || onPress ? press : undefined}
      >
        {failedUrls.includes(page.url) ? (
          <>
            <Placeholder image={defaultImage} size={size} />
            <PictureRetry onRetry={() => setFailedUrls([])} />
          </>
        ) : (
          <CoreImage
            source={{ uri: toSecure(page.url) }}
            {...size}
            style={size}
            onError={() => fail(page.url)}
            testID={`${id}-img-${page.imageIndex}`}
          />
        )}
        {overlay}
      </PressTarget>
    );
  }

  if (pages.length === 0) return <Placeholder key={`${id}-img-placeholder`} image={defaultImage} size={size} />;

  const position = { pageCount: pages.length, currentPage };
  const indicator =
    carouselIndicator === 'custom' ? (
      <IndicatorBox {...position} />
    ) : (
      <PageControl {...props.pageControlProps} {...position} />
    );
  return (
    <View style={size} testID={id}>
      <PaginatedCarousel
        data={pages}
        width={width}
        renderItem={renderPage}
        onPageChange={turnTo}
        paginationPosition={carouselIndicator === 'none' ? 'none' : 'over'}
        indicator={indicator}
      />
      {counter === 'opaque' && <CounterBox count={images.length} style={counterStyle} />}
      {counter === 'solid' && <CountBoxSolid count={images.length} style={counterStyle} />}
      <ImageViewer
        isOpen={isLightboxOpen}
        images={images.map(({ url }, index) => ({ uri: toSecure(url), label: labelOf(index) }))}
        initialIndex={shownImageIndex}
        onClose={() => setLightboxOpen(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { outlineOffset: -3 },
  gradient: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  empty: { alignItems: 'center', justifyContent: 'center' },
  faint: { opacity: 0.25 },
});

/*
 * Draws the top of a merchant page: the picture gallery, the logo and name, a line of short facts
 * and the blurb. Each widget takes a merchant and draws null when its value is missing. The table
 * maps display keys to widgets, and PdpHeaderContent lays out those the configuration lists,
 * leaving the gallery to be placed separately. The logo needs most care, as its picture may really
 * be a cover image.
 */
import { ImageCarouselBase } from '@app/shared/merchant/ImageCarouselBase';
import type { MerchantProps } from '@app/shared/merchant/types';
import { formatPriceRange, getMerchantImageUrls, getMerchantLogoUrl } from '@core/features/merchants/rules';
import { formatRating } from '@core/features/placements/merchant';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ownValue } from '@core/services/utilities/own-value';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Body, Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { resolveServiceUrl } from '@platform/http/service-origin';
import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { ExtendableText } from '../../../parts/ExtendableText';
import { getHeroHeight, type PdpVariant } from '../rules';

/**
 * Used for both the picture and the box that clips it, so the two stay the same size.
 */
export const LOGO_SIZE = 60;
const FACT_COLOR = 'action/foreground/content/secondary';

/**
 * Categories outside this table have no icon or label and show no fact. The Partial type makes
 * callers handle that.
 */
export const CATEGORY_DISPLAY_MAP: Partial<Record<string, { icon: IconToken; label: string }>> = {
  DINING: { icon: 'fork-knife-vertical-fill', label: 'Dining' },
  FITNESS: { icon: 'dumbell-fill', label: 'Fitness' },
};

/** As wide as the window, but no wider than the page's column. */
export function useHeroSize(variant?: PdpVariant) {
  // The hook follows the window, so a rotation or resize gives a new width, and the height is
  // worked out from it again.
  const width = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact);
  return { width, height: getHeroHeight(width, variant) };
}

/**
 * A video alone is enough to show the gallery. The dots and the lightbox have different
 * conditions: one picture with a video gets dots but no lightbox, which needs at least two
 * pictures.
 */
export function HeaderCarousel({ merchant, variant }: MerchantProps & { variant?: PdpVariant }) {
  const { width, height } = useHeroSize(variant);
  const images = getMerchantImageUrls(merchant).map((url) => ({ url }));
  const { heroVideo } = merchant.entityData;
  if (images.length === 0 && !heroVideo) return null;
  return (
    <ImageCarouselBase
      id={`merchant-pdp-header-${merchant.id}`}
      images={images}
      heroVideo={heroVideo && { ...heroVideo, url: resolveServiceUrl(heroVideo.url) }}
      height={height}
      fixedWidth={width}
      carouselIndicator={images.length > 1 || heroVideo ? 'default' : 'none'}
      gradient="none"
      lightboxEnabled={images.length > 1}
      lazy={false}
      pageControlProps={{ containerStyle: styles.dots }}
    />
  );
}

interface FactProps {
  icon: IconToken;
  text?: string;
  /** For a text that says little without its icon. */
  label?: string;
}

/**
 * With a label, icon and text become one element that is read out as that label. Without one, the
 * text speaks for itself.
 */
export function Fact({ icon, text, label }: FactProps) {
  if (!text) return null;
  const spoken = label ? ({ accessible: true, role: 'img', 'aria-label': label } as const) : undefined;
  return (
    <Box {...spoken} flexDirection="row" alignItems="center" gap="between-2xs" style={styles.shrink}>
      <Icon token={icon} size="content-xs" color={FACT_COLOR} />
      <Body.Sm color={FACT_COLOR} style={styles.shrink}>
        {text}
      </Body.Sm>
    </Box>
  );
}

export function DisplayCategory({ merchant: { entityData } }: MerchantProps) {
  // The subcategory wins whenever it is set. If it isn't in the table, nothing is drawn, even when
  // the category would have had an entry.
  const key = entityData.subcategory ?? entityData.category;
  const display = ownValue(CATEGORY_DISPLAY_MAP, key);
  if (!display) return null;
  // Dining prefers the cuisine: a restaurant with the cuisine name "Thai" shows "Thai", one
  // without it shows "Dining".
  return <Fact icon={display.icon} text={(key === 'DINING' && entityData.cuisineName) || display.label} />;
}

export const Pricing = ({ merchant }: MerchantProps) => (
  <Fact icon="coin-dollar-fill" text={formatPriceRange(merchant.entityData.priceRange)} />
);

export function Rating({ merchant }: MerchantProps) {
  const { averageRating, reviewCount } = merchant.entityData;
  // 0 stands for a place that nobody has rated yet.
  if (!averageRating) return null;
  // With a rating text of 4.5 and a count text of 120 this shows "4.5 (120)" and reads "Rated 4.5
  // by 120". A count of 0 or none leaves out the brackets.
  const rating = formatRating(averageRating);
  if (!reviewCount) return <Fact icon="star-fill" text={rating} label={`Rated ${rating}`} />;
  const count = formatNumber(reviewCount);
  return <Fact icon="star-fill" text={`${rating} (${count})`} label={`Rated ${rating} by ${count}`} />;
}

/**
 * The city is used just when the neighborhood is null or undefined.
 */
export const Location = ({ merchant: { entityData } }: MerchantProps) => (
  <Fact icon="map-pin-fill" text={entityData.neighborhood ?? entityData.city} />
);

export function PageTitle({ text }: { text?: string }) {
  if (!text) return null;
  return (
    <ScreenTitleContext value={true}>
      <Heading.Lg style={styles.shrink}>{text}</Heading.Lg>
    </ScreenTitleContext>
  );
}

export const DisplayName = ({ merchant }: MerchantProps) => <PageTitle text={merchant.entityData.name} />;

export function BrandDescription({ merchant }: MerchantProps) {
  const text = merchant.entityData.shortDescription;
  return text ? <ExtendableText text={text} maxLines={3} size="Md" color={SECONDARY_COLOR} /> : null;
}

type LogoProps = MerchantProps & { allowCoverFallback?: boolean };

/**
 * The cover stands in by default; a caller that already shows it elsewhere passes false.
 */
export function Logo({ merchant, allowCoverFallback = true }: LogoProps) {
  const uri = getMerchantLogoUrl(merchant, useZelkTheme().type);
  // An address that is neither of the merchant's two logos must be a substitute. A substitute is
  // cropped to fill the square, while a real logo is fitted whole so that no part of it is cut
  // off.
  const isCover = uri !== merchant.entityData.logoUrl && uri !== merchant.entityData.logoDarkUrl;
  if (!uri || (isCover && !allowCoverFallback)) return null;
  return (
    <Box radius="radius-sm" style={styles.logo}>
      <CoreImageSvg uri={uri} width={LOGO_SIZE} height={LOGO_SIZE} resizeMode={isCover ? 'cover' : 'contain'} />
    </Box>
  );
}

export const PDPSectionHeader = (props: LogoProps) => (
  <Box gap="between-md">
    <Logo {...props} />
    <DisplayName merchant={props.merchant} />
  </Box>
);

/**
 * Widgets drawn through this table get the merchant alone, so the carousel uses its default
 * variant and the logo its default fallback.
 */
const HEADER_WIDGETS = new Map<string, ComponentType<MerchantProps>>([
  ['images', HeaderCarousel],
  ['logo', Logo],
  ['displayName', DisplayName],
  ['displayCategory', DisplayCategory],
  ['location', Location],
  ['pricing', Pricing],
  ['rating', Rating],
  ['brandDescription', BrandDescription],
]);

export const getHeaderComponent = (displayKey: string) => HEADER_WIDGETS.get(displayKey);
/**
 * Answers whether a key belongs to the header without rendering anything.
 */
export const hasHeaderComponent = (displayKey: string) => HEADER_WIDGETS.has(displayKey);

interface PdpHeaderContentProps extends MerchantProps {
  headerKeys: string[];
  firstBodySectionKeys: string[];
  contentMarginStyle?: StyleProp<ViewStyle>;
  hasHeroImage: boolean;
}

/**
 * Picks which keys go on the facts line, but not their order.
 */
const FACT_KEYS = ['rating', 'pricing', 'displayCategory', 'location'];

/** The logo and name, a line of facts in the configured order, and the blurb. The gallery is the hero's. */
export function PdpHeaderContent(props: PdpHeaderContentProps) {
  const { merchant, headerKeys, firstBodySectionKeys, contentMarginStyle, hasHeroImage } = props;
  // Draws a widget if the configuration lists it, else null. The logo is rendered directly below
  // instead, because it needs allowCoverFallback and this helper passes just the merchant.
  const draw = (key: string) => {
    const Widget = headerKeys.includes(key) && getHeaderComponent(key);
    return Widget ? <Widget key={key} merchant={merchant} /> : null;
  };
  // The cover picture stands in for a logo only where the page doesn't show it already.
  const showsCover = hasHeroImage || firstBodySectionKeys.includes('bodyCoverImage');
  // Filtering headerKeys, not FACT_KEYS, keeps the configured order: logo, location, rating gives
  // location and then rating. An empty result also drops the row, which would otherwise add a gap.
  const factKeys = headerKeys.filter((key) => FACT_KEYS.includes(key));
  return (
    <Box gap="between-md" style={contentMarginStyle}>
      <Box flexDirection="row" alignItems="center" gap="between-md">
        {headerKeys.includes('logo') && <Logo merchant={merchant} allowCoverFallback={!showsCover} />}
        {draw('displayName')}
      </Box>
      {factKeys.length > 0 && <View style={styles.facts}>{factKeys.map(draw)}</View>}
      {draw('brandDescription')}
    </Box>
  );
}

const styles = StyleSheet.create({
  /** White dots alone get lost on a light picture. */
  dots: { marginVertical: 10, paddingVertical: 6, paddingHorizontal: 5, borderRadius: 9, backgroundColor: '#00000066' },
  shrink: { flexShrink: 1 },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4 },
});

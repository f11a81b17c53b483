import { OfferImage, pressStyles } from '@app/shared/offers/card-content';
import {
  ElevatedCard,
  INNER_RADIUS,
  PLX_ELEVATED_SPOTLIGHT_MEDIA_HEIGHT,
  PLX_FLAT_CARD_SHELL_STYLE,
  PLX_SPOTLIGHT_MEDIA_HEIGHT,
  PLX_TRAVEL_STRETCH_STYLE,
  SearchResultCard,
} from '@app/shared/offers/card-shells';
import {
  SearchResultConciergeMiddle,
  SearchResultMetadata,
  type SearchResultMetadataItem,
} from '@app/shared/offers/result-pieces';
import { SPOTLIGHT_CARD_WIDTH } from '@core/features/placements/dimensions';
import type { ConciergeSummary } from '@core/features/placements/section-data';
import type { PlxOffer } from '@core/features/placements/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AiSummaryLoader } from './sections';

/** The picture stands in as a logo only for an offer that has none. */
export function resolvePlxCardMedia(
  offer: PlxOffer,
  overrideUrl: string | null | undefined,
  asLogo: boolean,
  fallbackUrl: string,
) {
  const assets = offer.merchant?.assets;
  const hasLogo = Boolean(assets?.logoUrl || offer.displayConfig?.coverImageLogo);
  return { imageUrl: overrideUrl || (assets?.coverImageUrl ?? fallbackUrl), isLogo: asLogo && !hasLogo };
}

export const PLX_FITNESS_MAX_METADATA_ITEMS = 3;

export const getPlxSearchResultHeadingLineLimit = (isColumn: boolean) => (isColumn ? 1 : 2);

export const getPlxSearchResultMetadata = <Item,>(items: readonly Item[], isColumn: boolean) =>
  isColumn ? items.slice(0, PLX_FITNESS_MAX_METADATA_ITEMS) : items;

export const shouldShowPlxConciergeSummary = (isColumn: boolean, isHidden = false) => !isColumn && !isHidden;

interface MiddleLayout {
  headingLineLimit?: number;
  metadataDisplay?: 'row' | 'col';
  maxMetadataItems?: number;
  singleLineMetadata?: boolean;
  showConciergeSummary?: boolean;
}

export const getPlxSpotlightMiddleLayoutProps = (isColumn: boolean, singleLineMetadata = false): MiddleLayout => ({
  headingLineLimit: getPlxSearchResultHeadingLineLimit(isColumn),
  metadataDisplay: isColumn ? 'col' : 'row',
  maxMetadataItems: isColumn ? PLX_FITNESS_MAX_METADATA_ITEMS : undefined,
  singleLineMetadata,
  showConciergeSummary: shouldShowPlxConciergeSummary(isColumn),
});

interface MiddleProps extends MiddleLayout {
  headline: string;
  metadata: readonly SearchResultMetadataItem[];
  conciergeSummary?: Partial<ConciergeSummary>;
  isSummaryLoading?: boolean;
}

export function PlxSpotlightSearchResultMiddle({
  headingLineLimit = 2,
  showConciergeSummary = true,
  ...middle
}: MiddleProps) {
  const metadata = middle.metadata.slice(0, middle.maxMetadataItems);
  return (
    <Box gap="between-md">
      <Box gap="between-xs">
        <Strong.Md numberOfLines={headingLineLimit}>{middle.headline}</Strong.Md>
        {metadata.length > 0 && (
          <SearchResultMetadata
            content={metadata}
            display={middle.metadataDisplay}
            singleLine={middle.singleLineMetadata}
          />
        )}
      </Box>
      {showConciergeSummary &&
        (middle.isSummaryLoading ? <AiSummaryLoader /> : <SearchResultConciergeMiddle {...middle.conciergeSummary} />)}
    </Box>
  );
}

interface Props extends MiddleProps {
  /** A flat card has no surface of its own. */
  shell: 'flat' | 'card' | 'elevated';
  imageUrl?: string;
  fallbackUrls?: readonly string[];
  /** Lies over the picture. */
  overlay?: ReactNode;
  /** Usually `RowActionItems`. */
  actions?: ReactNode;
  onPress: () => void;
}

/** A large picture over a result's name, facts and actions. */
export default function SpotlightCard({ shell, imageUrl, fallbackUrls, overlay, actions, onPress, ...middle }: Props) {
  const height = shell === 'elevated' ? PLX_ELEVATED_SPOTLIGHT_MEDIA_HEIGHT : PLX_SPOTLIGHT_MEDIA_HEIGHT;
  const inset = shell === 'card' && styles.inset;
  const content = (
    <>
      <PressTarget onPress={onPress} pressedStyle={pressStyles.pressed} style={styles.body}>
        <View>
          <OfferImage
            url={imageUrl}
            fallbackUrls={fallbackUrls}
            width={SPOTLIGHT_CARD_WIDTH}
            style={[styles.image, { height }]}
          />
          {overlay}
        </View>
        <View style={inset}>
          <PlxSpotlightSearchResultMiddle {...middle} />
        </View>
      </PressTarget>
      {actions && <View style={inset}>{actions}</View>}
    </>
  );
  if (shell === 'flat')
    return <View style={[PLX_FLAT_CARD_SHELL_STYLE, PLX_TRAVEL_STRETCH_STYLE, styles.flat]}>{content}</View>;
  const Shell = shell === 'elevated' ? ElevatedCard : SearchResultCard;
  return <Shell style={PLX_TRAVEL_STRETCH_STYLE}>{content}</Shell>;
}

const styles = StyleSheet.create({
  flat: { gap: 12 },
  body: { gap: 8, borderRadius: INNER_RADIUS },
  image: { width: '100%', borderRadius: INNER_RADIUS, overflow: 'hidden' },
  inset: { padding: 8 },
});

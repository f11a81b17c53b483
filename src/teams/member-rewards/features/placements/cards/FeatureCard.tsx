import { BenefitThumbnails, badgeStyles } from '@app/shared/offers/badges';
import { generateSharpImgixUrl } from '@app/shared/offers/card-appearance';
import { featureCardStyles, sharedStyles } from '@app/shared/offers/card-styles';
import { Poster } from '@app/shared/offers/Poster';
import type { SearchResultMetadataItem } from '@app/shared/offers/result-pieces';
import { FEATURE_CARD_HEIGHT, FEATURE_CARD_WIDTH } from '@core/features/placements/dimensions';
import { FITNESS_FALLBACK_IMAGE } from '@core/features/placements/images';
import type { MediaBenefit } from '@core/features/placements/media-benefits';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export const PLX_FEATURE_CARD_FALLBACK_IMAGE = FITNESS_FALLBACK_IMAGE;

/** An empty first choice counts as present, and gives the fallback unsized. */
export function buildPlxFeatureCardImageUrl(
  first: string | null | undefined,
  second: string | null | undefined,
  width = FEATURE_CARD_WIDTH,
  aspectRatio = FEATURE_CARD_WIDTH / FEATURE_CARD_HEIGHT,
  fallbackUrl = PLX_FEATURE_CARD_FALLBACK_IMAGE,
): string {
  const candidate = first ?? second ?? fallbackUrl;
  return candidate ? generateSharpImgixUrl(candidate, width, aspectRatio) : fallbackUrl;
}

/** The card keeps its height, and marks stand in its upper corners. */
const MOST_GROWTH = 1.6;

const METADATA_COLOR = 'element/foreground/content/inverse/inverse-on-surface-alternate';

export function FeatureCardMetadata({ metadata }: { metadata: readonly SearchResultMetadataItem[] }) {
  const { metadataRow } = useThemedStyles(featureCardStyles);
  const { highlightRow, bulletText } = useThemedStyles(sharedStyles);
  if (metadata.length === 0) return null;
  return (
    <View style={metadataRow}>
      {metadata.map(({ icon, content }, index) => (
        <View key={`${index}-${content}`} style={[highlightRow, bulletText]}>
          {icon && <Icon token={icon} size="content-xs" color={METADATA_COLOR} />}
          <Body.Sm color={METADATA_COLOR} numberOfLines={2} maxFontSizeMultiplier={MOST_GROWTH} style={bulletText}>
            {content}
          </Body.Sm>
        </View>
      ))}
    </View>
  );
}

interface Props {
  headline: string;
  imageUrl: string;
  fallbackUrls: readonly string[];
  /** In the picture's corner. */
  logo?: ReactNode;
  metadata: readonly SearchResultMetadataItem[];
  benefits: readonly MediaBenefit[];
  actionLabel: string;
  /** Over the headline. */
  badge?: ReactNode;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export default function FeatureCard({
  headline,
  imageUrl,
  fallbackUrls,
  logo,
  metadata,
  benefits,
  actionLabel,
  badge,
  onPress,
  style,
}: Props) {
  const { card } = useThemedStyles(featureCardStyles);
  return (
    <Poster
      imageUrl={imageUrl}
      fallbackUrls={fallbackUrls}
      overlay={
        <>
          <BenefitThumbnails benefits={benefits} style={badgeStyles.corner} />
          {logo}
        </>
      }
      onPress={onPress}
      style={[style, card]}
    >
      {badge}
      {/* The scrim is dark in both modes, and only light mode's inverse colors are light. */}
      <ThemeProvider colorOptions={{ mode: 'light' }}>
        <Strong.Md color="element/foreground/content/inverse/inverse-on-surface" maxFontSizeMultiplier={MOST_GROWTH}>
          {headline}
        </Strong.Md>
        <FeatureCardMetadata metadata={metadata} />
      </ThemeProvider>
      <ThemeProvider colorOptions={{ mode: 'dark' }}>
        <Button
          content={actionLabel}
          size="small"
          isInteractive={false}
          style={{ alignSelf: 'flex-start', marginTop: 6 }}
        />
      </ThemeProvider>
    </Poster>
  );
}

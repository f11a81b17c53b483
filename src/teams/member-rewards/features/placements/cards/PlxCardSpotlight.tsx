import { DEFAULT_IMAGE_URL } from '@core/features/placements/images';
import type { PlxCardProps } from '../types';
import { ImageBadge } from './badges';
import { useCardContent } from './card-content';
import { OfferTheme } from './OfferTheme';
import { RowActionDouble } from './RowActionItems';
import { buildCardMetadata } from './result-pieces';
import SpotlightCard, { getPlxSpotlightMiddleLayoutProps, resolvePlxCardMedia } from './SpotlightCard';

const SHELLS: Partial<Record<string, 'flat' | 'elevated'>> = { FLAT_SPOTLIGHT: 'flat', ELEVATED_SPOTLIGHT: 'elevated' };

/** The block that draws an offer as a spotlight card. */
export default function PlxCardSpotlight(props: PlxCardProps) {
  const { offer, onPress, onChinPress } = props;
  const { slots, title, benefit, detail, imageUrl } = useCardContent(props);
  const shell = SHELLS[props.blockType] ?? 'card';
  const badge = slots.imageArea.badge.title
    ? slots.imageArea.badge
    : { title: benefit, iconName: slots.chin.leading.icon };
  return (
    <OfferTheme offer={offer} themeMode={props.themeMode}>
      <SpotlightCard
        {...getPlxSpotlightMiddleLayoutProps(shell !== 'card')}
        shell={shell}
        imageUrl={resolvePlxCardMedia(offer, imageUrl, false, DEFAULT_IMAGE_URL).imageUrl}
        overlay={<ImageBadge offer={offer} badge={badge} />}
        headline={title}
        metadata={buildCardMetadata(detail, offer.zelkCategory === 'DINING')}
        conciergeSummary={{
          heading: offer.aiSummaryHeader ?? offer.scoreReason,
          bullets: offer.aiSummaryBullets ?? offer.categoryDetails?.reasonBullets,
        }}
        onPress={onPress}
        // TODO(row-actions): offer the time slots where the offer has some.
        actions={<RowActionDouble onAskPress={onChinPress} bookLabel="View details" onBookPress={onPress} />}
      />
    </OfferTheme>
  );
}

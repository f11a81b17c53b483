import { getFitnessClassItemFromOffer } from '@core/features/fitness/rules';
import { buildPlxFeatureCardFallbackActionLabel, formatPlxTimeSlotLabel } from '@core/features/placements/card-texts';
import { extractMediaBenefits } from '@core/features/placements/media-benefits';
import type { ZelkCategory } from '@core/features/placements/types';
import type { PlxCardProps } from '../types';
import { useCardContent } from './card-content';
import FeatureCard, { buildPlxFeatureCardImageUrl } from './FeatureCard';
import { buildCardMetadata } from './result-pieces';
import { PLX_FEATURE_CARD_SHELL_STYLE } from './shells';

const PLACE_WORDS: Partial<Record<ZelkCategory, string>> = { FITNESS: 'studio', DINING: 'restaurant', TRAVEL: 'hotel' };

/** The block that draws an offer as a feature card. */
export default function PlxCardFeature(props: PlxCardProps) {
  const { offer, variant } = props;
  const { slots, title, detail } = useCardContent(props);
  const fitnessClass = variant === 'ITEM' ? getFitnessClassItemFromOffer(offer) : undefined;
  const classStart = fitnessClass?.startDateTime;
  return (
    <FeatureCard
      headline={title}
      imageUrl={buildPlxFeatureCardImageUrl(slots.leading.imageUrl, offer.merchant?.assets?.coverImageUrl)}
      metadata={buildCardMetadata(detail, offer.zelkCategory === 'DINING')}
      // A ranked offer is a benefit itself, beside those stacked on it.
      benefits={extractMediaBenefits({ ...offer, stackedOffers: [offer, ...(offer.stackedOffers ?? [])] })}
      actionLabel={buildPlxFeatureCardFallbackActionLabel({
        activeTimeSlots: slots.timeSlots.filter(({ available }) => available),
        isFitnessClassSearchResult: Boolean(fitnessClass),
        fitnessClassBookTimeLabel: classStart ? formatPlxTimeSlotLabel(classStart) : undefined,
        fallbackStudioLabel: (offer.zelkCategory && PLACE_WORDS[offer.zelkCategory]) || 'details',
      })}
      onPress={props.onPress}
      style={PLX_FEATURE_CARD_SHELL_STYLE}
    />
  );
}

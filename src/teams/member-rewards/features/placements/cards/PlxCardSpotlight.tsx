import { ImageBadge } from '@app/shared/offers/badges';
import { toPlainBenefit } from '@app/shared/offers/benefit-text';
import { CoverLogo, useCardContent } from '@app/shared/offers/card-content';
import { buildCardMetadata, buildClassMetadata } from '@app/shared/offers/result-pieces';
import type { PlxCardProps } from '@app/shared/offers/types';
import { getFitnessClassItemFromOffer } from '@core/features/fitness/rules';
import { DEFAULT_IMAGE_URL } from '@core/features/placements/images';
import { OfferTheme } from './OfferTheme';
import { ResultActions } from './ResultActions';
import SpotlightCard, { getPlxSpotlightMiddleLayoutProps, resolvePlxCardMedia } from './SpotlightCard';
import { useOfferSummary } from './sections';

const SHELLS: Partial<Record<string, 'flat' | 'elevated'>> = { FLAT_SPOTLIGHT: 'flat', ELEVATED_SPOTLIGHT: 'elevated' };

/** The block that draws an offer as a spotlight card. */
export default function PlxCardSpotlight(props: PlxCardProps) {
  const { offer, onPress } = props;
  const summary = useOfferSummary(offer);
  const item = props.variant === 'ITEM' ? getFitnessClassItemFromOffer(offer) : undefined;
  const { slots, title, benefit, detail, imageUrl, fallbackUrls } = useCardContent(props);
  const shell = SHELLS[props.blockType] ?? 'card';
  const hasOwnBadge = Boolean(slots.imageArea.badge.title);
  const badge = hasOwnBadge
    ? slots.imageArea.badge
    : { title: toPlainBenefit(benefit), iconName: slots.chin.leading.icon };
  return (
    <OfferTheme offer={offer} themeMode={props.themeMode}>
      <SpotlightCard
        {...getPlxSpotlightMiddleLayoutProps(shell !== 'card')}
        shell={shell}
        imageUrl={resolvePlxCardMedia(offer, imageUrl, false, DEFAULT_IMAGE_URL).imageUrl}
        fallbackUrls={fallbackUrls}
        overlay={
          <>
            <ImageBadge offer={offer} badge={badge} isOnlyMention={!hasOwnBadge} />
            <CoverLogo offer={offer} />
          </>
        }
        headline={title}
        metadata={item ? buildClassMetadata(detail, item) : buildCardMetadata(detail, offer.zelkCategory === 'DINING')}
        conciergeSummary={{
          heading: summary.truncatedDescription,
          bullets: summary.showHighlights ? summary.bullets : [],
        }}
        isSummaryLoading={summary.isLoading && !summary.aiSummaryBullets}
        onPress={onPress}
        actions={<ResultActions {...props} form="spotlight" timeSlots={slots.timeSlots} />}
      />
    </OfferTheme>
  );
}

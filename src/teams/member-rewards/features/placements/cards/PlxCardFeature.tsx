import { badgeStyles, ClaimPill } from '@app/shared/offers/badges';
import { toPlainBenefit } from '@app/shared/offers/benefit-text';
import { CoverLogo, useCardContent } from '@app/shared/offers/card-content';
import { PLX_FEATURE_CARD_SHELL_STYLE } from '@app/shared/offers/card-shells';
import { buildCardMetadata, buildClassMetadata } from '@app/shared/offers/result-pieces';
import type { PlxCardProps } from '@app/shared/offers/types';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { useFitnessStudioSlotPress, useIsStudioSlotBooked } from '@core/features/fitness/navigation';
import { freeClassSlotsOf, getFitnessClassItemFromOffer } from '@core/features/fitness/rules';
import type { FitnessClassItem, FitnessStudioSlotPressInput } from '@core/features/fitness/types';
import { buildAvailabilityBadges } from '@core/features/placements/availability-badges';
import { buildPlxFeatureCardFallbackActionLabel } from '@core/features/placements/card-texts';
import { useApplyFootnote } from '@core/features/placements/footnotes';
import { extractMediaBenefits } from '@core/features/placements/media-benefits';
import { isPlxFitnessVellora, PLX_VIEW_BOOKING_LABEL } from '@core/features/placements/row-actions/class-actions';
import { comingSlotsOf, openSlotsOf } from '@core/features/placements/row-actions/parts';
import { buildPlxDifferentiatedSearchBenefits } from '@core/features/placements/search-benefits';
import { extractLocalSectionData } from '@core/features/placements/section-data';
import type { PlxOffer, ZelkCategory } from '@core/features/placements/types';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import type { ComponentProps } from 'react';
import { useStudioClassAction } from './ClassActions';
import FeatureCard, { buildPlxFeatureCardImageUrl } from './FeatureCard';

const PLACE_WORDS: Partial<Record<ZelkCategory, string>> = { FITNESS: 'studio', DINING: 'restaurant', TRAVEL: 'hotel' };

const MEMBER_DAY_MARK = { label: 'Vellora', icon: 'vellora-regular' };

type FeatureCardProps = ComponentProps<typeof FeatureCard>;

// These two stand apart from other feature cards, because they read the member's bookings.

function StudioFeatureCard({
  offer,
  slot,
  onPress,
  ...card
}: FeatureCardProps & { offer: PlxOffer; slot: FitnessStudioSlotPressInput }) {
  const pressSlot = useFitnessStudioSlotPress(offer, onPress);
  const isBooked = useIsStudioSlotBooked(offer, slot);
  return (
    <FeatureCard {...card} {...(isBooked && { actionLabel: PLX_VIEW_BOOKING_LABEL })} onPress={() => pressSlot(slot)} />
  );
}

function ClassFeatureCard({ offer, item, ...card }: FeatureCardProps & { offer: PlxOffer; item: FitnessClassItem }) {
  const { isLoading, action, book, paidSpotOffer } = useStudioClassAction({ offer, item });
  const label = isLoading || action.isButtonDisabled ? undefined : action.buttonText;
  return (
    <>
      <FeatureCard {...card} {...(label && { actionLabel: label, onPress: book })} />
      {paidSpotOffer}
    </>
  );
}

/** The block that draws an offer as a feature card. One that names a class's time leads to booking that class. */
export default function PlxCardFeature(props: PlxCardProps) {
  const { offer, variant, onPress } = props;
  const { slots, detail, fallbackUrls } = useCardContent(props);
  // Its benefits are only marks on the picture, so their footnote's number goes on the title.
  const qualified = [offer, ...(offer.stackedOffers ?? [])].find(({ displayConfig }) => displayConfig?.baseDisclaimer);
  const title = useApplyFootnote(qualified?.displayConfig?.baseDisclaimer, slots.middle.heading);
  const section = extractLocalSectionData(offer);
  const firstClass = getFitnessClassItemFromOffer(offer);
  const ownClass = variant === 'ITEM' ? firstClass : undefined;

  const now = useTimestamp({ every: MINUTE_MS });
  const times = freeClassSlotsOf(offer, comingSlotsOf(openSlotsOf(section.timeSlots), now));
  // Tables and the gym partner's classes are booked from the merchant's page.
  const studioClass = firstClass?.brand === EQUINOX_BRAND ? undefined : firstClass;
  const bookable = studioClass && !ownClass && studioClass.canBook !== false ? times : [];
  const onlySlot = bookable.length === 1 ? bookable[0] : undefined;

  const { prefix, badges } = buildAvailabilityBadges(times, true, {}, 2, new Date(now));
  const nextTimes = prefix && `${prefix} ${badges.map(({ content }) => content).join(', ')}`;
  const metadata = ownClass
    ? buildClassMetadata(detail, ownClass)
    : [
        ...buildCardMetadata(detail, offer.zelkCategory === 'DINING'),
        ...(nextTimes ? [{ icon: 'calendar-fill', content: nextTimes }] : []),
      ];

  const differentiated = buildPlxDifferentiatedSearchBenefits(offer, section.benefits);
  // A ranked offer is a benefit itself, beside those stacked on it.
  const benefits = differentiated.length
    ? differentiated
    : extractMediaBenefits({ ...offer, stackedOffers: [offer, ...(offer.stackedOffers ?? [])] });

  const card: FeatureCardProps = {
    headline: toPlainBenefit(title),
    imageUrl: buildPlxFeatureCardImageUrl(slots.leading.imageUrl, offer.merchant?.assets?.coverImageUrl),
    fallbackUrls,
    logo: <CoverLogo offer={offer} />,
    metadata,
    benefits: firstClass && isPlxFitnessVellora(offer, ownClass) ? [MEMBER_DAY_MARK, ...benefits] : benefits,
    actionLabel: buildPlxFeatureCardFallbackActionLabel({
      activeTimeSlots: bookable,
      fallbackStudioLabel: (offer.zelkCategory && PLACE_WORDS[offer.zelkCategory]) || 'details',
    }),
    badge: <ClaimPill offer={offer} style={badgeStyles.inline} />,
    onPress,
    style: PLX_FEATURE_CARD_SHELL_STYLE,
  };
  if (ownClass && studioClass) return <ClassFeatureCard {...card} offer={offer} item={ownClass} />;
  return onlySlot ? <StudioFeatureCard {...card} offer={offer} slot={onlySlot} /> : <FeatureCard {...card} />;
}

import type { Point } from '@core/features/location/distance';
import type { OfferMerchant, PlxOffer, ZelkCategory } from '@core/features/placements/types';
import { distanceKm } from '../town/geo.ts';
import { type Benefit, coverUrlOf, galleryUrlsOf, logoUrlOf, type Merchant } from '../town/merchants.ts';

const KM_PER_MILE = 1.609344;
/** From here on, cards strike through what the member would earn elsewhere. */
const RAISED_MULTIPLIER = 5;
const VALUE = '{{offerConfig.primaryValue}}';

export const milesBetween = (a: Point, b: Point) => distanceKm(a, b) / KM_PER_MILE;

export const campaignIdOf = (merchant: Merchant, benefit: Benefit) => `${merchant.id}-${benefit.type}`;

function toOfferMerchant(merchant: Merchant, from: Point): OfferMerchant {
  const { category, specialty, neighborhood, street, city, state, latitude, longitude } = merchant;
  return {
    zelkMerchantId: merchant.id,
    zelkMerchantName: merchant.name,
    catalogId: merchant.catalogId,
    category: category as ZelkCategory,
    ...(category === 'DINING' ? { cuisineName: specialty } : { subcategory: specialty }),
    description: merchant.blurb,
    neighborhood,
    latitude,
    longitude,
    address: { street, city, state, postalCode: merchant.zipCode, neighborhood },
    assets: {
      coverImageUrl: coverUrlOf(merchant),
      logoUrl: logoUrlOf(merchant),
      additionalImages: galleryUrlsOf(merchant),
    },
    distance: { value: Number(milesBetween(from, merchant).toFixed(2)), unit: 'mile' },
    rating: merchant.rating,
    priceRange: String(merchant.priceLevel),
  };
}

interface BenefitTexts {
  icon: string;
  /** "3X points" */
  short: string;
  /** How to get it, in a few words. */
  how: string;
  description: string;
  disclaimer?: string;
  /** What cards show in place of `short`. */
  marked?: string;
}

const display = (merchant: Merchant, { icon, short, how, description, disclaimer, marked = short }: BenefitTexts) => ({
  baseTitle: `${short} at ${merchant.name}`,
  baseDescription: description,
  baseDisclaimer: disclaimer,
  iconName: icon,
  inlineBenefitIcon: icon,
  inlineBenefitTitle: marked,
  coverImageLogo: logoUrlOf(merchant),
  inlineBenefitDescription: how,
  inlineLargeDescription: how,
});

function describeBenefit(merchant: Merchant, benefit: Benefit): PlxOffer {
  if (benefit.type === 'points') {
    // Restaurants add points only for members who turned dining rewards on.
    const isRestaurant = merchant.category === 'DINING';
    return {
      valueType: 'EARN_POINTS',
      offerConfig: { primaryValue: String(benefit.multiplier), valueFormat: 'MULTIPLIER' },
      displayConfig: display(merchant, {
        icon: 'coins-regular',
        short: `${VALUE} points`,
        how: isRestaurant ? 'With dining rewards' : 'With any linked card',
        description: `${isRestaurant ? 'With dining rewards on, pay' : 'Pay'} with any card in your Zelk wallet to earn ${VALUE} points.`,
        marked: benefit.multiplier >= RAISED_MULTIPLIER ? `Earn [STRIKE:2X|${VALUE}]` : undefined,
      }),
    };
  }
  if (benefit.type === 'zelk-cash') {
    const metadata = { campaignIds: [campaignIdOf(merchant, benefit)], preclaimPillText: 'Claim to earn' };
    return {
      valueType: 'EARN_DOLLAR_CREDIT',
      offerConfig: { primaryValue: String(benefit.amountCents / 100), currency: 'USD' },
      routing: { destination: { actionKeys: ['CLAIM_OFFER'], metadata } },
      displayConfig: {
        ...display(merchant, {
          icon: 'coin-dollar-regular',
          short: `${VALUE} Zelk Cash`,
          how: 'On your next visit',
          description: `Once it’s claimed, pay with a linked card to get ${VALUE} in Zelk Cash.`,
          disclaimer: 'Claim the offer before you pay. One Zelk Cash reward per member at each location.',
        }),
        ctaText: 'Claim offer',
        actionedCtaText: 'Claimed',
      },
    };
  }
  return {
    valueType: 'BENEFIT_ACCESS',
    displayConfig: display(merchant, {
      icon: 'gift-regular',
      short: benefit.title,
      how: 'For Zelk members',
      description: 'Mention your Zelk membership when you arrive or order.',
      disclaimer: 'Member perks are provided by each business and are subject to availability.',
    }),
  };
}

/** One offer for each of the merchant's benefits, the advertised one first. */
export const offersOf = (merchant: Merchant, from: Point): PlxOffer[] =>
  merchant.benefits.map((benefit) => ({
    campaignId: campaignIdOf(merchant, benefit),
    zelkCategory: merchant.category as ZelkCategory,
    merchant: toOfferMerchant(merchant, from),
    scoreReason: `Rated ${merchant.rating.toFixed(1)} by ${merchant.reviewCount.toLocaleString('en-US')} neighbors`,
    categoryDetails: { reasonBullets: [merchant.blurb, merchant.amenities.slice(0, 2).join(' · ')] },
    ...describeBenefit(merchant, benefit),
  }));

/*
 * Serves the fitness part of the content API: a record for each studio brand and the texts about
 * canceling a class. Partner records are built from the town's merchants whenever a field is
 * resolved, so they follow the merchant data and nothing is stored here. Studios that share a
 * brand give one record, made from the first of them in STUDIOS. The cancellation texts are
 * assembled from a few shared sentences, so a change to one of those shows up in several policies.
 */
import { type ContentField, matching } from '../../kit/content.ts';
import { STATUS_LEVELS } from '../loyalty/status-levels.ts';
import { pictureUrl } from '../pictures/catalog.ts';
import { coverUrlOf, logoUrlOf } from '../town/merchants.ts';
import { STUDIOS, type Studio } from './schedule.ts';

/**
 * The same address is given in both shapes, plain and responsive, so a reader of either gets the
 * picture.
 */
const picture = (url: string) => ({ url, responsiveImage: { src: url } });

/** The cycling partner's content has the id under which it is a loyalty partner. */
const contentIdOf = (brand: string) => (brand === 'soulcycle' ? 'soul-cycle' : brand);

/**
 * Ids inside the record are derived from the merchant's id, which keeps them stable between calls
 * and distinct between partners. The lpid comes from the brand instead.
 */
function toPartner({ merchant, brand }: Studio) {
  const { id, name, blurb, benefits, latitude, longitude } = merchant;
  const cover = picture(coverUrlOf(merchant, { width: 900, height: 500 }));
  const logo = picture(logoUrlOf(merchant));
  // The first points benefit counts. A merchant without one leaves the multiplier undefined.
  const multiplier = benefits.find((benefit) => benefit.type === 'points')?.multiplier;
  // One cover and one logo fill several fields. The table takes the first four status levels, and
  // those with an order above 1 get the free class. A benefit's type picks its description from
  // the keys points, zelk-cash and perk, so a new type needs a key there as well.
  return {
    _modelApiKey: 'fitness_partner_v3',
    id: `fitness-partner-${id}`,
    lpid: contentIdOf(brand),
    name,
    primaryTitle: name,
    headerDescription: blurb,
    heroDescription: blurb,
    heroImage: cover,
    headerBackground: cover,
    logo,
    logoV2: logo,
    vectorLogo: { url: logo.url },
    instructorFallbackImage: { url: pictureUrl('portrait', 'person', name) },
    defaultLocation: { latitude, longitude },
    loyaltyMultiplier: multiplier,
    additionalClassDetailDescription: '**Good to know:** lockers, towels and showers are free to use.',
    coverBadgeText: brand === 'barrys' ? 'Free shake with every class' : null,
    cancellationText: 'Cancel in time and you won’t be charged.',
    cancellationLateText: 'If you cancel late or miss the class, you pay the full price.',
    content: [
      {
        _modelApiKey: 'tier_benefit_table',
        id: `${id}-tiers`,
        title: 'By status',
        tableType: null,
        tiers: STATUS_LEVELS.slice(0, 4).map((tier) => ({
          id: `${id}-tier-${tier.order}`,
          tier,
          content: [{ text: tier.order > 1 ? 'A free class each month' : 'Points on every class' }],
        })),
      },
    ],
    benefits: benefits.map((benefit, index) => ({
      _modelApiKey: 'benefit',
      id: `${id}-benefit-${index}`,
      title: benefit.title,
      description: {
        points: `Yours when you book ${name} through Zelk`,
        'zelk-cash': `For one visit, once you’ve claimed it on the ${name} page`,
        perk: 'Mention your Zelk membership when you arrive',
      }[benefit.type],
      icon: {
        _modelApiKey: 'icon',
        id: `${id}-icon-${index}`,
        name: 'gift',
        derizName: benefit.type === 'points' ? 'coin-stack-fill' : 'gift-fill',
      },
    })),
  };
}

/**
 * The braces have no dollar sign, so they are plain text and stay in the answer as a placeholder.
 * This constant has to come before FREE_SPOT, which reads it while the module loads.
 */
const WINDOW = 'Free cancellation ends {CANCELLATION WINDOW}.';
const AFTER_WINDOW = 'After that, or if you miss the class, you won’t get back what you paid.';
const FREE_SPOT = `If you can’t make it, cancel so another member can take your spot. ${WINDOW}`;

/** The gym partner has several clubs and one record. */
const PARTNERS = STUDIOS.filter(({ brand }, index) => STUDIOS.findIndex((other) => other.brand === brand) === index);

export const fitnessContent: ContentField[] = [
  {
    name: 'fitnessPartnerV3',
    // No match gives null, and of several matches the first is taken.
    resolve: ({ args }) => matching(PARTNERS.map(toPartner), args)[0] ?? null,
  },
  { name: 'allFitnessPartnerV3s', resolve: () => PARTNERS.map(toPartner) },
  {
    name: 'cancellationPolicy',
    // The policy takes no arguments and is the same for each class. The two vellora texts differ
    // by their opening sentence: the one with "Your spot is free." is the longer.
    resolve: () => ({
      id: 'cancellation-policy',
      preBookingPolicyCantCancel: 'This class starts soon, so it can’t be canceled once you’ve booked it.',
      preBookingCreditIneligible: `${WINDOW} ${AFTER_WINDOW}`,
      preBookingCreditEligible: `${WINDOW} After that, or if you miss the class, your credit is used.`,
      postBookingPolicyCantCancel: 'It’s too late to cancel this class.',
      postBookingCreditIneligible: `${WINDOW} ${AFTER_WINDOW}`,
      postBookingCreditEligibleWithinWindow: `${WINDOW} Cancel by then to get your credit back.`,
      postBookingCreditEligibleOutsideWindow: 'It’s too late to cancel this class and get your credit back.',
      velloraCancellationPolicy: `Your spot is free. ${FREE_SPOT}`,
      postBookingVelloraPolicy: FREE_SPOT,
    }),
  },
];

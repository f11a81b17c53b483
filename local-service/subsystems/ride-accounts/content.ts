import type { ContentField } from '../../kit/content.ts';
import { LYFT_RATES } from './lyft-account.ts';

const describeRate = (points: number) => `${points} points per $1`;

const rideshareTab = {
  callARideButtonLabel: 'Call a ride',
  callRideLink: 'lyft://',
  promoBannerTitle: 'Some restaurants treat you to the ride home',
  promoBannerCaption: 'Add a ride when you pay your check',
  promoTermsApplyCopy: 'Terms apply',
  promoTermsApplyLink: '/terms/ride-home',
  promoBottomSheetTitle: 'Dinner, then a ride home',
  promoBottomSheetCaption:
    'Open your check in the app and add a ride. If the restaurant treats you, we take its share off the price before you book. Your car comes once you’ve paid.',
  memberBenefitsTitle: 'Ride benefits',
  memberBenefitsCaption: 'What linked members get',
  memberBenefitsButtonLabel: 'See benefits',
  linkedLyftAccountCaption: 'Just ride as usual. Points post a few days later.',
  pointsMultiplierCaption: 'You earn',
  pointsMultiplier: `${LYFT_RATES.OTHER_CARDS}`,
  pointsValueCaption: 'on every Lyft ride',
  defaultPointsMultiplierCopy: describeRate(LYFT_RATES.OTHER_CARDS),
  zmcMemberPointsMultiplierCopy: describeRate(LYFT_RATES.OTHER_ZELK_CARDS),
  blueCardPointsMultiplierCopy: describeRate(LYFT_RATES.ZELK_MC_CARDLESS_SAPREL),
  vantorCardPointsMultiplierCopy: describeRate(LYFT_RATES.ZELK_MC_CARDLESS_TOLVO),
  morvaneCardPointsMultiplierCopy: describeRate(LYFT_RATES.ZELK_MC_CARDLESS_ELBRIN),
  lyftZelkTermsLink: '/terms/lyft',
  lyftZelkTermsLabel: 'Lyft x Zelk Terms and Conditions',
  lyftBannerTitle: 'Ride on points',
  lyftBannerSubtitle: '1,000 points = $7 in Lyft Cash',
  tiertable: null,
  vellorabonus: null,
  expiration: null,
};

const benefit = (id: string, icon: string, title: string, description: string) => ({
  _modelApiKey: 'rideshare_benefit',
  id: `rideshare-${id}`,
  icon: { _modelApiKey: 'icon', id: `rideshare-icon-${id}`, name: icon },
  title,
  description,
});

const BENEFITS = [
  benefit('earn', 'coins-regular', 'Earn on every ride', 'Points post by themselves, whichever card you use.'),
  benefit('spend', 'car-profile-regular', 'Ride on points', 'Turn points into Lyft Cash whenever you like.'),
];

export const rideAccountContent: ContentField[] = [
  { name: 'rideshareTab', resolve: () => rideshareTab },
  { name: 'allBottomSheetContents', resolve: () => [] },
  { name: 'allRideshareBenefits', resolve: () => BENEFITS },
];

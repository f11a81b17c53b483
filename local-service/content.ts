import type { ContentField } from './kit/content.ts';
import { accountContent } from './subsystems/account/content.ts';
import { portalContent } from './subsystems/bill-pay/portal-content.ts';
import { venmoContent } from './subsystems/bill-pay/venmo.ts';
import { chauffeurContent } from './subsystems/blacklane/content.ts';
import { bladeContent } from './subsystems/blade/content.ts';
import { buyAHomeContent } from './subsystems/buy-a-home/routes.ts';
import { cardApplicationContent } from './subsystems/card/application-content.ts';
import { circleEntryContent } from './subsystems/circle/entry-content.ts';
import { circleFeedContent } from './subsystems/circle/feed-content.ts';
import { homeContentFields } from './subsystems/content-home/content.ts';
import { experienceContent } from './subsystems/experiences/content.ts';
import { fitnessContent } from './subsystems/fitness/content.ts';
import { flightContent } from './subsystems/flights/content.ts';
import { giftCardContent } from './subsystems/gift-cards/content.ts';
import { gymContent } from './subsystems/gym/content.ts';
import { hotelContent } from './subsystems/hotels/content.ts';
import { loyaltyContent } from './subsystems/loyalty/content.ts';
import { memberDayContent } from './subsystems/member-day/content.ts';
import { pharmacyContent } from './subsystems/pharmacy/content.ts';
import { referralContent } from './subsystems/referrals/routes.ts';
import { rentContent } from './subsystems/rent/content.ts';
import { residenceContent } from './subsystems/residence/content.ts';
import { restaurantContent } from './subsystems/restaurants/content.ts';
import { rideAccountContent } from './subsystems/ride-accounts/content.ts';
import { shopWithPointsContent } from './subsystems/shop-with-points/content.ts';
import { startContent } from './subsystems/start/content.ts';
import { storefrontContent } from './subsystems/storefront/content.ts';
import { transferPartnerContent } from './subsystems/transfer-partners/content.ts';
import { travelContent } from './subsystems/travel/content.ts';
import { tripContent } from './subsystems/trips/content.ts';
import { loanContent } from './subsystems/wallet/loan-content.ts';
import { zelkCashContent } from './subsystems/zelk-cash/content.ts';

/** Every root field that the content service knows. A subsystem adds one line. */
export const contentFields: ContentField[] = [
  ...startContent,
  ...homeContentFields,
  ...accountContent,
  ...cardApplicationContent,
  ...bladeContent,
  ...buyAHomeContent,
  ...chauffeurContent,
  ...circleEntryContent,
  ...circleFeedContent,
  ...loanContent,
  ...experienceContent,
  ...fitnessContent,
  ...giftCardContent,
  ...flightContent,
  ...gymContent,
  ...hotelContent,
  ...loyaltyContent,
  ...memberDayContent,
  ...pharmacyContent,
  ...portalContent,
  ...referralContent,
  ...rentContent,
  ...venmoContent,
  ...residenceContent,
  ...restaurantContent,
  ...rideAccountContent,
  ...shopWithPointsContent,
  ...storefrontContent,
  ...transferPartnerContent,
  ...zelkCashContent,
  ...travelContent,
  ...tripContent,
];

import { fontRoutes } from './kit/page.ts';
import type { Route } from './kit/types.ts';
import { accountAreaRoutes } from './subsystems/account/routes.ts';
import { activityRoutes } from './subsystems/activity/routes.ts';
import { airportRoutes } from './subsystems/airports/routes.ts';
import { amenityRoutes } from './subsystems/amenities/routes.ts';
import { autopayRoutes } from './subsystems/autopay/routes.ts';
import { checkPayeeRoutes } from './subsystems/bill-pay/check.ts';
import { billPayHomeRoutes } from './subsystems/bill-pay/homes.ts';
import { lenderRoutes } from './subsystems/bill-pay/lender.ts';
import { portalRoutes } from './subsystems/bill-pay/portal.ts';
import { portalPaymentRoutes } from './subsystems/bill-pay/portal-payments.ts';
import { venmoBillPayRoutes } from './subsystems/bill-pay/venmo.ts';
import { provisioningRoutes } from './subsystems/bill-pay/virtual-account.ts';
import { chauffeurRoutes } from './subsystems/blacklane/routes.ts';
import { bladeRoutes } from './subsystems/blade/routes.ts';
import { buyAHomeRoutes } from './subsystems/buy-a-home/routes.ts';
import { zelkCardRoutes } from './subsystems/card/routes.ts';
import { checkoutRoutes } from './subsystems/checkout/routes.ts';
import { circleRoutes } from './subsystems/circle/routes.ts';
import { communityRoutes } from './subsystems/community/routes.ts';
import { conciergeRoutes } from './subsystems/concierge/routes.ts';
import { homeContentRoutes } from './subsystems/content-home/routes.ts';
import { crashReportRoutes } from './subsystems/crash-reports/routes.ts';
import { demoPanelRoutes } from './subsystems/demo-panel/routes.ts';

import { diningRoutes } from './subsystems/dining/routes.ts';

import { experienceRoutes } from './subsystems/experiences/routes.ts';
import { bookingRoutes } from './subsystems/fitness/booking-routes.ts';
import { classSessionRoutes } from './subsystems/fitness/checkout-sessions.ts';
import { partnerAccountRoutes } from './subsystems/fitness/partner-account.ts';
import { fitnessRoutes } from './subsystems/fitness/routes.ts';
import { soulcycleRoutes } from './subsystems/fitness/soulcycle-routes.ts';
import { flagRoutes } from './subsystems/flags/routes.ts';
import { flightRoutes } from './subsystems/flights/routes.ts';
import { gameRoutes } from './subsystems/game/routes.ts';
import { giftCardRoutes } from './subsystems/gift-cards/routes.ts';
import { gymRoutes } from './subsystems/gym/routes.ts';
import { hotelRoutes } from './subsystems/hotels/routes.ts';
import { identityRoutes } from './subsystems/identity/routes.ts';
import { kitDemoRoutes } from './subsystems/kit-demos/routes.ts';
import { leaseOfferRoutes } from './subsystems/leases/routes.ts';
import { loungeRoutes } from './subsystems/lounges/routes.ts';
import { loyaltyRoutes } from './subsystems/loyalty/routes.ts';
import { mediaRoutes } from './subsystems/media/routes.ts';
import { memberRoutes } from './subsystems/member/routes.ts';
import { memberDayRoutes } from './subsystems/member-day/routes.ts';
import { merchRoutes } from './subsystems/merch/routes.ts';
import { merchantBookingRoutes } from './subsystems/merchant-bookings/routes.ts';
import { merchantRoutes } from './subsystems/merchants/routes.ts';
import { mortgageClaimRoutes } from './subsystems/mortgage/claim.ts';
import { mortgageRoutes } from './subsystems/mortgage/routes.ts';
import { neighborhoodRoutes } from './subsystems/neighborhood/routes.ts';
import { parkingRoutes } from './subsystems/parking/routes.ts';
import { passkeyRoutes } from './subsystems/passkeys/routes.ts';
import { payOverTimeRoutes } from './subsystems/pay-over-time/routes.ts';
import { pharmacyRoutes } from './subsystems/pharmacy/routes.ts';
import { pictureRoutes } from './subsystems/pictures/routes.ts';
import { placementRoutes } from './subsystems/placements/routes.ts';
import { placeRoutes } from './subsystems/places/routes.ts';
import { pointDepositRoutes } from './subsystems/point-deposit/routes.ts';
import { referralRoutes } from './subsystems/referrals/routes.ts';
import { rentRoutes } from './subsystems/rent/routes.ts';
import { rentReportingRoutes } from './subsystems/rent-reporting/routes.ts';
import { residenceRoutes } from './subsystems/residence/routes.ts';
import { checklistRoutes } from './subsystems/resident-services/checklist.ts';
import { residentServiceRoutes } from './subsystems/resident-services/routes.ts';
import { restaurantRoutes } from './subsystems/restaurants/routes.ts';
import { rideAccountRoutes } from './subsystems/ride-accounts/routes.ts';
import { rideRoutes } from './subsystems/rides/routes.ts';
import { shopWithPointsRoutes } from './subsystems/shop-with-points/routes.ts';
import { shoppingPortalRoutes } from './subsystems/shopping-portal/routes.ts';
import { spaRoutes } from './subsystems/spa/routes.ts';
import { startRoutes } from './subsystems/start/routes.ts';
import { storefrontRoutes } from './subsystems/storefront/routes.ts';
import { surveyRoutes } from './subsystems/surveys/routes.ts';
import { tileRoutes } from './subsystems/tiles/routes.ts';
import { timeRoutes } from './subsystems/time/routes.ts';
import { townRoutes } from './subsystems/town/routes.ts';
import { transferPartnerRoutes } from './subsystems/transfer-partners/routes.ts';
import { tripActivityRoutes } from './subsystems/trips/activities.ts';
import { advisorRoutes } from './subsystems/trips/advisor-routes.ts';
import { flightImportRoutes } from './subsystems/trips/import.ts';
import { tripRoutes } from './subsystems/trips/routes.ts';
import { updateRoutes } from './subsystems/updates/routes.ts';
import { uploadRoutes } from './subsystems/uploads/routes.ts';
import { memberWalletRoutes } from './subsystems/wallet/routes.ts';
import { zelkCashRoutes } from './subsystems/zelk-cash/routes.ts';

/** Every path that the service knows. A subsystem adds one line. */
export const routes: Route[] = [
  ...startRoutes,
  ...accountAreaRoutes,
  ...airportRoutes,
  ...autopayRoutes,
  ...bladeRoutes,
  ...billPayHomeRoutes,
  ...checkPayeeRoutes,
  ...lenderRoutes,
  ...venmoBillPayRoutes,
  ...checkoutRoutes,
  ...communityRoutes,
  ...circleRoutes,
  ...conciergeRoutes,
  ...chauffeurRoutes,
  ...homeContentRoutes,
  ...crashReportRoutes,
  ...demoPanelRoutes,
  ...bookingRoutes,
  ...soulcycleRoutes,
  ...fitnessRoutes,
  ...classSessionRoutes,
  ...diningRoutes,
  ...experienceRoutes,
  ...partnerAccountRoutes,
  ...flagRoutes,
  ...flightRoutes,
  ...flightImportRoutes,
  ...advisorRoutes,
  ...tripActivityRoutes,
  ...tripRoutes,
  ...fontRoutes,
  ...gameRoutes,
  ...giftCardRoutes,
  ...gymRoutes,
  ...hotelRoutes,
  ...identityRoutes,
  ...leaseOfferRoutes,
  ...loungeRoutes,
  ...loyaltyRoutes,
  ...memberRoutes,
  ...memberDayRoutes,
  ...merchRoutes,
  ...merchantBookingRoutes,
  ...merchantRoutes,
  ...mortgageRoutes,
  ...neighborhoodRoutes,
  ...parkingRoutes,
  ...passkeyRoutes,
  ...payOverTimeRoutes,
  ...pharmacyRoutes,
  ...pictureRoutes,
  ...pointDepositRoutes,
  ...portalRoutes,
  ...portalPaymentRoutes,
  ...provisioningRoutes,
  ...rentRoutes,
  ...rentReportingRoutes,
  ...residenceRoutes,
  ...restaurantRoutes,
  ...rideRoutes,
  ...rideAccountRoutes,
  ...amenityRoutes,
  ...buyAHomeRoutes,
  ...mortgageClaimRoutes,
  ...checklistRoutes,
  ...residentServiceRoutes,
  ...activityRoutes,
  ...referralRoutes,
  ...shopWithPointsRoutes,
  ...shoppingPortalRoutes,
  ...spaRoutes,
  ...storefrontRoutes,
  ...placementRoutes,
  ...placeRoutes,
  ...surveyRoutes,
  ...tileRoutes,
  ...timeRoutes,
  ...townRoutes,
  ...transferPartnerRoutes,
  ...updateRoutes,
  ...uploadRoutes,
  ...mediaRoutes,
  ...kitDemoRoutes,
  ...memberWalletRoutes,
  ...zelkCardRoutes,
  ...zelkCashRoutes,
];

import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { contentFields } from './content.ts';
import { serve } from './kit/server.ts';
import { Service } from './kit/service.ts';
import { routes } from './routes.ts';
import { socket } from './socket.ts';
import { runDueAutopays } from './subsystems/autopay/run.ts';
import { runDueLenderAutopays } from './subsystems/bill-pay/lender.ts';
import { advancePortals } from './subsystems/bill-pay/portal.ts';
import { decideCardApplications } from './subsystems/card/applications.ts';
import { renewHotelCredits } from './subsystems/card/benefit-credits.ts';
import { runDueCardPayments } from './subsystems/card/payments.ts';
import { settleCardRewards } from './subsystems/card/rewards.ts';
import { decideCircleApplications } from './subsystems/circle/membership.ts';
import { approveGroupRequests } from './subsystems/community/state.ts';
import { control } from './subsystems/control/control.ts';
import { releaseExperienceSpots } from './subsystems/experiences/routes.ts';
import { chargeGymDues } from './subsystems/gym/dues.ts';
import { settleStays } from './subsystems/hotels/cancellations.ts';
import { memberOf } from './subsystems/identity/member-of.ts';
import { releaseLeaseRewards } from './subsystems/leases/awards.ts';
import { grantStatusRewards } from './subsystems/loyalty/status-rewards.ts';
import { announceMemberDay } from './subsystems/member-day/reminders.ts';
import { restockForWaitlist } from './subsystems/merch/waitlist.ts';
import { announceAccessibleLoans } from './subsystems/mortgage/claim.ts';
import { serviceLoans } from './subsystems/mortgage/run.ts';
import { runAutomaticClaims } from './subsystems/pharmacy/claims.ts';
import { rewardInviters } from './subsystems/referrals/friends.ts';
import { advanceDebits } from './subsystems/rent/failed-debits.ts';
import { postMonthlyRent } from './subsystems/rent/world.ts';
import { addRideInvitations } from './subsystems/ride-accounts/invitations.ts';
import { callCarsAfterMeals } from './subsystems/rides/bookings.ts';
import { cancelUnpackableOrders } from './subsystems/storefront/orders.ts';
import { runDirectEarn } from './subsystems/transfer-partners/direct-earn.ts';
import { confirmStatusMatches } from './subsystems/transfer-partners/status-match.ts';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '0' },
    /** The interface to listen on. `0.0.0.0` lets in a phone on the same network, and everybody else on it. */
    host: { type: 'string', default: process.env.LOCAL_SERVICE_HOST || '127.0.0.1' },
    /** Mounts the control endpoint and every route marked `testOnly`. */
    'test-routes': { type: 'boolean', default: false },
    /** A folder with the app's browser build. */
    app: { type: 'string' },
    /** In a larger window, shows the app in a phone frame beside the demo panel, which needs `--test-routes`. */
    'phone-size': { type: 'boolean', default: false },
    /** The address of a running bundler. */
    'app-url': { type: 'string' },
  },
});

const hasTestRoutes = values['test-routes'];
const mountedRoutes = routes.filter(({ testOnly }) => hasTestRoutes || !testOnly);

const service = new Service({
  routes: mountedRoutes,
  contentFields,
  socket,
  memberOf,
  // Payments come first: after a jump of the clock, each sees only the purchases and rent that were posted by its day.
  jobs: [
    advanceDebits,
    runDueCardPayments,
    runDueAutopays,
    runDueLenderAutopays,
    chargeGymDues,
    postMonthlyRent,
    releaseLeaseRewards,
    runDirectEarn,
    settleCardRewards,
    rewardInviters,
    grantStatusRewards,
    renewHotelCredits,
    confirmStatusMatches,
    serviceLoans,
    decideCardApplications,
    decideCircleApplications,
    approveGroupRequests,
    runAutomaticClaims,
    releaseExperienceSpots,
    settleStays,
    restockForWaitlist,
    announceMemberDay,
    callCarsAfterMeals,
    addRideInvitations,
    cancelUnpackableOrders,
    advancePortals,
    announceAccessibleLoans,
  ],
});
const server = serve(
  service,
  {
    folder: values.app && resolve(values.app),
    hasPhoneSize: values['phone-size'],
    address: values['app-url'],
  },
  hasTestRoutes ? control : null,
  [values.host.toLowerCase()],
);

server.on('error', (error: NodeJS.ErrnoException) => {
  console.error(error.code === 'EADDRINUSE' ? `Port ${values.port} is in use.` : error.message);
  process.exit(error.code === 'EADDRINUSE' ? 48 : 1);
});

server.listen(Number(values.port), values.host, () => {
  const address = server.address();
  const port = typeof address === 'object' && address ? address.port : values.port;
  console.log(`Listening at http://localhost:${port}`);
  process.send?.({ port });
});

// Whoever started it as a child is gone.
process.on('disconnect', () => process.exit());

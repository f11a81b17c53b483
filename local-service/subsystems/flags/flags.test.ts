/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { findOffer } from '../rides/offers.ts';
import { describePortalAccount, linkPortalAccount } from '../shopping-portal/accounts.ts';
import { ADA_ID } from '../start/members.ts';
import { flags } from './flags.ts';

/**
 * Changes the flag objects inside the given world's own list, so a second world keeps its
 * settings. A name that no flag has changes nothing.
 */
function switchOff(world: World, name: string) {
  for (const flag of flags(world)) if (flag.name === name) flag.enabled = false;
}

test('the portal’s welcome offer is paid once, and not at all while it is off', () => {
  const [on, off] = [new World(), new World()];
  switchOff(off, 'app.local-merchants.feature.rakuten-new-user-offer');
  const earned = [on, off].map((world) => {
    // Only the difference counts, because the member may already hold points.
    const before = balancesOf(world, ADA_ID).points;
    // An address that belongs to another member doesn't use up the offer.
    for (const email of ['ben@zelk.test', 'ada@zelk.test', 'ada@home.test']) linkPortalAccount(world, ADA_ID, email);
    return balancesOf(world, ADA_ID).points - before;
  });
  // Three links add up to a single payment of 1000 points.
  expect(earned).toEqual([1000, 0]);
  expect(describePortalAccount(off, ADA_ID).welcomeOffer).toBeUndefined();
});

test('a restaurant’s ride discount ends with its campaign, also for a fare that was quoted before', () => {
  const world = new World();
  // The code is fetched while the campaign still runs, so the later lookup proves that a code
  // already handed out stops working too.
  const code = findOffer(world, { merchantId: 'osteria-lina' })?.rideshareOfferCode;
  expect(code).toBeDefined();
  switchOff(world, 'app.local-merchants.campaign.zelk-car-service-discount');
  expect(findOffer(world, { code })).toBeUndefined();
});

import { reloadLeases } from '@core/features/leases/requests';
import { act, screen } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { LeaseCalloutCard } from '../lease-callout/LeaseCalloutCard';
import LeaseConfirmation from './screens/LeaseConfirmation';

const OFFERS = '/resident-loyalty/lease-management/offers';
const points = {
  id: 'points',
  items: [{ id: 'p', amount: 5000, unit: 'FIXED_POINT_AMOUNT', amountStrategy: 'POINTS' }],
};
const term = { leaseRenewalEventId: 'year', leaseLengthMonths: 12, bundles: [points] };
const lease = (offer?: object) => ({
  leases: [
    {
      leaseId: 'lease',
      isCurrentLease: true,
      propertyMarketingName: 'Alder Court',
      leaseRenewalOffer: offer && {
        leaseId: 'lease',
        campaignOfferEventId: 'offer',
        leaseRenewalOptions: [term],
        ...offer,
      },
    },
  ],
});

test.each([[{}], [{ leaseRenewalOptions: null, fees: [{ feeId: 'unpriced' }] }]])(
  'an offer with %j that arrives while My Home is open shows there',
  async (offer) => {
    const answers = { [OFFERS]: lease() };
    const store = showAtHome(<LeaseCalloutCard />, { answers });
    await act(() => store.dispatch(reloadLeases()));
    expect(screen.queryByText('Review renewal')).toBeNull();
    answers[OFFERS] = lease(offer);
    await act(() => store.dispatch(reloadLeases()));
    expect(await screen.findByText('Review renewal')).toBeTruthy();
  },
);

test.each([
  [{ isSubmitted: true }, 'Your property is reviewing your request.'],
  [undefined, 'Renew lease'],
])('an offer that is still listed as open, after %j, reads "%s"', async (params, text) => {
  showAtHome(<LeaseConfirmation />, { answers: { [OFFERS]: lease({}) }, params });
  expect(await screen.findByText(text)).toBeTruthy();
});

import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { act, fireEvent, screen } from '@testing-library/react';
import { showToMember } from '../../../parts/test-support';
import RentCreditScreen from './RentCreditScreen';

const mockContent = {
  rentCredit: {
    options: [
      { min: 1000, mid: 2500, max: 5000 },
      { min: 5000, mid: 7500, max: 10_000 },
    ],
  },
};
jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: mockContent, loading: false }),
}));

function ComeBack() {
  return (
    <button type="button" onClick={useLoyalty().refetch}>
      Come back
    </button>
  );
}

test('points that come in while the member reads leave the amount of the redemption as it is', async () => {
  let availablePoints = 6000;
  const get = async ({ url }: { url: string }) => ({
    data: url === '/loyalty/user' ? { availablePoints } : { uuid: 'home', pointsValue: 5.5 },
  });
  showToMember(
    <>
      <RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />
      <ComeBack />
    </>,
    { get },
  );
  await screen.findByRole('button', { name: 'Redeem 1,000 points' });

  availablePoints = 24_000;
  fireEvent.click(screen.getByText('Come back'));
  await screen.findByText('24,000');
  expect(screen.getByRole('button', { name: 'Redeem 1,000 points' })).toBeTruthy();
});

test.each([24_000, 50])('with %d points, members see the credit that they have already', async (availablePoints) => {
  const answers: Record<string, object> = {
    '/loyalty/user': { availablePoints },
    '/loyalty/credits/rent': { totalValue: 133.81 },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { pointsValue: 5.5 } });
  showToMember(<RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />, { get });
  await screen.findByText('$133.81');
});

test.each([
  ['GOOD_STANDING', 'Make a principal payment'],
  ['PAID_IN_FULL', 'See other ways'],
])('a mortgage (%s) that takes no credit is sold none', async (status, way) => {
  const answers: Record<string, object> = {
    '/loyalty/user': { availablePoints: 24_000 },
    '/mortgage/loans/loan/details': { status },
    '/resident/unit': { uuid: 'home', isMortgage: true, loanUuid: 'loan' },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { pointsValue: 5.5 } });
  showToMember(<RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />, { get });
  await screen.findByRole('button', { name: way });
  expect(screen.queryByRole('button', { name: /^Redeem/ })).toBeNull();
});

test('nobody is sold a credit for a property that takes no payments', async () => {
  const answers: Record<string, object> = {
    '/loyalty/user': { availablePoints: 24_000 },
    '/resident/unit': { uuid: 'home', inNetwork: true, propertyStatus: 'OFFBOARDED' },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { pointsValue: 5.5 } });
  showToMember(<RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />, { get });
  await screen.findByText(/^Your property isn’t accepting payments in the app/);
});

test.each([
  ['may take the credit', 'Rent or lender', false, 1],
  ['takes none of it', 'Mortgage servicer', true, 0],
])('members read whether autopay for another home %s (%s)', async (_, title, isMortgage, count) => {
  const answers: Record<string, object> = {
    '/loyalty/user': { availablePoints: 24_000 },
    '/resident/unit': { uuid: 'home', inNetwork: true },
    '/payment/scheduled': { payments: [{ id: 'autopay', title, isAutopay: true, unitUuid: 'other' }] },
    '/front-end/unit-switcher': { units: [{ uuid: 'other', isMortgage }] },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { pointsValue: 5.5 } });
  showToMember(<RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />, { get });
  await screen.findByRole('button', { name: /^Redeem/ });
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryAllByText('Autopay for another home may use this credit first.')).toHaveLength(count);
});

test('whoever pays a lender outside the network reads of a payment, not of rent', async () => {
  const answers: Record<string, object> = {
    '/loyalty/user': { availablePoints: 24_000 },
    '/resident/unit': { uuid: 'home', inNetwork: false },
    '/unit/home/checkout-settings': { unitType: 'MORTGAGE', paymentMethods: ['RPPS'] },
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { pointsValue: 5.5 } });
  showToMember(<RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />, { get });
  await screen.findByText('Payment credit');
});

test('nobody is sold a credit without a home to pay for', async () => {
  const answers: Record<string, unknown> = { '/loyalty/user': { availablePoints: 24_000 }, '/resident/unit': '' };
  const get = async ({ url }: { url: string }) => ({ data: answers[url] ?? { pointsValue: 5.5 } });
  showToMember(<RentCreditScreen route={{ key: 'rent-credit', name: 'RentCredit' } as never} />, { get });
  await screen.findByText('Choose your home first');
  expect(screen.queryByRole('button', { name: /^Redeem/ })).toBeNull();
});

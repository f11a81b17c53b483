import { timeService } from '@core/services/time/time-service';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import type { HotelRate } from '@travel/hotels/types';
import { RateCard } from './RateCard';

test('an open card stops promising a refund once its deadline has passed', async () => {
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-04-01T16:59:30Z'));
  const rate = {
    priceDetails: { currencyCode: 'USD', usdAmounts: { total: 500 } },
    cancellationTimeline: [{ before: '2027-04-01T17:00:00Z', refundAmount: 500 }],
  } as HotelRate;
  render(
    <ThemeProvider>
      <RateCard
        roomName="Suite"
        rate={rate}
        numNights={1}
        checkInDate="2027-04-03"
        showFees={false}
        onChoose={() => {}}
      />
    </ThemeProvider>,
  );
  expect(screen.getByText(/^Fully refundable before .+ today$/)).toBeTruthy();
  clock.mockReturnValue(Date.parse('2027-04-01T17:00:01Z'));
  expect(await screen.findByText('Non-refundable', {}, { timeout: 5000 })).toBeTruthy();
  clock.mockRestore();
});

test.each([
  [
    { taxes: 50, fees: 0 },
    { dueAtHotelAmount: 31.2, dueAtHotelCurrency: 'EUR' },
    'Includes $50.00 taxes. Pay now. The property adds €31.20.',
  ],
  [{ taxes: 0, fees: 0 }, { dueAtHotelAmount: 31.2, dueAtHotelCurrency: 'EUR' }, 'Pay now. The property adds €31.20.'],
  [{ taxes: 0, fees: 0 }, {}, 'No extra taxes or fees. Pay now.'],
])('a card tells of %j, and of %j at the property', (extras, due, note) => {
  const priceDetails = { usdAmounts: { total: 500, ...extras }, ...due };
  const rate = { paymentType: 'PAY_NOW', priceDetails } as HotelRate;
  render(
    <ThemeProvider>
      <RateCard roomName="Suite" rate={rate} numNights={1} checkInDate="2027-04-03" showFees onChoose={() => {}} />
    </ThemeProvider>,
  );
  expect(screen.getByText(note)).toBeTruthy();
  // Rooms have rates of the same name, and a screen reader lists buttons without their room.
  expect(screen.getAllByRole('button', { name: /, Suite$/ })).toHaveLength(2);
});

test.each([
  ['PAY_NOW', true],
  ['GUARANTEE', false],
])('a card names the points for a stay only if they can pay it: %s, %s', (paymentType, hasPoints) => {
  const rate = { paymentType, priceDetails: { points: 40_000, usdAmounts: { total: 500 } } } as HotelRate;
  render(
    <ThemeProvider>
      <RateCard roomName="Suite" rate={rate} numNights={1} checkInDate="2027-04-03" showFees onChoose={() => {}} />
    </ThemeProvider>,
  );
  expect(screen.queryByText('40,000 pts') !== null).toBe(hasPoints);
});

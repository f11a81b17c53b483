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
      <RateCard rate={rate} numNights={1} checkInDate="2027-04-03" showFees={false} onChoose={() => {}} />
    </ThemeProvider>,
  );
  expect(screen.getByText(/^Fully refundable before Thu, Apr.1$/)).toBeTruthy();
  clock.mockReturnValue(Date.parse('2027-04-01T17:00:01Z'));
  expect(await screen.findByText('Non-refundable', {}, { timeout: 5000 })).toBeTruthy();
  clock.mockRestore();
});

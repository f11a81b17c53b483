import { render, screen } from '@testing-library/react';
import { HotelSummaryCard } from './parts/HotelSummaryCard';

const hotel = { name: 'Canal & Sand', rating: 4, address: { city: 'Los Angeles', countryCode: 'US' } };

test.each([true, false])('a hotel is summed up, with the logo only in the curated program (%s)', (isDvra) => {
  render(
    <HotelSummaryCard hotel={hotel} isDvra={isDvra}>
      Mar 3 - 7
    </HotelSummaryCard>,
  );
  for (const text of ['Canal & Sand', '4 star', 'Mar 3 - 7', /^Los Angeles/]) screen.getByText(text);
  expect(screen.queryByLabelText('Dovrena') !== null).toBe(isDvra);
});

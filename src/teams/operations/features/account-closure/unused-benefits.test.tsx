import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import DeclineBenefits from './screens/DeclineBenefits';

test('whoever has used their benefits, as the step advises, finds none when they come back', async () => {
  let declinedBenefits = [{ id: '1', benefit: { ctaText: '$75 flight credit', title: 'Expires Mar 3' } }];
  const get = jest.fn(async () => ({ data: { statusBenefits: [], declinedBenefits } }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const open = () => renderScreen(store, { DeclineBenefits });
  const first = open();
  await screen.findByText('$75 flight credit');
  first.unmount();
  declinedBenefits = [];
  const second = open();
  await screen.findByText('No unused benefits');

  // Nobody knows whether that still holds once the list can't be read again.
  second.unmount();
  get.mockRejectedValue(new Error('Offline'));
  open();
  await screen.findByText('We couldn’t load your benefits');
  expect(screen.queryByText('No unused benefits')).toBeNull();
});

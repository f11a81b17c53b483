import { setFlags } from '@core/features/flags/state';
import { act, fireEvent, screen } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { ApplicationProgress } from './parts/ApplicationProgress';
import { setSelectedApplicationId } from './use-application-home-content';

test('a member whose chosen application has ended can go on to their other one', async () => {
  const ended = { applicationId: 'birch', status: 'denied', propertyName: 'Birch Row' };
  const active = { applicationId: 'alder', status: 'submitted', propertyName: 'Alder Court' };
  const answers = {
    '/listings/applications': { applications: [ended, active] },
    '/listings/applications/birch': ended,
    '/listings/applications/alder': active,
  };
  const store = showAtHome(<ApplicationProgress />, { answers });
  act(() => {
    store.dispatch(setFlags({ 'web-resident-application-my-home': true }));
    store.dispatch(setSelectedApplicationId('birch'));
  });
  expect(await screen.findByText('Birch Row')).toBeTruthy();
  fireEvent.click(screen.getByText('Switch application'));
  fireEvent.click(await screen.findByRole('radio', { name: 'Alder Court' }));
  expect(await screen.findByText('Under review')).toBeTruthy();
});

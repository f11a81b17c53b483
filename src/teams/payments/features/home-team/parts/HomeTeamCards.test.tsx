import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, screen } from '@testing-library/react';
import { RealEstateAgentCard } from './HomeTeamCards';

test('a home tour that is over no longer reads as one that the agent will confirm', async () => {
  const requests = [
    { subject: 'next', label: '8 Elm St', tourAt: '2050-01-08T19:00:00.000Z' },
    { subject: 'area', label: 'Brooklyn' },
    { subject: 'former', label: '62 Court St', tourAt: '2026-12-08T19:00:00.000Z' },
  ];
  const data = { status: 'MATCHED', agent: { name: 'Marisol Vega' }, requests };
  const store = createAppStore({ fetcher: { get: async () => ({ data }) }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { BuyAHome: <RealEstateAgentCard /> });
  fireEvent.click(await screen.findByText('Marisol Vega'));
  await screen.findByText('8 Elm St');
  screen.getByText('Brooklyn');
  expect(screen.queryByText('62 Court St')).toBeNull();
});

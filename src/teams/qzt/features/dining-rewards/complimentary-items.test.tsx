import type { ContentClient, ContentResult } from '@core/services/content/content-client';
import { fireEvent, render, screen } from '@testing-library/react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { ComplimentaryItemBanners } from './complimentary-items';

const mockFailures: ContentResult[] = [{ error: { httpError: { status: 500 } } }];
const mockItems = { allComplimentaryItems: [{ campaignId: '1', title: 'Free dessert', sheetId: '7' }] };
jest.mock('@core/services/content/content-client', () => ({
  getClient: () =>
    ({
      read: () => undefined,
      request: async (_: string, { id }: { id?: string }) =>
        id ? (mockFailures.shift() ?? { data: { sheet: { title: 'Ask' } } }) : { data: mockItems },
    }) as unknown as ContentClient,
}));

test('a complimentary item whose details fail to load says so and can be tried again', async () => {
  render(
    <GestureHandlerRootView>
      <ComplimentaryItemBanners merchantId="1" />
    </GestureHandlerRootView>,
  );
  fireEvent.click(await screen.findByText('Free dessert'));
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  expect(await screen.findByRole('dialog', { name: 'Ask' })).toBeTruthy();
});

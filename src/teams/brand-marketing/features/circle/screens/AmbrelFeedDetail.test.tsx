import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { BlogPost } from '../types';
import AmbrelFeedDetail from './AmbrelFeedDetail';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));

const blogPost = {
  id: 'table',
  title: 'The kitchen table',
  tags: [],
  publishDateTime: '2026-01-01T12:00:00Z',
  content: [],
  campaignId: 'lina',
  benefitTileTitle: '$20 toward dinner',
  benefitEndDateTime: '2026-01-02T12:00:00Z',
  benefitCtas: [
    { state: 'INITIAL', ctaText: 'Claim $20' },
    { state: 'ISSUED', ctaText: 'How to use it' },
  ],
} as unknown as BlogPost;

test.each([
  ['ISSUED', 'How to use it'],
  [null, 'Ended'],
])('after the end of an offer in the state %s, its button says “%s”', async (status, name) => {
  const offer = { offerId: 'dinner', offerValue: { type: 'CREDIT' }, status };
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/ambrel/membership')) return { data: { isAmbrel: true } };
    if (url.endsWith('/ambrel/campaigns')) return { data: { campaigns: [{ campaignId: 'lina', ranked: [offer] }] } };
    return { data: { tags: {} } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <AmbrelFeedDetail route={{ params: { postId: 'table', blogPost } }} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  const button = await screen.findByRole('button', { name });
  expect(button.getAttribute('aria-disabled') === 'true').toBe(name === 'Ended');
});

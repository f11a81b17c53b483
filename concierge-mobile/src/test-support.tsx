import type { RestMessage } from '@core/features/concierge/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { ConciergeDispatch } from './service/api';
import { toMessagesPage } from './service/pages';
import { selectConcierge, setConciergeConfig } from './state';
import type { ConciergeConfig } from './types';

export const START = Date.parse('2026-03-10T17:00:00Z');

export const TEST_CONFIG: ConciergeConfig = {
  pathPrefix: '/c',
  features: { search: { enabled: true }, unreadTracking: {}, thinkingTimeout: {} },
};

/** Messages of the conversation "a", numbered in order and a second apart. */
export const pageOf = (messages: Partial<RestMessage>[], status = 'open', firstSeq = 1) =>
  toMessagesPage(
    {
      status,
      messages: messages.map((fields, index) => ({
        messageId: `m${firstSeq + index}`,
        seq: firstSeq + index,
        createdAt: new Date(START + index * 1000).toISOString(),
        type: 'inbound',
        ...fields,
      })),
    },
    'a',
  );

export function createTestStore(config = TEST_CONFIG) {
  const request = jest.fn(
    async (_request: { url: string }): Promise<{ data: unknown }> => ({ data: { conversations: [] } }),
  );
  const fetcher = { get: request, post: request, put: request, delete: request };
  const store = createAppStore({ fetcher, handleError: () => {} } as never);
  store.dispatch(setConciergeConfig(config));
  return {
    store,
    request,
    dispatch: store.dispatch as ConciergeDispatch,
    state: () => selectConcierge(store.getState()),
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  };
}

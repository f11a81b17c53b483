import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { CardDesign, CardReplacementReason } from '@core/features/zelk-card/vocabulary';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useReplaceCard } from './use-replace-card';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useFocusEffect: () => {},
}));

test('a replacement whose response doesn’t name the new card finds it', async () => {
  const fetcher = { post: async () => ({ data: '' }), get: async () => ({ data: [{ newCardId: 'new' }] }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useReplaceCard('old'), { wrapper });
  const order = {
    cardId: 'old',
    reason: CardReplacementReason.OTHER,
    cardDesign: CardDesign.STANDARD_PACKAGING,
  };
  const outcome = await act(() => result.current.submit(order));
  expect(outcome).toMatchObject({ kind: 'accepted', answer: { newCardId: 'new' } });
});

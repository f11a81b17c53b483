import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { CardDesign, CardReplacementReason } from '@core/features/zelk-card/vocabulary';
import { act, renderHook } from '@testing-library/react';
import { AxiosError } from 'axios';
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

test('an order without an answer is looked up on the card that it was for, also from another card’s page', async () => {
  const get = jest.fn(async () => ({ data: [] }));
  const post = async () => {
    throw new AxiosError('Network Error', 'ERR_NETWORK');
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook((id: string) => useReplaceCard(id), { wrapper, initialProps: 'lost' });
  const order = (cardId: string) => ({
    cardId,
    reason: CardReplacementReason.LOST,
    cardDesign: CardDesign.STANDARD_PACKAGING,
  });
  expect(await act(() => result.current.submit(order('lost')))).toMatchObject({ kind: 'unknown' });
  rerender('other');
  get.mockClear();
  await act(async () => void result.current.submit(order('other')));
  expect(get).toHaveBeenCalledWith(expect.objectContaining({ url: '/zelk-card/cards/lost/replace' }));
});

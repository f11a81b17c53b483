import { setAuthTokens } from '@core/features/auth/state';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fireEvent, render, screen } from '@testing-library/react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import LyftGiftCardSection, { LYFT_GIFT_CARD_BRAND_ID } from './LyftGiftCardSection';

const mockNavigateTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: mockNavigateTo }),
}));
const mockPage = {
  optionRedeemForMyself: { title: 'For me', description: null, iconName: null },
  optionSendToAFriend: { title: 'For a friend', description: null, iconName: null },
};
jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ loading: false, data: { giftCardPage: mockPage } }),
}));

test('a Lyft gift card can be bought for a friend', async () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const config = { key: 'lyftGiftCardRedemption', content: { title: 'Get a card' } };
  const page: CategorySectionProps = { categoryToken: '', environment: 'production', mainBodyConfig: [config], config };
  render(
    <GestureHandlerRootView>
      <Provider store={store}>
        <LyftGiftCardSection {...page} />
      </Provider>
    </GestureHandlerRootView>,
  );
  fireEvent.click(screen.getByText('Get a card'));
  fireEvent.click(await screen.findByText('For a friend'));
  const gift = { brandId: LYFT_GIFT_CARD_BRAND_ID, sendAfterPurchase: true, sourceScreen: 'neighborhood' };
  expect(mockNavigateTo).toHaveBeenCalledWith('GiftCardBrand', gift);
});

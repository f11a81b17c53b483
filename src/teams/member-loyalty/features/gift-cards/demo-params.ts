import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  GiftCardBrand: { params: { brandId: 'story-corner-books' }, shows: 'Story Corner Books' },
  OwnedGiftCard: { params: { cardId: 'welcome-copper-kettle-coffee' }, shows: 'Copper Kettle Coffee' },
};

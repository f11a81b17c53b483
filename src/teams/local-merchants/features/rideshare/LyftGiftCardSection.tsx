import type { CategorySectionProps } from '@core/features/categories/section-props';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { accountStatusEvents, ClickEventName } from './events';

/** Lyft among the brands of the gift card store. */
export const LYFT_GIFT_CARD_BRAND_ID = 'eaafb8cc-c5a2-42c1-b3e8-95f3e8a73823';

export default function LyftGiftCardSection({ config: { content } }: CategorySectionProps) {
  const { navigateTo } = useZelkNavigation();
  function open() {
    accountStatusEvents.click(ClickEventName.RedeemGiftCardPressed);
    navigateTo('GiftCardBrand', { brandId: LYFT_GIFT_CARD_BRAND_ID, sourceScreen: 'neighborhood' });
  }
  return (
    <RowGroup>
      <LinkRow icon="gift-cards-regular" title={content?.title ?? ''} note="For yourself or a friend" onPress={open} />
    </RowGroup>
  );
}

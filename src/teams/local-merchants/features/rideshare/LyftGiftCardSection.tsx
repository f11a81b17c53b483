import { GiftCardTrackingScreens } from '@app/teams/member-loyalty/features/gift-cards/events';
import {
  GiftCardRedeemOptionsModal,
  useGiftCardRedemptionModal,
} from '@app/teams/member-loyalty/features/gift-cards/parts/redemption-options';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { BelowOffers } from '../category/sections/BelowOffers';
import { accountStatusEvents, ClickEventName } from './events';

/** Lyft among the brands of the gift card store. */
export const LYFT_GIFT_CARD_BRAND_ID = 'eaafb8cc-c5a2-42c1-b3e8-95f3e8a73823';

/** Asks whom the card is for, as the store does. */
export default function LyftGiftCardSection(page: CategorySectionProps) {
  const { content } = page.config;
  const modal = useGiftCardRedemptionModal(GiftCardTrackingScreens.NEIGHBORHOOD);
  function open() {
    accountStatusEvents.click(ClickEventName.RedeemGiftCardPressed);
    modal.handleOnPress({ id: LYFT_GIFT_CARD_BRAND_ID, name: 'Lyft', imageUrl: '' });
  }
  return (
    <BelowOffers page={page}>
      <RowGroup>
        <LinkRow
          icon="gift-cards-regular"
          title={content?.title ?? ''}
          note="For yourself or a friend"
          onPress={open}
        />
      </RowGroup>
      <GiftCardRedeemOptionsModal {...modal} />
    </BelowOffers>
  );
}

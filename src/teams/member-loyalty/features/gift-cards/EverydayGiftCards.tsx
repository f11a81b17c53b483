import { CarouselLabel } from '@app/shared/offers/CarouselLabel';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Box } from '@kit/styles/Box';
import { GiftCardTrackingScreens } from './events';
import { GiftCardRedeemOptionsModal, useGiftCardRedemptionModal } from './parts/redemption-options';
import { BrandCarousel } from './parts/sections';
import { toContentBrandItem, useCmsGiftCardData } from './use-gift-card-content';

/** The featured brands, for a page outside the gift card screens. Guests see them, too. */
export function EverydayGiftCards() {
  const { navigateTo } = useZelkNavigation();
  const { featuredBrands } = useCmsGiftCardData();
  const modal = useGiftCardRedemptionModal(GiftCardTrackingScreens.EVERYDAY_REWARDS_TAB);
  if (!featuredBrands?.length) return null;
  return (
    <Box gap="between-md">
      <CarouselLabel label="Gift cards" onViewAll={() => navigateTo('GiftCardHome')} />
      <BrandCarousel brands={featuredBrands.map(toContentBrandItem)} onPress={modal.handleOnPress} />
      <GiftCardRedeemOptionsModal {...modal} />
    </Box>
  );
}

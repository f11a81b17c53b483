import { useWalletCarousel } from '@app/shared/wallet/carousel-context';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { CustomContentType } from '@core/features/wallet/vocabulary';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { RecentCreditActivityWidget } from '../credits/parts/RecentCreditActivityWidget';
import { UnredeemedCreditsBlock } from '../credits/parts/UnredeemedCreditsBlock';
import { BenefitList } from './parts/BenefitList';
import { RedemptionNotice } from './parts/RedemptionNotice';
import { ZelkCashBalance } from './parts/ZelkCashBalance';
import { ZelkCashBenefitCard } from './parts/ZelkCashBenefitCard';
import { ZelkCashEarn } from './parts/ZelkCashEarn';

const ZelkCashSpendCategoriesSection = () => (
  <Box gap="between-md">
    <SectionHeading title="Spend your Zelk Cash" />
    <BenefitList Item={ZelkCashBenefitCard} />
  </Box>
);

const Balance = withWidgetBoundary(ZelkCashBalance);
const Earn = withWidgetBoundary(ZelkCashEarn);
const Credits = withWidgetBoundary(UnredeemedCreditsBlock);
const Spend = withWidgetBoundary(ZelkCashSpendCategoriesSection);
const Activity = withWidgetBoundary(RecentCreditActivityWidget);

/** What the wallet shows under the Zelk Cash card. */
export default function ZelkCashCardContent() {
  const carousel = useWalletCarousel();
  // A hidden panel still takes up scrolling room, and this one is long.
  if (carousel && carousel.activeItemId !== CustomContentType.ZELK_CASH) return null;
  return (
    <Box gap="between-2xl">
      <RedemptionNotice />
      <Balance />
      <Earn />
      <Credits />
      <Spend />
      <Activity />
    </Box>
  );
}

import { useWalletCarousel } from '@app/shared/wallet/carousel-context';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useAvaliableCredits } from '@core/features/loyalty-credits/hooks';
import { CustomContentType } from '@core/features/wallet/vocabulary';
import { ZELK_CASH_EARN_ITEMS_QUERY } from '@core/features/zelk-cash/content';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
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

function Sections() {
  const earn = useContentQuery(ZELK_CASH_EARN_ITEMS_QUERY, { useCache: true });
  const credits = useAvaliableCredits();
  // Both would push the credits and “Redeem” below them away from under the finger.
  const isWaiting = useBriefWait(earn.loading || credits.isLoading);
  return (
    <Box gap="between-2xl">
      <RedemptionNotice />
      <Balance />
      <HeldBack isWaiting={isWaiting} placeholder={<LoadingRowGroup count={8} />} gap="between-2xl">
        <Earn />
        <Credits />
        <Spend />
        <Activity />
      </HeldBack>
    </Box>
  );
}

/** What the wallet shows under the Zelk Cash card. */
export default function ZelkCashCardContent() {
  const carousel = useWalletCarousel();
  // A hidden panel still takes up scrolling room, and this one is long.
  if (carousel && carousel.activeItemId !== CustomContentType.ZELK_CASH) return null;
  return <Sections />;
}

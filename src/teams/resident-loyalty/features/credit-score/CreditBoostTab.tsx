import { HomeTabsScrollView } from '@app/shared/tabs/HomeTabsScrollView';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { Heading } from '@kit/typography/families';
import { CreditBoost } from './parts/CreditBoost';

/** The wallet's Credit Boost page, for links that lead to it. */
export default function CreditBoostTab() {
  return (
    <HomeTabsScrollView tabId={TabIds.CREDIT_BOOST}>
      <Heading.Sm>Credit Boost</Heading.Sm>
      <CreditBoost />
    </HomeTabsScrollView>
  );
}

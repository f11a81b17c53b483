import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useRewardsTabScroll } from '../scroll';
import { RewardsTabRouteKey } from '../tabs';
import { RedeemForCreditsSection } from './RedeemForCreditsSection';
import { TabBody } from './TabBody';

const Section = withWidgetBoundary(RedeemForCreditsSection);

export function CreditsTab() {
  const { scrollViewRef, onScroll } = useRewardsTabScroll(RewardsTabRouteKey.Credits);
  return (
    <TabBody label="Credits" scrollViewRef={scrollViewRef} onScroll={onScroll}>
      <Section />
    </TabBody>
  );
}

import { INVITATIONS } from '@app/shared/loyalty/credit-texts';
import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { useRewardsTabScroll } from '../scroll';
import { RewardsTabRouteKey } from '../tabs';
import { RedeemForCreditsSection } from './RedeemForCreditsSection';
import { TabBody } from './TabBody';

export function CreditsTab() {
  const { scrollViewRef, onScroll } = useRewardsTabScroll(RewardsTabRouteKey.Credits);
  return (
    <TabBody label="Credits" scrollViewRef={scrollViewRef} onScroll={onScroll}>
      <MembersOnly invitation={INVITATIONS.credits}>
        <RedeemForCreditsSection />
      </MembersOnly>
    </TabBody>
  );
}

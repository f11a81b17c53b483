import { INVITATIONS } from '@app/shared/loyalty/credit-texts';
import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useAuth } from '@core/features/auth/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MemberBenefits } from '../../status/parts/MemberBenefits';
import StatusBenefitsBlock from '../../status/parts/StatusBenefitsBlock';
import StatusProgressBlock from '../../status/parts/StatusProgressBlock';
import { VantorCard } from '../../status/parts/VantorCard';
import { useStatusTabData } from '../use-status-tab-data';
import { TabBody } from './TabBody';

const Benefits = withWidgetBoundary(MemberBenefits);

/** How far the next tier is, what the member gets now, and what comes next. */
export function StatusTab() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const { statusProgressSheet, vantorSheet, ref, isOpen, close, openVantorSheet, scrollViewRef, onScroll } =
    useStatusTabData();
  return (
    <>
      <TabBody label="Status" scrollViewRef={scrollViewRef} onScroll={onScroll}>
        <MembersOnly invitation={INVITATIONS.status}>
          <StatusProgressBlock sheet={statusProgressSheet} onViewStatus={() => navigateTo('Status')} />
          <Benefits />
        </MembersOnly>
        {!isAuthenticated && <StatusBenefitsBlock />}
        {vantorSheet && <VantorCard sheet={vantorSheet} onPress={openVantorSheet} />}
      </TabBody>
      {vantorSheet && <CmsContentSheet {...vantorSheet} sheetRef={ref} isOpen={isOpen} closeSheet={close} />}
    </>
  );
}

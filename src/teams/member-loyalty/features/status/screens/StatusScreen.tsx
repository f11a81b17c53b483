import { INVITATIONS } from '@app/shared/loyalty/credit-texts';
import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useAuth } from '@core/features/auth/selectors';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useStatusProgressSheet } from '../content';
import CardStatusHeader from '../parts/CardStatusHeader';
import { FastTrackSection } from '../parts/FastTrackSection';
import StatusBenefitsBlock from '../parts/StatusBenefitsBlock';
import StatusProgressBlock from '../parts/StatusProgressBlock';
import { VantorSection } from '../parts/VantorSection';

const FastTrack = withWidgetBoundary(FastTrackSection);
const Vantor = withWidgetBoundary(VantorSection);

/** The member's tier and progress, ways to get further, and what every tier gives. */
export default function StatusScreen({ route }: ScreenProps<'Status'>) {
  const { navigateTo } = useZelkNavigation();
  const { isAuthenticated } = useAuth();
  const progressSheet = useStatusProgressSheet();
  return (
    <Page title="Status" leave={route.params?.presentation ? 'close' : 'back'}>
      <MembersOnly invitation={INVITATIONS.status}>
        <CardStatusHeader />
        <StatusProgressBlock sheet={progressSheet} />
      </MembersOnly>
      <RowGroup>
        {isAuthenticated && (
          <LinkRow
            icon="clock-counter-clockwise-regular"
            title="Status activity"
            note="Points that count toward your tier"
            onPress={() => navigateTo('StatusProgress')}
          />
        )}
        <LinkRow
          icon="stack-regular"
          title="Compare all tiers"
          note="See every level at a glance"
          onPress={() => navigateTo('AllTiers')}
        />
      </RowGroup>
      <FastTrack />
      <StatusBenefitsBlock />
      <Vantor />
    </Page>
  );
}

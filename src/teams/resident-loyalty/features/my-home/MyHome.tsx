import { HomeTheme } from '@app/shared/home/HomeTheme';
import { LandlordDetails } from '@app/shared/payee/LandlordDetails';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useGetEscrowAccountsQuery } from '@core/features/awards/requests';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { useLeaseManagementData } from '@core/features/lease-management/hooks';
import { hasLeaseToShow } from '@core/features/lease-management/rules';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import type { ResidentUnit } from '@core/features/residence/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { LeaseBlocks } from '../lease/LeaseBlocks';
import { MoveInChecklistCard, useChecklist } from '../move-in-checklist/MoveInChecklistCard';
import FormerHome from './FormerHome';
import { ApplicationProgress } from './parts/ApplicationProgress';
import { BuildingCard } from './parts/BuildingCard';
import { PreloadTabContent } from './parts/PreloadTabContent';
import { Quillane } from './parts/Quillane';
import { useHomeNews, WaitingForYou } from './parts/WaitingForYou';
import { SERVICE_LINKS } from './service-links';

const Lease = withWidgetBoundary(LeaseBlocks);

function ServiceLinks() {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup title="Resident services">
      {SERVICE_LINKS.map(({ screen, icon, title, note }) => (
        <LinkRow key={screen} icon={icon} title={title} note={note} onPress={() => navigateTo(screen)} />
      ))}
    </RowGroup>
  );
}

/** What needs the resident's attention, and the way to each service. A block renders nothing while it has nothing to say. */
function ResidentBlocks() {
  return (
    <>
      <WaitingForYou />
      <MoveInChecklistCard />
      <ServiceLinks />
    </>
  );
}

/** Whoever pays off the home has no landlord to name, but maybe another payee, such as its association. */
function Payee({ landlord }: Pick<ResidentUnit, 'landlord'>) {
  const { isRental, isLoadingSettings } = useCheckoutSettings();
  return landlord?.name || (isRental && !isLoadingSettings) ? <LandlordDetails landlord={landlord} /> : null;
}

/** What follows the lease. */
function HomeBlocks({ home, hasLeaseBlocks }: { home?: ResidentUnit; hasLeaseBlocks: boolean }) {
  const news = useHomeNews();
  const checklist = useChecklist();
  // With the property's offers, which stand above. Their place goes if there are none.
  const awards = useGetEscrowAccountsQuery(undefined, { skip: !hasLeaseBlocks });
  // They would push what stands below them away from under the finger.
  const isWaiting = useBriefWait(news.isLoading || checklist.isLoading || awards.isLoading);
  return (
    <HeldBack isWaiting={isWaiting} placeholder={<LoadingRowGroup />} gap="between-2xl">
      {home?.inNetwork && <ResidentBlocks />}
      {home && !home.inNetwork && !home.isMortgage && <Payee landlord={home.landlord} />}
      <ApplicationProgress />
      {!hasLeaseBlocks && <FormerHome />}
      <Quillane />
    </HeldBack>
  );
}

/**
 * The Rent tab's page about the current home. It is remounted when the member switches homes. A lease or an application
 * may be for the next home, so they show whatever the current one is, and without one.
 */
export default function MyHome({ home }: { home?: ResidentUnit }) {
  const { allLeases, isLoading } = useLeaseManagementData();
  const isWaiting = useBriefWait(isLoading);
  const hasLease = hasLeaseToShow(allLeases, home);
  const hasLeaseBlocks = hasLease || home?.inNetwork === true;
  return (
    <HomeTheme>
      {home && <BuildingCard home={home} />}
      {/* An offer for the lease stands above everything else, and would push it away. */}
      {isWaiting ? (
        <LoadingRowGroup />
      ) : (
        <>
          {hasLeaseBlocks && <Lease hasLease={hasLease} />}
          <HomeBlocks home={home} hasLeaseBlocks={hasLeaseBlocks} />
        </>
      )}
      <PreloadTabContent tabId={TabIds.MY_HOME} />
    </HomeTheme>
  );
}

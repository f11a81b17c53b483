import { KeptCashProvider } from '@core/features/checkout/KeptCashProvider';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { isVisitMatched } from '@core/features/dining/rules';
import { type DiningVisit, type DiningVisitWithChecks, VisitStatus } from '@core/features/dining/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { POLLING_INTERVAL, useCheckData } from '../live/use-check-data';
import { Checkout } from '../parts/Checkout';
import { ConnectTable } from '../parts/ConnectTable';

interface Asked {
  orderId?: string;
  visitId?: string;
}

/** Without an id, the visit that is open now. */
function findVisit(visits: DiningVisitWithChecks[], { orderId, visitId }: Asked) {
  return visits.find(({ visit }) => {
    if (visitId) return visit.id === visitId;
    return orderId ? visit.orderId === orderId : visit.status === VisitStatus.InProgress;
  })?.visit;
}

function FollowedCheckout({ visit: known }: { visit: DiningVisit }) {
  const { check, visit, isLoading } = useCheckData({ isMember: true, visitId: known.id });
  if (check) {
    return (
      <KeptCashProvider usecase={ZelkCashUseCase.DINING} purchaseId={check.id}>
        <Checkout visit={{ ...known, ...visit }} check={check} />
      </KeptCashProvider>
    );
  }
  return (
    <Page title={known.merchantName}>
      {isLoading ? (
        <LoadingRows />
      ) : (
        <EmptyState
          icon="receipt-regular"
          title="Your check isn’t ready yet"
          text="You’ll see it here as soon as the restaurant opens it."
        />
      )}
    </Page>
  );
}

/** Where a member pays the check of a visit. */
export default function CheckoutScreen({ route }: ScreenProps<'DiningCheckout'>) {
  const { navigateTo } = useZelkNavigation();
  const visits = useGetDiningVisitsQuery(undefined, {
    refetchOnMountOrArgChange: true,
    pollingInterval: POLLING_INTERVAL,
    skipPollingIfUnfocused: true,
    refetchOnFocus: true,
  });
  // The last list may still call a visit open that is over, and lack the one that has just begun.
  const [openedAt] = useState(Date.now);
  const isFresh = visits.isError || (visits.fulfilledTimeStamp ?? 0) >= openedAt;
  // Once its check is paid, a visit that was found without an id is no longer the open one. And a list that lacks it for
  // once must not take away the tip and the points that were chosen.
  const [shown, setShown] = useState<DiningVisit>();
  const asked: Asked = shown ? { visitId: shown.id } : (route.params ?? {});
  const isNamed = Boolean(asked.visitId ?? asked.orderId);
  const found = isFresh || isNamed ? visits.currentData && findVisit(visits.currentData.visits, asked) : undefined;
  if (found && found !== shown) setShown(found);
  const visit = found ?? shown;

  if (visit && isVisitMatched(visit)) return <FollowedCheckout key={visit.id} visit={visit} />;
  if (visit) return <ConnectTable visit={visit} />;
  return (
    <Page title="Pay your check">
      <QueryView
        query={isFresh ? visits : { ...visits, currentData: undefined, isSuccess: false }}
        errorTitle="We couldn’t load your check"
        // Whatever the list holds, it isn't the check that was asked for.
        isEmpty={() => true}
        empty={
          <Box gap="between-md">
            <EmptyState
              icon="fork-knife-regular"
              title="You don’t have an open check"
              text="At the table without a reservation? Pay with the number on your check."
              action={{ label: 'Pay by check number', onPress: () => navigateTo('GuestCheckout') }}
            />
            <Button
              content="Find a restaurant"
              treatment="ghost"
              behavior="fill"
              onPress={() => navigateTo('DiningCategory')}
            />
          </Box>
        }
      />
    </Page>
  );
}

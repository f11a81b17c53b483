import type { MerchantProps } from '@app/shared/merchant/types';
import { useAuth } from '@core/features/auth/selectors';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { VisitStatus } from '@core/features/dining/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { CompactCreditCardBlock } from './CompactCreditCardBlock';
import { ComplimentaryItemBanners, useComplimentaryItems } from './complimentary-items';
import { DiningRewardsOffer } from './RewardsNetworkToggle';

/** Which of the member's cards earn dining rewards, and the switch that makes them. */
export function DiningWalletBlock({ addCardDescription, title }: { addCardDescription: string; title?: string }) {
  return (
    <Box gap="between-md">
      <CompactCreditCardBlock title={title} description={addCardDescription} />
      <DiningRewardsOffer />
    </Box>
  );
}

/** For diners without a visit of their own here, such as walk-ins. */
function PayByCheckNumber({ merchantId }: { merchantId: string }) {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const { currentData, isError } = useGetDiningVisitsQuery(undefined, { skip: !isAuthenticated });
  const hasOpenVisit = currentData?.visits.some(({ visit }) => {
    return visit.merchantId === merchantId && visit.status === VisitStatus.InProgress;
  });
  const isKnown = !isAuthenticated || currentData !== undefined || isError;
  if (!isKnown || hasOpenVisit) return null;
  return (
    <RowGroup>
      <LinkRow
        icon="receipt-regular"
        title="Pay your check"
        note="Already at the table? You only need the check number."
        onPress={() => navigateTo('GuestCheckout', { merchantId })}
      />
    </RowGroup>
  );
}

/** What a restaurant's page has beside its tables. */
export default function RestaurantBlocks({ merchant }: MerchantProps) {
  const { isAuthenticated } = useAuth();
  const { loading } = useComplimentaryItems(merchant.id);
  const visits = useGetDiningVisitsQuery(undefined, { skip: !isAuthenticated });
  // What is on the house stands above “Pay your check”, which depends on the visits, and both above the cards.
  const isWaiting = useBriefWait(loading || visits.isLoading);
  return (
    <HeldBack isWaiting={isWaiting} placeholder={<LoadingRowGroup count={5} />} gap="between-2xl">
      <ComplimentaryItemBanners merchantId={merchant.id} />
      <PayByCheckNumber merchantId={merchant.id} />
      {isAuthenticated && <DiningWalletBlock addCardDescription="Add a card to earn rewards whenever you dine here." />}
    </HeldBack>
  );
}

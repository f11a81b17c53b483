import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useSelector } from 'react-redux';
import { describeOpenVisit, isOpen } from './open-visits';

/** On a restaurant's page: the way to the member's open check there. */
export default function OpenCheckCard({ merchant }: { merchant: MerchantEntity }) {
  const { navigateTo } = useZelkNavigation();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { currentData } = useGetDiningVisitsQuery(undefined, { skip: !isAuthenticated });
  const found = currentData?.visits.find((one) => one.visit.merchantId === merchant.id && isOpen(one));
  if (!found) return null;
  return (
    <RowGroup>
      <LinkRow
        icon="receipt-regular"
        title="You’re here now"
        note={describeOpenVisit(found)}
        onPress={() => navigateTo('DiningCheckoutStack', { visitId: found.visit.id })}
      />
    </RowGroup>
  );
}

import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import type { MerchantEntity } from '@core/features/merchants/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { describeOpenVisit, isOpen } from './open-visits';

interface Props {
  merchant: MerchantEntity;
  /** Shown when no check is open. */
  otherwise: ReactNode;
}

/** On a restaurant's page: the way to the member's open check there. */
export default function OpenCheckCard({ merchant, otherwise }: Props) {
  const { navigateTo } = useZelkNavigation();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { currentData } = useGetDiningVisitsQuery(undefined, { skip: !isAuthenticated });
  const found = currentData?.visits.find((one) => one.visit.merchantId === merchant.id && isOpen(one));
  if (!found) return otherwise;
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

import { HomeTheme } from '@app/shared/home/HomeTheme';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { initializeDefaultSelection, setSelection } from '@core/features/lease-management/state';
import type { LeaseRenewalOption } from '@core/features/lease-management/types';
import { useGetLeaseRenewalOfferPublicQuery } from '@core/features/leases/requests';
import { findRenewalOption, getLeaseStage, isOneOf } from '@core/features/leases/rules';
import { setRenewalSelectedOption } from '@core/features/leases/state';
import { getLeaseRenewalDeadlineText } from '@core/features/leases/texts';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { MonthlyCost } from '../../fee-calculator/PropertyFeeCalculator';
import { LeaseCalloutCardPresentation } from '../../lease-callout/parts/LeaseCalloutCardPresentation';
import { RenewalOfferSection } from '../parts/offer-sections';
import { isKnownStatus } from '../texts';

/** A preview for anyone who has the link. Deciding takes a signed-in resident. */
export default function PublicLeaseOffer({ route }: ScreenProps<'PublicLeaseOffer'>) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const query = useGetLeaseRenewalOfferPublicQuery(route.params.offerEventId);
  const [picked, setPicked] = useState<LeaseRenewalOption>();
  const offer = query.currentData;
  const isOver = isOneOf(getLeaseStage(offer?.status), ['vacating', 'closed']);
  const option = findRenewalOption(offer, picked?.leaseRenewalEventId);

  // The offer may be for another home than the current one, whose lease is the default.
  function showLease(leaseId: string) {
    dispatch(initializeDefaultSelection({ leaseId, variant: 'lease-renewal' }));
    dispatch(setSelection({ leaseId, type: 'lease-renewal' }));
    if (picked) dispatch(setRenewalSelectedOption(picked));
    navigateTo('MyLease');
  }

  return (
    <HomeTheme>
      <PageFrame title="Lease renewal">
        <PageContent>
          <QueryView query={query} errorTitle="We couldn’t load this offer">
            {(loaded) =>
              isOver ? (
                <EmptyState
                  icon="signature-regular"
                  title={
                    isKnownStatus(loaded.status) ? 'This offer is no longer open' : 'This offer can’t be shown here'
                  }
                  text="Contact your leasing office to talk about your options."
                />
              ) : (
                <RenewalOfferSection
                  offer={loaded}
                  selectedOption={option}
                  onSelect={setPicked}
                  onRetry={query.refetch}
                />
              )
            }
          </QueryView>
          {offer && !isOver && option && <MonthlyCost fees={offer.fees} option={option} />}
        </PageContent>
        {offer && !isOver && (
          <LeaseCalloutCardPresentation
            type="lease-renewal"
            isAuthenticated={isAuthenticated}
            offer={offer}
            title={getLeaseRenewalDeadlineText({ status: offer.status, expirationDate: offer.expirationTime })}
            action={{ label: 'Go to my lease', onPress: () => showLease(offer.leaseId) }}
          />
        )}
      </PageFrame>
    </HomeTheme>
  );
}

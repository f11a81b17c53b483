import { HomeTheme } from '@app/shared/home/HomeTheme';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { initializeDefaultSelection, setSelection } from '@core/features/lease-management/state';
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
import { useSelector } from 'react-redux';
import { MonthlyCost } from '../../fee-calculator/PropertyFeeCalculator';
import { LeaseCalloutCardPresentation } from '../../lease-callout/parts/LeaseCalloutCardPresentation';
import { RenewalOfferSection } from '../parts/offer-sections';
import { isKnownStatus } from '../texts';

/** A preview for anyone who has the link. Deciding takes a signed-in resident. */
export default function PublicLeaseOffer({ route }: ScreenProps<'PublicLeaseOffer'>) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  // In the route, so that the choice outlasts a sign-in.
  const { offerEventId, selectedLeaseRenewalEventId: pickedId } = route.params;
  const query = useGetLeaseRenewalOfferPublicQuery(offerEventId);
  const offer = query.currentData;
  const isOver = isOneOf(getLeaseStage(offer?.status), ['vacating', 'closed']);
  const option = findRenewalOption(offer, pickedId);

  // The offer may be for another home than the current one, whose lease is the default.
  function showLease(leaseId: string) {
    dispatch(initializeDefaultSelection({ leaseId, variant: 'lease-renewal' }));
    dispatch(setSelection({ leaseId, type: 'lease-renewal' }));
    if (pickedId) dispatch(setRenewalSelectedOption(option));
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
                  onSelect={({ leaseRenewalEventId: id }) => navigation.setParams({ selectedLeaseRenewalEventId: id })}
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

import { useNewLeaseSelection } from '@core/features/leases/hooks';
import { RewardsRenewalPanel } from '../../awards/parts/RewardsRenewalPanel';
import { SelectedLease } from '../parts/layout';
import { OfferPage } from '../parts/OfferPage';
import { LeaseRenewalOfferStabilizedOption } from '../parts/offer-sections';

export default function NewLease() {
  const { selectedBundle, setSelectedBundle } = useNewLeaseSelection();
  return (
    <SelectedLease title="New lease" emptyTitle="No new lease to sign" type="new-lease">
      {(entry) =>
        entry.type === 'new-lease' && (
          <OfferPage key={entry.lease.leaseId} title="New lease" entry={entry} option={entry.offer.option}>
            {entry.offer.option && (
              <>
                <LeaseRenewalOfferStabilizedOption option={entry.offer.option} />
                <RewardsRenewalPanel
                  offer={entry.offer}
                  option={entry.offer.option}
                  selectedBundle={selectedBundle}
                  onSelect={setSelectedBundle}
                />
              </>
            )}
          </OfferPage>
        )
      }
    </SelectedLease>
  );
}

import { useLeaseSelection } from '@core/features/lease-management/hooks';
import { belongsOnMyHome } from '@core/features/lease-management/rules';
import { formatLeaseAddress } from '@core/features/leases/rules';
import { describeLeaseDates } from '@core/features/leases/texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { AwardsRow } from '../awards/parts/AwardsRow';
import { LeasingLoyaltyOffersCard } from '../awards/parts/LeasingLoyaltyOffersCard';
import { LeaseCalloutCard } from '../lease-callout/LeaseCalloutCard';
import { offerScreenOf, titleOf } from '../lease-callout/offer';
import { useSelectedLease } from './hooks';

/** The lease, its offer and the property's awards, on My Home. The awards are there without a lease, too. */
export function LeaseBlocks({ hasLease }: { hasLease: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const { entry: selected, allLeases } = useSelectedLease();
  const lease = selected?.lease;
  const { handleSetSelection } = useLeaseSelection();
  const dates = lease && describeLeaseDates(lease);
  const isOtherHome = lease?.isCurrentLease === false;
  return (
    <>
      {hasLease && <LeaseCalloutCard />}
      <RowGroup>
        {hasLease && (
          <LinkRow
            mask="note"
            icon="signature-regular"
            title="My lease"
            note={dates && isOtherHome ? `${formatLeaseAddress(lease).join(', ')} · ${dates}` : dates}
            onPress={() => navigateTo('MyLease')}
          />
        )}
        {/* Whoever moves may have an offer to renew, too, and have applied for several next homes. Only one is selected. */}
        {lease &&
          allLeases.filter(belongsOnMyHome).map(
            (entry) =>
              entry.offer &&
              entry.lease.leaseId !== lease.leaseId && (
                <LinkRow
                  key={entry.lease.leaseId}
                  mask="note"
                  icon={entry.type === 'new-lease' ? 'house-simple-regular' : 'signature-regular'}
                  title={titleOf(entry)}
                  note={formatLeaseAddress(entry.lease).join(', ')}
                  onPress={() => {
                    handleSetSelection({ leaseId: entry.lease.leaseId, type: entry.type });
                    navigateTo(offerScreenOf(entry));
                  }}
                />
              ),
          )}
        <AwardsRow />
      </RowGroup>
      <LeasingLoyaltyOffersCard hasLease={hasLease} />
    </>
  );
}

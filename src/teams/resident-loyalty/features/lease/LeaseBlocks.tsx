import { formatLeaseDateRange } from '@core/features/leases/texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { AwardsRow } from '../awards/parts/AwardsRow';
import { LeasingLoyaltyOffersCard } from '../awards/parts/LeasingLoyaltyOffersCard';
import { LeaseCalloutCard } from '../lease-callout/LeaseCalloutCard';
import { useSelectedLease } from './hooks';

/** The lease, its offer and the property's awards, on My Home. The awards are there without a lease, too. */
export function LeaseBlocks({ hasLease }: { hasLease: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const lease = useSelectedLease().entry?.lease;
  return (
    <>
      {hasLease && <LeaseCalloutCard />}
      <RowGroup>
        {hasLease && (
          <LinkRow
            icon="signature-regular"
            title="My lease"
            note={lease && formatLeaseDateRange(lease.startDate, lease.endDate)}
            onPress={() => navigateTo('MyLease')}
          />
        )}
        <AwardsRow />
      </RowGroup>
      <LeasingLoyaltyOffersCard hasLease={hasLease} />
    </>
  );
}

import { useLeaseManagementData, useLeaseSelection } from '@core/features/lease-management/hooks';
import type { LeaseEntry } from '@core/features/lease-management/types';
import { useLeaseRenewalSelection } from '@core/features/leases/hooks';
import { formatLeaseAddress } from '@core/features/leases/rules';
import { setRenewalSelectedLeaseId } from '@core/features/leases/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { SplitRow } from '@kit/layout/SplitRow';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';

function badgeOf(entry: LeaseEntry) {
  if (entry.type === 'new-lease')
    return entry.offer.newLeaseSelectionState === 'APPLIED' ? 'Pending application' : 'New lease';
  return entry.type === 'lease-renewal' ? 'Lease renewal' : undefined;
}

export function LeasePickerList({ onClose }: { onClose: () => void }) {
  const dispatch = useAppDispatch();
  const { allLeases } = useLeaseManagementData();
  const { selectedLeaseId, handleOverrideVariant, handleSetSelection } = useLeaseSelection();
  const { setSelectedOption } = useLeaseRenewalSelection();

  function select({ type, lease, offer }: LeaseEntry) {
    const renewal = type === 'lease-renewal' ? offer : undefined;
    if (type !== 'new-lease') setSelectedOption(renewal?.leaseRenewalOptions[0]);
    dispatch(setRenewalSelectedLeaseId(renewal?.leaseId));
    handleOverrideVariant(type);
    handleSetSelection({ leaseId: lease.leaseId, type });
    onClose();
  }

  return (
    <Box role="radiogroup" accessibilityLabel="Your leases" gap="between-sm">
      {allLeases.map((entry) => {
        const isSelected = entry.lease.leaseId === selectedLeaseId;
        const badge = badgeOf(entry);
        return (
          <PressTarget key={entry.lease.leaseId} role="radio" aria-checked={isSelected} onPress={() => select(entry)}>
            <Box p="padding-3xl" radius="radius-md" bg={isSelected ? 'action/background/primary-container' : undefined}>
              <SplitRow end={badge && <Badge content={badge} size="XS" color="context" leftIcon="circle-fill" />}>
                <Body.Sm mask>{formatLeaseAddress(entry.lease).join(', ')}</Body.Sm>
              </SplitRow>
            </Box>
          </PressTarget>
        );
      })}
    </Box>
  );
}

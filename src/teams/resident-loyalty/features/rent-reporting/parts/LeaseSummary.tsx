import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { getNumberWithOrdinal, toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { Divider } from '@kit/layout/Divider';
import { SplitRow } from '@kit/layout/SplitRow';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { formatDay, formatLeaseAddress, formatLeasePlace } from '../rules';

const MISSING = 'Not added';

export function LeaseSummary({ lease, onEdit }: { lease: RentReportingForm; onEdit?: () => void }) {
  const { leaseStartDate, leaseEndDate, monthlyRent, dueDate } = lease;
  return (
    <Card layout="dense">
      <SplitRow end={onEdit && <Button content="Edit" size="small" color="secondary" onPress={onEdit} />}>
        <Box gap="between-3xs">
          <Heading.Sm mask>{formatLeaseAddress(lease)}</Heading.Sm>
          <Secondary.Sm mask>{formatLeasePlace(lease)}</Secondary.Sm>
        </Box>
      </SplitRow>
      <Divider />
      <Box gap="between-sm">
        <ValueLine label="Monthly rent" value={monthlyRent ? toCurrencyString(monthlyRent) : MISSING} />
        <ValueLine label="Due date" value={dueDate ? `${getNumberWithOrdinal(dueDate)} of each month` : MISSING} />
        <ValueLine label="Lease starts" value={leaseStartDate ? formatDay(leaseStartDate) : MISSING} />
        <ValueLine label="Lease ends" value={leaseEndDate ? formatDay(leaseEndDate) : 'No end date'} />
        {lease.concessionFlag && <ValueLine label="Rent concession" value="Yes" />}
      </Box>
    </Card>
  );
}

import { getRentReportingHistory } from '@core/features/rent-reporting/requests';
import {
  selectCurrentRentReportingRecord,
  selectRentReportingRecords,
  setCurrentEnrollmentId,
} from '@core/features/rent-reporting/state';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { formatLeaseAddress } from '../../rent-reporting/rules';

export function RentReportingLeasePicker({ sheet: { ref, close } }: { sheet: SheetController }) {
  const dispatch = useAppDispatch();
  const records = useShallowEqualSelector(selectRentReportingRecords);
  const current = useShallowEqualSelector(selectCurrentRentReportingRecord);
  const today = useToday();

  function describeEnd(endDate?: string) {
    if (!endDate) return 'No end date';
    return `Lease ${endDate < today ? 'ended' : 'ends'} ${formatCalendarDate(endDate, 'MM/DD/YY')}`;
  }

  function choose(id: string) {
    dispatch(setCurrentEnrollmentId(id));
    void dispatch(getRentReportingHistory(id));
    close();
  }

  return (
    <SheetPartial ref={ref} accessibilityLabel="Choose a lease">
      <Box gap="between-lg">
        <Heading.Md>Choose a lease</Heading.Md>
        <Box role="radiogroup" aria-label="Lease" gap="between-sm">
          {records.map(({ id, leaseEndDate, ...lease }) => (
            <PressTarget key={id} role="radio" aria-checked={id === current?.id} onPress={() => choose(id)}>
              <Box
                p="padding-3xl"
                radius="radius-lg"
                borderWidth="stroke-xs"
                borderColor={
                  id === current?.id
                    ? 'element/foreground/contour/outline'
                    : 'element/foreground/contour/outline-alternate'
                }
              >
                <Label.Md mask>{`${formatLeaseAddress(lease)} `}</Label.Md>
                <Secondary.Sm>{describeEnd(leaseEndDate)}</Secondary.Sm>
              </Box>
            </PressTarget>
          ))}
        </Box>
      </Box>
    </SheetPartial>
  );
}

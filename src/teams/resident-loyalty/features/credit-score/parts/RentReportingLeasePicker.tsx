import { getRentReportingHistory } from '@core/features/rent-reporting/requests';
import {
  selectCurrentRentReportingRecord,
  selectRentReportingRecords,
  setCurrentEnrollmentId,
} from '@core/features/rent-reporting/state';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';

export function RentReportingLeasePicker({ sheet: { ref, close } }: { sheet: SheetController }) {
  const dispatch = useAppDispatch();
  const records = useShallowEqualSelector(selectRentReportingRecords);
  const current = useShallowEqualSelector(selectCurrentRentReportingRecord);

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
          {records.map(({ id, streetAddress, leaseEndDate }) => (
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
                <Label.Md mask>{streetAddress || 'Your home'}</Label.Md>
                <Secondary.Sm>
                  {leaseEndDate ? `Lease ends ${formatCalendarDate(leaseEndDate, 'MM/DD/YY')}` : 'No end date'}
                </Secondary.Sm>
              </Box>
            </PressTarget>
          ))}
        </Box>
      </Box>
    </SheetPartial>
  );
}

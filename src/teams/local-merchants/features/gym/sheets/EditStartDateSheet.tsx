import { formatCalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { addDays } from 'date-fns/addDays';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getStartDate, todayAtClub, useEquinoxSignUpData } from '../flow/sign-up-data';
import { SharedCalendar } from '../parts/SharedCalendar';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

/** How far ahead the partner takes a start. */
const LATEST_START_DAYS = 60;

/** Changes the start date of the sign-up. */
export function EditStartDateSheet({ onClosed }: GymSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const column = useTextColumn();
  const { stepData, setSelectedStartDate } = useEquinoxSignUpData();
  const today = useClock(() => todayAtClub(stepData.selectedLocation));
  const [day, setDay] = useState(getStartDate(stepData));

  function save() {
    setSelectedStartDate(day);
    sheet.current?.close();
  }

  const rail = (
    <View style={styles.rail}>
      <Box style={column}>
        <Secondary.Xs>Start date</Secondary.Xs>
        <Strong.Xs>{formatCalendarDate(day, 'MMM D, YYYY')}</Strong.Xs>
      </Box>
      <Box style={column}>
        <Button content="Save" size="large" behavior="fill" onPress={save} />
      </Box>
    </View>
  );

  return (
    <SheetPartial ref={sheet} index={0} accessibilityLabel="Choose a start date" actionRails={rail} onClosed={onClosed}>
      <Box gap="between-lg">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Heading.Md>When do you want to start?</Heading.Md>
        <SharedCalendar
          selectedDate={day}
          today={today}
          minDate={today}
          maxDate={toCalendarDate(addDays(toLocalDay(today), LATEST_START_DAYS))}
          onDayPress={setDay}
        />
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  rail: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 20,
    paddingTop: 12,
  },
});

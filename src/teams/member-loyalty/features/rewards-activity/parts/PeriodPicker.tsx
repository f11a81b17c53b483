import { listPeriods, type Period } from '@app/shared/activity/rules';
import {
  useZelkSheetControl,
  useZelkSheetScrimColor,
} from '@app/teams/platform/features/sheets/use-zelk-sheet-control';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

const TITLE = 'Choose a period';

interface Props {
  period: Period;
  onChange: (period: Period) => void;
  /** A day in the earliest month on offer. */
  since: Date;
}

/** A button that shows the period of a list, and the sheet that changes it. */
export function PeriodPicker({ period, onChange, since }: Props) {
  const { ref, open, close } = useZelkSheetControl();
  const scrimColor = useZelkSheetScrimColor();
  const today = toLocalDay(useToday());
  function choose(next: Period) {
    close();
    onChange(next);
  }
  return (
    <>
      <ChipMenu content={period.name} accessibilityHint={TITLE} onPress={open} />
      <SheetPartial ref={ref} scrimColor={scrimColor} accessibilityLabel={TITLE}>
        <Heading.Md>{TITLE}</Heading.Md>
        <Box role="radiogroup" aria-label={TITLE} pt="padding-md">
          <Rows>
            {listPeriods(since, today).map((option) => (
              <ItemRow
                key={option.id}
                title={option.name}
                trailing={<Radio isSelected={option.id === period.id} />}
                onPress={() => choose(option)}
              />
            ))}
          </Rows>
        </Box>
      </SheetPartial>
    </>
  );
}

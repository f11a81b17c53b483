import { TIMES_OF_DAY } from '@core/features/fitness/class-filters';
import { ALL_CATEGORIES } from '@core/features/fitness/constants';
import { getCategoryLabel } from '@core/features/fitness/texts';
import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { useToday } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { addDays } from 'date-fns/addDays';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

export interface GymClassFilters {
  day: CalendarDate;
  category?: string;
  timeOfDay?: keyof typeof TIMES_OF_DAY;
}

export const FITNESS_INLINE_DATE_RANGE_DAYS = 7;

/** Today and the days after it, on the device's calendar. */
const getFitnessDateOptions = (today: CalendarDate) =>
  Array.from({ length: FITNESS_INLINE_DATE_RANGE_DAYS }, (_, index) => {
    const date = addDays(toLocalDay(today), index);
    return { day: toCalendarDate(date), label: index === 0 ? 'Today' : formatDate(date, 'ddd D') };
  });

interface Props {
  filters: GymClassFilters;
  onChange: (filters: GymClassFilters) => void;
}

export function FitnessFilterRow({ filters, onChange, onOpenFilters }: Props & { onOpenFilters: () => void }) {
  const today = useToday();
  const count = [filters.category, filters.timeOfDay].filter(Boolean).length;
  return (
    <View style={styles.row}>
      <ButtonIcon
        icon={count > 0 ? 'sliders-horizontal-fill' : 'sliders-horizontal-regular'}
        size="small"
        color="secondary"
        accessibilityLabel={count > 0 ? `Filter classes, ${count} on` : 'Filter classes'}
        onPress={onOpenFilters}
      />
      <View style={styles.days}>
        <HorizontalScroller contentContainerStyle={styles.chips}>
          {getFitnessDateOptions(today).map(({ day, label }) => (
            <ChipSelect
              key={day}
              content={label}
              isSelected={day === filters.day}
              onPress={() => onChange({ ...filters, day })}
            />
          ))}
        </HorizontalScroller>
      </View>
    </View>
  );
}

interface ChoicesProps<Value extends string> {
  title: string;
  choices: readonly (readonly [value: Value, label: string])[];
  selected?: Value;
  onSelect: (value?: Value) => void;
}

const Choices = <Value extends string>({ title, choices, selected, onSelect }: ChoicesProps<Value>) => (
  <Box gap="between-md">
    <SectionHeading title={title} action={selected && <ButtonLink content="Clear" onPress={() => onSelect()} />} />
    <View style={styles.wrap}>
      {choices.map(([value, label]) => (
        <ChipSelect
          key={value}
          content={label}
          isSelected={value === selected}
          onPress={() => onSelect(value === selected ? undefined : value)}
        />
      ))}
    </View>
  </Box>
);

/** Nothing changes before "Show classes". */
export function FilterSheet({ sheet, filters, onChange }: Props & { sheet: SheetController }) {
  const [draft, setDraft] = useState<GymClassFilters>();
  const { category, timeOfDay } = draft ?? filters;
  const mark = (part: Partial<GymClassFilters>) => setDraft({ ...filters, ...draft, ...part });

  function apply() {
    if (draft) onChange(draft);
    sheet.close();
  }

  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel="Filter classes"
      onClosed={() => setDraft(undefined)}
      actionRails={
        <Box px="padding-4xl" pt="padding-3xl">
          <Button content="Show classes" size="large" behavior="fill" onPress={apply} />
        </Box>
      }
    >
      <Box gap="between-2xl">
        <Choices
          title="Workout"
          choices={ALL_CATEGORIES.map((each) => [each, getCategoryLabel(each)] as const)}
          selected={category}
          onSelect={(next) => mark({ category: next })}
        />
        <Choices
          title="Time of day"
          choices={Object.entries(TIMES_OF_DAY) as [keyof typeof TIMES_OF_DAY, string][]}
          selected={timeOfDay}
          onSelect={(next) => mark({ timeOfDay: next })}
        />
      </Box>
    </SheetPartial>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  days: { flex: 1 },
  chips: { gap: 8 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});

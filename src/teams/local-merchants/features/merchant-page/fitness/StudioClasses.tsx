import { getCategoryLabel } from '@core/features/fitness/texts';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { type MerchantProps, PlugIn } from '../plug-ins';
import { type ClassFilters, getInitialClassFilters, getStudioCategories, TIMES_OF_DAY } from './class-filters';

const DAYS_OFFERED = 7;

interface ChipRowProps<Value> {
  choices: [value: Value, label: string][];
  selected?: Value;
  onSelect: (value: Value) => void;
}

const ChipRow = <Value extends string>({ choices, selected, onSelect }: ChipRowProps<Value>) => (
  <HorizontalScroller contentContainerStyle={styles.chips}>
    {choices.map(([value, label]) => (
      <ChipSelect key={value} content={label} isSelected={value === selected} onPress={() => onSelect(value)} />
    ))}
  </HorizontalScroller>
);

/** The filters of a studio's classes, above the list that the classes feature plugs in. */
export default function StudioClasses({ merchant }: MerchantProps) {
  const { metadata, timeZone = EASTERN_TIMEZONE } = merchant.entityData;
  const [initial, setInitial] = useState(() => getInitialClassFilters(metadata?.brand, new Date()));
  const [changes, setChanges] = useState<Partial<ClassFilters>>({});
  const filters = { ...initial, ...changes };
  const isFiltered =
    filters.date !== initial.date || filters.category !== initial.category || Boolean(filters.timeOfDay);
  const categories = getStudioCategories(metadata?.brand);

  const days = Array.from({ length: DAYS_OFFERED }, (_, index): [string, string] => {
    if (index === 0) return [initial.date, 'Today'];
    const day = parseInTimezone(initial.date, timeZone);
    day.setDate(day.getDate() + index);
    return [new Date(day.getTime()).toISOString(), day.format('ddd D')];
  });

  const toggle = (name: 'category' | 'timeOfDay') => (value: string) =>
    setChanges({ ...changes, [name]: filters[name] === value ? undefined : value });

  function reset() {
    setInitial(getInitialClassFilters(metadata?.brand, new Date()));
    setChanges({});
  }

  return (
    <Box gap="between-md">
      <SectionHeading title="Classes" action={isFiltered && <ButtonLink content="Clear filters" onPress={reset} />} />
      <ChipRow choices={days} selected={filters.date} onSelect={(date) => setChanges({ ...changes, date })} />
      <ChipRow choices={Object.entries(TIMES_OF_DAY)} selected={filters.timeOfDay} onSelect={toggle('timeOfDay')} />
      {categories.length > 1 && (
        <ChipRow
          choices={categories.map((category) => [category, getCategoryLabel(category)])}
          selected={filters.category}
          onSelect={toggle('category')}
        />
      )}
      <PlugIn name="studioClasses" merchant={merchant} filters={filters} />
    </Box>
  );
}

const styles = StyleSheet.create({ chips: { gap: 8 } });

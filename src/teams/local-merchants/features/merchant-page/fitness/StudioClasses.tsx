import type { MerchantProps } from '@app/shared/merchant/types';
import type { MerchantVisit } from '@app/shared/tabs/params';
import { type ClassFilters, getStudioCategories, TIMES_OF_DAY } from '@core/features/fitness/class-filters';
import { isSingleCategoryBrand } from '@core/features/fitness/class-records';
import { getCategoryLabel } from '@core/features/fitness/texts';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useChosenPlace } from '@kit/layout/use-chosen-place';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { NavigationRouteContext } from '@react-navigation/native';
import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDaysForPicker } from '../../fitness-classes/parts/DatePicker';
import { useClassDay } from '../../fitness-classes/use-class-day';
import { PlugIn } from '../plug-ins';

const DAYS_OFFERED = 14;

interface ChipRowProps<Value> {
  choices: [value: Value, label: string][];
  selected?: Value;
  onSelect: (value: Value) => void;
}

function ChipRow<Value extends string>({ choices, selected, onSelect }: ChipRowProps<Value>) {
  const { chosenPlace, placeOf } = useChosenPlace(selected);
  return (
    <HorizontalScroller chosenPlace={chosenPlace} contentContainerStyle={styles.chips}>
      {choices.map(([value, label]) => (
        <View key={value} onLayout={placeOf(value)}>
          <ChipSelect content={label} isSelected={value === selected} onPress={() => onSelect(value)} />
        </View>
      ))}
    </HorizontalScroller>
  );
}

/** The filters of a studio's classes, above the list that the classes feature plugs in. */
export default function StudioClasses({ merchant }: MerchantProps) {
  const { brand } = merchant.entityData.metadata ?? {};
  const categories = getStudioCategories(brand);
  const { days } = useDaysForPicker({ daysToRender: DAYS_OFFERED });
  const { visit } = (use(NavigationRouteContext)?.params ?? {}) as { visit?: MerchantVisit };
  const asked = days.find(({ value }) => value === visit?.classDay)?.value;
  const { day, chosenDay, setDay, skipToday } = useClassDay(asked);
  const [chosen, setChosen] = useState<Omit<ClassFilters, 'day'>>({});
  const isFiltered = Boolean(chosen.category || chosen.timeOfDay);

  function clear() {
    setChosen({});
    setDay(undefined);
  }

  // A brand with a single category always has it selected.
  const category = isSingleCategoryBrand(brand) ? categories[0] : chosen.category;

  const toggle = (name: 'category' | 'timeOfDay') => (value: string) =>
    setChosen({ ...chosen, [name]: chosen[name] === value ? undefined : value });

  return (
    <Box gap="between-md">
      <SectionHeading
        title="Classes"
        action={(isFiltered || chosenDay) && <ButtonLink content="Clear filters" onPress={clear} />}
      />
      <ChipRow
        choices={days.map(({ value, dayLabel, dateLabel }) => [
          value,
          dayLabel === 'Today' ? dayLabel : `${dayLabel}, ${dateLabel}`,
        ])}
        selected={day}
        onSelect={setDay}
      />
      <ChipRow choices={Object.entries(TIMES_OF_DAY)} selected={chosen.timeOfDay} onSelect={toggle('timeOfDay')} />
      {categories.length > 1 && (
        <ChipRow
          choices={categories.map((value) => [value, getCategoryLabel(value)])}
          selected={category}
          onSelect={toggle('category')}
        />
      )}
      <PlugIn
        name="studioClasses"
        merchant={merchant}
        filters={{ ...chosen, day, category }}
        onNoClasses={isFiltered || chosenDay ? undefined : skipToday}
      />
    </Box>
  );
}

const styles = StyleSheet.create({ chips: { gap: 8 } });

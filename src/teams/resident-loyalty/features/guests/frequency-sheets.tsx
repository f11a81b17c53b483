import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { ItemRow } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { addMonths } from 'date-fns/addMonths';
import { type RefObject, useState } from 'react';
import { DayField } from '../../parts/DayField';
import { OptionRows } from '../../parts/OptionRows';
import { Choices, ServiceSheet } from '../../parts/service-page';
import {
  type CustomFrequencySettings,
  DAY_LABELS,
  DEFAULT_CUSTOM_SETTINGS,
  FREQUENCY_OPTIONS,
  type Frequency,
} from './rules';

const UNITS = [
  { value: 'day', label: 'day' },
  { value: 'week', label: 'week' },
] as const;
const ENDINGS = [
  { value: 'never', label: 'Never' },
  { value: 'on', label: 'On a date' },
  { value: 'after', label: 'After some visits' },
] as const;

export function FrequencySheet({
  sheetRef,
  frequency,
  onSelect,
}: {
  sheetRef: RefObject<SheetHandle | null>;
  frequency: Frequency;
  onSelect: (value: Frequency) => void;
}) {
  return (
    <SheetPartial
      ref={sheetRef}
      accessibilityLabel="Frequency"
      head={<SheetCloseToolBar title="Frequency" onClose={() => sheetRef.current?.close()} />}
    >
      <OptionRows label="Frequency" options={FREQUENCY_OPTIONS} selected={frequency} onSelect={onSelect} />
    </SheetPartial>
  );
}

const CountRow = ({ title, value, onChange }: { title: string; value: number; onChange: (value: number) => void }) => (
  <ItemRow
    title={title}
    trailing={
      <Stepper
        label={title}
        size="small"
        min={1}
        value={value}
        onIncrement={() => onChange(value + 1)}
        onDecrement={() => onChange(value - 1)}
      />
    }
  />
);

function DayChips({ days, onChange }: { days: number[]; onChange: (days: number[]) => void }) {
  const styles = useThemedStyles(sheet);
  return (
    <Box style={styles.days}>
      {DAY_LABELS.map((label, day) => {
        const isSelected = days.includes(day);
        return (
          <PressTarget
            key={label}
            accessibilityLabel={`${label} ${isSelected ? 'selected' : 'not selected'}`}
            style={[styles.day, isSelected && styles.selected]}
            onPress={() => onChange(isSelected ? days.filter((other) => other !== day) : [...days, day].sort())}
          >
            <Label.Sm
              color={isSelected ? 'action/foreground/content/on-primary' : undefined}
              maxFontSizeMultiplier={1.5}
            >
              {label}
            </Label.Sm>
          </PressTarget>
        );
      })}
    </Box>
  );
}

interface CustomProps {
  /** The first day of the visit. */
  firstDay: string;
  initialData?: CustomFrequencySettings;
  onConfirm: (settings: CustomFrequencySettings) => void;
  onClose: () => void;
}

export function CustomFrequencySheet({
  firstDay,
  initialData = DEFAULT_CUSTOM_SETTINGS,
  onConfirm,
  onClose,
}: CustomProps) {
  const [settings, setSettings] = useState(initialData);
  const change = (part: Partial<CustomFrequencySettings>) => setSettings({ ...settings, ...part });
  const chooseEnding = (endType: CustomFrequencySettings['endType']) => {
    if (endType !== 'on') return change({ endType });
    change({ endType, endDate: settings.endDate ?? toCalendarDate(addMonths(toLocalDay(firstDay), 1)) });
  };
  const isWeekly = settings.repeatUnit === 'week';
  return (
    <ServiceSheet
      title="Custom frequency"
      onClose={onClose}
      action={{
        content: 'Save',
        offReason: isWeekly && settings.selectedDays.length === 0 && 'Choose a day',
        onPress: () => onConfirm(settings),
      }}
    >
      <Choices
        label="Repeat by"
        options={UNITS}
        selected={[settings.repeatUnit]}
        onSelect={(repeatUnit) => change({ repeatUnit })}
      />
      <CountRow
        title={
          settings.repeatEvery === 1
            ? `Every ${settings.repeatUnit}`
            : `Every ${settings.repeatEvery} ${settings.repeatUnit}s`
        }
        value={settings.repeatEvery}
        onChange={(repeatEvery) => change({ repeatEvery })}
      />
      {isWeekly && <DayChips days={settings.selectedDays} onChange={(selectedDays) => change({ selectedDays })} />}
      <Choices label="Ends" options={ENDINGS} selected={[settings.endType]} onSelect={chooseEnding} />
      {settings.endType === 'on' && (
        <DayField label="Ends on" day={settings.endDate} onChange={(endDate) => change({ endDate })} />
      )}
      {settings.endType === 'after' && (
        <CountRow
          title="Visits"
          value={settings.endAfterTimes}
          onChange={(endAfterTimes) => change({ endAfterTimes })}
        />
      )}
    </ServiceSheet>
  );
}

const sheet = createThemedStyleSheet({
  days: { flexDirection: 'row', justifyContent: 'space-between' },
  day: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'theme:element/background/container-high',
  },
  selected: { backgroundColor: 'theme:action/background/primary' },
});

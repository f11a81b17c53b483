import {
  GUEST_OVERFLOW,
  getGuestCountChips,
  isPartySize,
  isSelect,
  toTexts,
} from '@core/features/categories/filter-rules';
import type { DynamicFilterDefinition } from '@core/features/categories/types';
import { useClock } from '@core/services/time/use-time';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Strong } from '@kit/screen/text';
import { useThemedStyles } from '@kit/styles/themed-style-sheet';
import { set } from 'date-fns/set';
import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { themedStyles } from './styles';
import { formatReservationTime } from './texts';

interface GuestCountProps {
  guestValue: number;
  min: number;
  apiMax: number;
  isDisabled?: boolean;
  onSelect: (count: number) => void;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

export function GuestCountCarousel({ guestValue, min, apiMax, isDisabled, onSelect, ...row }: GuestCountProps) {
  return (
    <HorizontalScroller {...row}>
      {getGuestCountChips(min, apiMax).map(({ value, label, isOverflow }) => (
        <ChipSelect
          key={`${value}-${label}`}
          content={label}
          accessibilityLabel={`Guest count: ${label}`}
          isSelected={isOverflow ? guestValue >= value : guestValue === value}
          isDisabled={isDisabled}
          onPress={() => onSelect(value)}
        />
      ))}
    </HorizontalScroller>
  );
}

const DINNER = { hours: 19, minutes: 0, seconds: 0, milliseconds: 0 };

interface DateTimeProps {
  label: string;
  value: Date | null;
  minimumDate: Date;
  onChange: (date: Date | null) => void;
}

export function DateTimeControl({ label, value, minimumDate, onChange }: DateTimeProps) {
  const styles = useThemedStyles(themedStyles);
  const [isPicking, setPicking] = useState(false);
  const time = useClock(() => (value ? formatReservationTime(value) : undefined));
  return (
    <View role="group" aria-label={label} style={styles.filterStacked}>
      <Strong.Xs style={styles.filterLabelHeading}>{label}</Strong.Xs>
      <View style={styles.chipRow}>
        <ChipSelect content="Any time" isSelected={!value} onPress={() => onChange(null)} />
        <ChipSelect
          content={time ?? 'Choose a time'}
          leadingIcon="calendar-blank-regular"
          isSelected={Boolean(value)}
          onPress={() => setPicking(true)}
        />
      </View>
      <DateTimePickerDialog
        isOpen={isPicking}
        title={label}
        mode="datetime"
        minuteStep={15}
        minimumDate={minimumDate}
        value={value ?? set(minimumDate, DINNER)}
        onResult={(result) => {
          setPicking(false);
          if (result.type === 'set') onChange(result.date);
        }}
      />
    </View>
  );
}

interface ControlProps {
  definition: DynamicFilterDefinition;
  value: unknown;
  isDisabled: boolean;
  onChange: (value: unknown) => void;
  onChipPress: (option: string | number) => void;
}

/** Draws nothing for a kind of control that this version doesn't know. */
export function FilterControl({ definition, value, isDisabled, onChange, onChipPress }: ControlProps) {
  const styles = useThemedStyles(themedStyles);
  const { controlType, displayName: label = definition.key, options = [] } = definition;
  const { min = 1, max } = definition.constraints ?? {};
  const heading = (
    <Strong.Xs aria-disabled={isDisabled} style={[styles.filterLabelHeading, isDisabled && styles.disabledOverlay]}>
      {label}
    </Strong.Xs>
  );

  if (isSelect(definition)) {
    return (
      <View role="group" aria-label={label} style={styles.filterStacked}>
        {heading}
        <View style={styles.chipRow}>
          {options.map(({ key, displayName }) => (
            <ChipFilter
              key={key}
              content={displayName}
              isSelected={toTexts(value).includes(String(key))}
              isDisabled={isDisabled}
              onPress={() => onChipPress(key)}
            />
          ))}
        </View>
      </View>
    );
  }

  const count = Number(value);
  if (isPartySize(definition)) {
    return (
      <View role="group" aria-label={label} style={styles.guestSection}>
        {heading}
        <GuestCountCarousel
          guestValue={count}
          min={min}
          apiMax={max ?? GUEST_OVERFLOW}
          isDisabled={isDisabled}
          // A second press makes it a party of any size again.
          onSelect={(size) => onChange(size === count ? undefined : size)}
          contentContainerStyle={styles.guestCarouselContent}
        />
      </View>
    );
  }

  if (controlType !== 'toggle' && controlType !== 'counter') return null;
  const flip = () => onChange(value !== true);
  return (
    <View style={styles.rowBetween}>
      <PressTarget
        accessible={false}
        tabIndex={-1}
        onPress={controlType === 'toggle' && !isDisabled ? flip : undefined}
        style={styles.rowLabelWrap}
      >
        {heading}
      </PressTarget>
      {controlType === 'toggle' ? (
        <Toggle accessibilityLabel={label} isSelected={value === true} isDisabled={isDisabled} onPress={flip} />
      ) : (
        <Stepper
          label={label}
          size="small"
          value={count}
          min={min}
          max={max}
          disabled={isDisabled}
          onIncrement={() => onChange(count + 1)}
          onDecrement={() => onChange(count - 1)}
        />
      )}
    </View>
  );
}

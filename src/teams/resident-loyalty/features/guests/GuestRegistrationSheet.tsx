import { useFlag } from '@core/features/flags/flag-client';
import { useCreateGuestAuthorizationMutation } from '@core/features/resident-services/requests';
import { formatDate } from '@core/services/time/date-pattern';
import { DateTimePicker } from '@kit/calendar/DateTimePicker';
import { Button } from '@kit/controls/buttons/Button';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ItemRow, LinkRow, Rows } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/use-core-toast';
import { useState } from 'react';
import { DayField } from '../../parts/DayField';
import { Choices, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import {
  buildGuestRequest,
  type CustomFrequencySettings,
  EMPTY_GUEST_FORM,
  END_BEFORE_START,
  FREQUENCY_OPTIONS,
  type GuestForm,
  isMultiDay,
  proposeEndTime,
  withEndDate,
  withStartDate,
} from './rules';

const DAYS = ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'].map((label, value) => ({ label, value }));
const UNITS = [
  { value: 'day', label: 'day' },
  { value: 'week', label: 'week' },
] as const;
const ENDINGS = [
  { value: 'never', label: 'Never' },
  { value: 'on', label: 'On a date' },
  { value: 'after', label: 'After a number of visits' },
] as const;

// A fixed day without a clock change, so that every time of day exists.
const atTime = (time: string) => new Date(`2000-01-01T${time}:00`);
export const formatTime = (time: string) => formatDate(atTime(time), 'h:mm A');

function CountRow({ title, value, onChange }: { title: string; value: number; onChange: (value: number) => void }) {
  return (
    <ItemRow
      title={title}
      trailing={
        <Stepper
          size="small"
          min={1}
          value={value}
          onIncrement={() => onChange(value + 1)}
          onDecrement={() => onChange(value - 1)}
        />
      }
    />
  );
}

function CustomFrequency({
  settings,
  onChange,
}: {
  settings: CustomFrequencySettings;
  onChange: (settings: CustomFrequencySettings) => void;
}) {
  const change = (part: Partial<CustomFrequencySettings>) => onChange({ ...settings, ...part });
  const days = settings.selectedDays;
  return (
    <>
      <CountRow title="Repeat every" value={settings.repeatEvery} onChange={(repeatEvery) => change({ repeatEvery })} />
      <Choices
        label="Counted by"
        options={UNITS}
        selected={[settings.repeatUnit]}
        onSelect={(repeatUnit) => change({ repeatUnit })}
      />
      {settings.repeatUnit === 'week' && (
        <Choices
          label="On these days"
          options={DAYS}
          selected={days}
          onSelect={(day) =>
            change({ selectedDays: days.includes(day) ? days.filter((other) => other !== day) : [...days, day].sort() })
          }
        />
      )}
      <Choices
        label="Ends"
        options={ENDINGS}
        selected={[settings.endType]}
        onSelect={(endType) => change({ endType })}
      />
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
    </>
  );
}

function AccessHours({ form, change }: { form: GuestForm; change: (part: Partial<GuestForm>) => void }) {
  const [picker, setPicker] = useState<{ edge: 'start' | 'end'; time: string }>();
  function confirm() {
    if (!picker) return;
    if (picker.edge === 'start') {
      const time = proposeEndTime(form, picker.time);
      if (!time) return showFailure(END_BEFORE_START);
      change({ startTime: picker.time });
      return setPicker({ edge: 'end', time });
    }
    if (!isMultiDay(form) && picker.time <= form.startTime) return showFailure(END_BEFORE_START);
    change({ endTime: picker.time });
    setPicker(undefined);
  }
  return (
    <Box gap="between-sm">
      <LinkRow
        icon="clock-regular"
        title="Start time"
        note={formatTime(form.startTime)}
        onPress={() => setPicker({ edge: 'start', time: form.startTime })}
      />
      <LinkRow
        icon="clock-regular"
        title="End time"
        note={formatTime(form.endTime)}
        onPress={() => setPicker({ edge: 'end', time: form.endTime })}
      />
      {picker && (
        <DateTimePicker
          key={picker.edge}
          mode="time"
          value={atTime(picker.time)}
          onChange={(date) => setPicker({ ...picker, time: formatDate(date, 'HH:mm') })}
        />
      )}
      {picker && <Button behavior="fill" content={`Set ${picker.edge} time`} color="secondary" onPress={confirm} />}
    </Box>
  );
}

export function GuestRegistrationSheet({ onClose }: { onClose: () => void }) {
  const home = useResidency();
  const hasTimeWindows = useFlag('guestTimeWindows');
  const [create, { isLoading }] = useCreateGuestAuthorizationMutation();
  const [form, setForm] = useState(EMPTY_GUEST_FORM);
  const change = (part: Partial<GuestForm>) => setForm((values) => ({ ...values, ...part }));
  const repeats = hasTimeWindows && isMultiDay(form);

  async function submit() {
    if (isLoading) return;
    const data = buildGuestRequest(form, hasTimeWindows);
    if (typeof data === 'string') return showFailure(data);
    const { error } = await create({ ...home, data });
    if (error) return showFailure('Failed to create guest authorization. Please try again.');
    showToast({ title: 'Guest registered', type: 'positive', animationType: 'TOP' });
    onClose();
  }

  return (
    <ServiceSheet title="Register a guest" onClose={onClose}>
      <TextEntry label="Guest name" value={form.name} onChangeText={(name) => change({ name })} />
      <TextEntry
        label="Guest email"
        keyboardType="email-address"
        autoCapitalize="none"
        value={form.email}
        onChangeText={(email) => change({ email })}
      />
      <Rows>
        <DayField label="First day" day={form.startDate} onChange={(day) => change(withStartDate(form, day))} />
        <DayField label="Last day" day={form.endDate} onChange={(day) => change(withEndDate(form, day))} />
        <SwitchRow title="Key access" isOn={form.hasKeyAccess} onChange={(hasKeyAccess) => change({ hasKeyAccess })} />
        {hasTimeWindows && (
          <SwitchRow title="All day" isOn={form.isAllDay} onChange={(isAllDay) => change({ isAllDay })} />
        )}
      </Rows>
      {hasTimeWindows && !form.isAllDay && <AccessHours form={form} change={change} />}
      {repeats && (
        <Choices
          label="Frequency"
          options={FREQUENCY_OPTIONS}
          selected={[form.frequency]}
          onSelect={(frequency) => change({ frequency })}
        />
      )}
      {repeats && form.frequency === 'custom' && (
        <CustomFrequency settings={form.custom} onChange={(custom) => change({ custom })} />
      )}
      <TextEntry
        label="Notes for the staff (optional)"
        maxLength={1000}
        value={form.notes}
        onChangeText={(notes) => change({ notes })}
      />
      <Button behavior="fill" content="Register guest" isLoading={isLoading} onPress={submit} />
    </ServiceSheet>
  );
}

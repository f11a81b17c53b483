import { formatClockTime, formatDate } from '@core/services/time/date-pattern';
import { DateTimePicker, DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { Button } from '@kit/controls/buttons/Button';
import { LinkRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { systemPicker } from '@platform/date-time-picker';
import type { DateTimeResult } from '@platform/date-time-picker/types';
import { useEffect, useRef, useState } from 'react';
import { showFailure } from '../../parts/service-page';
import { atTime, END_BEFORE_START, type GuestForm, isMultiDay, proposeEndTime } from './rules';

/** Gives the first dialog time to leave before the second opens. */
const REOPEN_MS = 400;

type Edge = 'start' | 'end';

/** A time that was picked and not set yet. */
export interface PickedTime {
  edge: Edge;
  time: string;
}

interface Props {
  form: GuestForm;
  change: (part: Partial<GuestForm>) => void;
}

interface InlineProps extends Props {
  /** Held by the form, which can't be sent before the time is set. */
  picker?: PickedTime;
  setPicker: (picker?: PickedTime) => void;
}

const isValidEnd = (form: GuestForm, time: string) => isMultiDay(form) || time > form.startTime;

const TimeRows = ({ form, onOpen }: { form: GuestForm; onOpen: (edge: Edge) => void }) => (
  <>
    <LinkRow
      icon="clock-regular"
      title="Start time"
      note={formatClockTime(form.startTime)}
      onPress={() => onOpen('start')}
    />
    <LinkRow icon="clock-regular" title="End time" note={formatClockTime(form.endTime)} onPress={() => onOpen('end')} />
  </>
);

/** For a picker that reports each choice at once. */
function DialogHours({ form, change }: Props) {
  const [open, setOpen] = useState<Edge>();
  const reopening = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(reopening.current), []);

  function setStart(startTime: string) {
    const endTime = proposeEndTime(form, startTime);
    if (!endTime) return showFailure(END_BEFORE_START);
    change({ startTime, endTime });
    clearTimeout(reopening.current);
    reopening.current = setTimeout(() => setOpen('end'), REOPEN_MS);
  }

  function handleResult(edge: Edge, result: DateTimeResult) {
    setOpen((current) => (current === edge ? undefined : current));
    if (result.type !== 'set') return;
    const time = formatDate(result.date, 'HH:mm');
    if (edge === 'start') return setStart(time);
    if (!isValidEnd(form, time)) return showFailure(END_BEFORE_START);
    change({ endTime: time });
  }

  return (
    <Box>
      <TimeRows form={form} onOpen={setOpen} />
      {(['start', 'end'] as const).map((edge) => (
        <DateTimePickerDialog
          key={edge}
          mode="time"
          title={edge === 'start' ? 'Start time' : 'End time'}
          isOpen={open === edge}
          value={atTime(form[`${edge}Time`])}
          onResult={(result) => handleResult(edge, result)}
        />
      ))}
    </Box>
  );
}

/** For a picker that holds a working value until it is confirmed. */
function InlineHours({ form, change, picker, setPicker }: InlineProps) {
  function confirm({ edge, time }: PickedTime) {
    if (edge === 'start') {
      const endTime = proposeEndTime(form, time);
      if (!endTime) return showFailure(END_BEFORE_START);
      change({ startTime: time });
      return setPicker({ edge: 'end', time: endTime });
    }
    if (!isValidEnd(form, time)) return showFailure(END_BEFORE_START);
    change({ endTime: time });
    setPicker(undefined);
  }
  return (
    <Box>
      <TimeRows form={form} onOpen={(edge) => setPicker({ edge, time: form[`${edge}Time`] })} />
      {picker && (
        <Box gap="between-sm" pb="padding-xl">
          <DateTimePicker
            key={picker.edge}
            mode="time"
            value={atTime(picker.time)}
            onChange={(date) => setPicker({ ...picker, time: formatDate(date, 'HH:mm') })}
          />
          <Button
            behavior="fill"
            content={`Set ${picker.edge} time`}
            color="secondary"
            onPress={() => confirm(picker)}
          />
        </Box>
      )}
    </Box>
  );
}

export const AccessHours = (props: InlineProps) =>
  systemPicker.Inline ? <InlineHours {...props} /> : <DialogHours {...props} />;

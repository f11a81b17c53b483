import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useWrongField } from '@app/shared/forms/use-wrong-field';
import { useFlag } from '@core/features/flags/flag-client';
import { useCreateGuestAuthorizationMutation } from '@core/features/resident-services/requests';
import type { GuestAuthorizationRequest } from '@core/features/resident-services/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useToday } from '@core/services/time/use-time';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { TextEntryEmail } from '@kit/controls/text-entries/TextEntryEmail';
import { easeInEaseOut } from '@kit/motion/layout-animations';
import { LinkRow, Rows } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { EmptyState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { type Dispatch, type ReactNode, type SetStateAction, useEffect, useEffectEvent, useRef, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { DayField } from '../../parts/DayField';
import { ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { useServiceSubmission } from '../../parts/use-service-submission';
import { AccessHours, type PickedTime } from './AccessHours';
import { CustomFrequencySheet, FrequencySheet } from './frequency-sheets';
import {
  buildGuestRequest,
  buildRecurrence,
  describeRecurrence,
  EMPTY_GUEST_FORM,
  type Frequency,
  type GuestForm,
  INVALID_EMAIL,
  isMultiDay,
  withEndDate,
  withoutPastDays,
  withStartDate,
} from './rules';

const SUCCESS_MS = 1000;

interface ToggleSectionProps {
  label: string;
  isSelected: boolean;
  onToggle: () => void;
  children?: ReactNode;
}

function ToggleSection({ label, isSelected, onToggle, children }: ToggleSectionProps) {
  return (
    <Box bg="element/background/container" radius="radius-lg" px="padding-3xl">
      <SwitchRow title={label} isOn={isSelected} onChange={onToggle} />
      {children}
    </Box>
  );
}

interface Props {
  /** Held above the sheet, so that closing it loses nothing. */
  form: GuestForm;
  onChangeForm: Dispatch<SetStateAction<GuestForm>>;
  onClose: () => void;
}

export function GuestRegistrationSheet({ form: kept, onChangeForm, onClose }: Props) {
  const home = useResidency();
  const today = useToday();
  const form = withoutPastDays(kept, today);
  const hasTimeWindows = useFlag('guestTimeWindows');
  const [create] = useCreateGuestAuthorizationMutation();
  const {
    submit: register,
    isSubmitting: isLoading,
    outcome,
  } = useServiceSubmission('Guest registration', (data: GuestAuthorizationRequest, headers) =>
    create({ ...home, data, headers }).unwrap(),
  );
  const isSuccess = outcome?.kind === 'accepted';
  const { error, setError } = useCheckoutError(undefined, { details: kept });
  const [isCustomizing, setIsCustomizing] = useState(false);
  const [picker, setPicker] = useState<PickedTime>();
  const isTimeOpen = !form.isAllDay && picker && picker.time !== form[`${picker.edge}Time`];
  const frequencySheet = useRef<SheetHandle>(null);
  const { refOf, leadToWrong } = useWrongField<'name' | 'email'>();
  const change = (part: Partial<GuestForm>) =>
    onChangeForm((values) => ({ ...withoutPastDays(values, today), ...part }));

  const complete = useEffectEvent(onClose);
  useEffect(() => {
    if (!isSuccess) return;
    const timer = setTimeout(() => complete(), SUCCESS_MS);
    return () => clearTimeout(timer);
  }, [isSuccess]);

  function chooseFrequency(frequency: Frequency) {
    frequencySheet.current?.close();
    if (frequency === 'custom') setIsCustomizing(true);
    else change({ frequency });
  }

  function chooseEndDate(day: string) {
    LayoutAnimation.configureNext(easeInEaseOut);
    change(withEndDate(form, day));
  }

  function refuse(message: string) {
    setError(message);
    showFailure(message);
  }

  async function submit() {
    if (isLoading) return;
    setError(undefined);
    const data = buildGuestRequest(form, hasTimeWindows);
    if (typeof data === 'string') {
      leadToWrong({
        name: form.name.trim() ? undefined : data,
        email: form.email.trim() && data !== INVALID_EMAIL ? undefined : data,
      });
      return refuse(data);
    }
    const result = await register(data);
    if (result.kind === 'accepted') onChangeForm(EMPTY_GUEST_FORM);
    if (result.kind !== 'refused') return;
    // The request holds the guest's personal details, so it stays out of the log.
    console.warn('Failed to create guest authorization:', result.error);
    refuse(getErrorMessage(result.error, 'Failed to create guest authorization. Please try again.'));
  }

  if (isSuccess) {
    return (
      <ServiceSheet title="Register a guest" onClose={onClose}>
        <EmptyState
          role="status"
          icon="check-circle-regular"
          title="Guest registered"
          text="The front desk will be expecting them."
        />
      </ServiceSheet>
    );
  }
  return (
    <ServiceSheet
      title="Register a guest"
      onClose={onClose}
      action={{
        content: 'Register guest',
        isLoading,
        offReason: isTimeOpen && `Set the ${picker.edge} time`,
        onPress: submit,
      }}
      error={error}
    >
      <TextEntry
        ref={refOf('name')}
        label="Guest name"
        autoCapitalize="words"
        editable={!isLoading}
        value={form.name}
        onChangeText={(name) => change({ name })}
      />
      <TextEntryEmail
        ref={refOf('email')}
        label="Guest email"
        editable={!isLoading}
        value={form.email}
        onChangeText={(email) => change({ email })}
      />
      <Rows>
        <DayField label="First day" day={form.startDate} onChange={(day) => change(withStartDate(form, day))} />
        <DayField label="Last day" day={form.endDate} near={form.startDate} onChange={chooseEndDate} />
        {hasTimeWindows && isMultiDay(form) && (
          <LinkRow
            icon="arrows-clockwise-regular"
            title="Frequency"
            note={describeRecurrence(buildRecurrence(form.frequency, form.custom))}
            onPress={() => frequencySheet.current?.present()}
          />
        )}
      </Rows>
      {hasTimeWindows && (
        <ToggleSection label="All day" isSelected={form.isAllDay} onToggle={() => change({ isAllDay: !form.isAllDay })}>
          {!form.isAllDay && <AccessHours form={form} change={change} picker={picker} setPicker={setPicker} />}
        </ToggleSection>
      )}
      <ToggleSection
        label="Key access"
        isSelected={form.hasKeyAccess}
        onToggle={() => change({ hasKeyAccess: !form.hasKeyAccess })}
      />
      <TextEntry
        label="Notes for the staff (optional)"
        multiline
        maxLength={1000}
        editable={!isLoading}
        value={form.notes}
        onChangeText={(notes) => change({ notes })}
      />
      <FrequencySheet sheetRef={frequencySheet} frequency={form.frequency} onSelect={chooseFrequency} />
      {isCustomizing && (
        <CustomFrequencySheet
          firstDay={form.startDate}
          initialData={form.custom}
          onClose={() => setIsCustomizing(false)}
          onConfirm={(custom) => {
            change({ custom, frequency: 'custom' });
            setIsCustomizing(false);
          }}
        />
      )}
    </ServiceSheet>
  );
}

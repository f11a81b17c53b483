import { CheckRow, DateField, RentAmountInput } from '@app/shared/forms/fields';
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useWrongField } from '@app/shared/forms/use-wrong-field';
import { useTask } from '@app/shared/tasks/use-task';
import { getRentReportingRecords, updateRentReportingRecord } from '@core/features/rent-reporting/requests';
import type { RentReportingForm, RentReportingRecord } from '@core/features/rent-reporting/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackSuccess } from '@core/services/analytics/product-analytics';
import { zelkErrorMessage } from '@core/services/errors/readers';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { mergeEdits } from '@core/services/submission/content';
import { parseDateEntry } from '@core/services/time/date-entry';
import { useClock } from '@core/services/time/use-time';
import { DaySelector } from '@kit/calendar/DaySelector';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { RentReportingTrackingEvents, trackFailure } from '../events';
import {
  CONFIRMATION_THRESHOLD,
  formatDateEntry,
  formatRentEntry,
  getToday,
  isLeaseReportable,
  parseRent,
  validateLeaseEndDate,
  validateMonthlyRent,
} from '../rules';

interface SheetState {
  closeSheet: () => void;
  isConfirming: boolean;
  setIsConfirming: (isConfirming: boolean) => void;
}

type Props = SheetState &
  (
    | { isEditMode: true; currentData: RentReportingRecord }
    | { isEditMode?: false; currentData: RentReportingForm; setCurrentData: (form: RentReportingForm) => void }
  );

const CONFIRM_AMOUNT = 'Is this amount right?';
const NOT_A_DATE = 'Enter a date as MM/DD/YYYY';

function RentReportingLeaseForm(props: Props) {
  const { currentData, closeSheet, isConfirming, setIsConfirming } = props;
  const dispatch = useAppDispatch();
  // It may be read again while the member types, and the save tells their changes from what they began with.
  const [shown] = useState(currentData);
  const [startText, setStartText] = useState(formatDateEntry(currentData.leaseStartDate));
  const [endText, setEndText] = useState(formatDateEntry(currentData.leaseEndDate));
  const [hasNoEndDate, setHasNoEndDate] = useState(!currentData.leaseEndDate);
  const [rentText, setRentText] = useState(formatRentEntry(currentData.monthlyRent));
  const [concessionFlag, setConcessionFlag] = useState(currentData.concessionFlag === true);
  const [selectedDay, setSelectedDay] = useState(String(currentData.dueDate || ''));
  // A press on the enroll button opens a lease that can't be reported as it is, and the form says why.
  const [hasSubmitted, setHasSubmitted] = useState(() => !isLeaseReportable(currentData));
  const { isRunning: isSaving, run } = useTask('We couldn’t save your changes. Please try again.');
  const { error: refusal, setError } = useCheckoutError(undefined, {
    details: [startText, endText, hasNoEndDate, rentText, concessionFlag, selectedDay],
  });

  const leaseStartDate = parseDateEntry(startText);
  const leaseEndDate = hasNoEndDate ? undefined : parseDateEntry(endText);
  const monthlyRent = parseRent(rentText);
  const today = useClock(getToday);
  const endError =
    hasNoEndDate || leaseEndDate ? validateLeaseEndDate(leaseEndDate, leaseStartDate, today) : NOT_A_DATE;
  const rentError = validateMonthlyRent(monthlyRent);
  const startError = leaseStartDate ? undefined : NOT_A_DATE;
  const { refOf, leadToWrong } = useWrongField<'start' | 'end' | 'rent'>();

  async function save(id: string, form: RentReportingForm) {
    setError(undefined);
    const loaded = await dispatch(getRentReportingRecords());
    const records = getRentReportingRecords.fulfilled.match(loaded) ? loaded.payload.records : [];
    const stored = records.find((record) => record.id === id) ?? currentData;
    const result = await dispatch(updateRentReportingRecord({ ...mergeEdits(stored, shown, form), id }));
    // After a refusal too: the enrollment may have been removed on another device.
    void dispatch(getRentReportingRecords());
    if (updateRentReportingRecord.fulfilled.match(result)) {
      showToast({ title: 'Lease details saved', type: 'positive' });
      void trackSuccess(RentReportingTrackingEvents.SUCCESS_EDITING);
    } else {
      const error = zelkErrorMessage(result.payload, 'We couldn’t save your changes. Please try again.');
      setError(error);
      showToast({ title: error, type: 'negative', duration: 6000 });
      trackFailure(RentReportingTrackingEvents.ERROR_EDITING, { error });
    }
    return updateRentReportingRecord.fulfilled.match(result);
  }

  async function submit() {
    setHasSubmitted(true);
    if (leadToWrong({ start: startError, end: endError, rent: rentError }) || !leaseStartDate || !selectedDay) return;
    if (monthlyRent > CONFIRMATION_THRESHOLD && !isConfirming) return setIsConfirming(true);
    const dueDate = Number.parseInt(selectedDay, 10);
    const edits = { leaseStartDate, leaseEndDate, concessionFlag, monthlyRent, dueDate };
    if (!props.isEditMode) props.setCurrentData({ ...currentData, ...edits });
    const isSaved = !props.isEditMode || (await save(props.currentData.id, { ...shown, ...edits }));
    if (isSaved) closeSheet();
  }

  const submitButton = (content: string) => (
    <>
      <ErrorText isTriedAgain={isSaving}>{refusal}</ErrorText>
      <Button content={content} size="large" behavior="fill" isLoading={isSaving} onPress={() => void run(submit)} />
    </>
  );

  if (isConfirming) {
    return (
      <Box gap="between-lg">
        <Heading.Md>{CONFIRM_AMOUNT}</Heading.Md>
        <Body.Md>{`You entered ${toCurrencyString(monthlyRent)} as your monthly rent.`}</Body.Md>
        <Secondary.Xs>We report this amount to the credit bureaus, so it needs to match your lease.</Secondary.Xs>
        {submitButton('Yes, that’s right')}
        <Button
          content="Change amount"
          size="large"
          behavior="fill"
          color="secondary"
          onPress={() => setIsConfirming(false)}
        />
      </Box>
    );
  }
  return (
    <Box gap="between-md">
      <Heading.Md>Lease details</Heading.Md>
      <DateField
        ref={refOf('start')}
        label="Lease start date"
        value={startText}
        onChange={setStartText}
        error={hasSubmitted ? startError : undefined}
      />
      <View>
        {!hasNoEndDate && (
          <DateField
            ref={refOf('end')}
            label="Lease end date"
            value={endText}
            onChange={setEndText}
            error={hasSubmitted || leaseEndDate ? endError : undefined}
          />
        )}
        <CheckRow label="My lease has no end date" isChecked={hasNoEndDate} onChange={setHasNoEndDate} />
      </View>
      <View>
        <RentAmountInput
          ref={refOf('rent')}
          label="Monthly rent"
          value={rentText}
          onChange={setRentText}
          error={hasSubmitted ? rentError : undefined}
        />
        <CheckRow
          label="My lease includes free or discounted rent"
          isChecked={concessionFlag}
          onChange={setConcessionFlag}
        />
      </View>
      <Box gap="between-xs">
        <Strong.Xxs>Rent due date</Strong.Xxs>
        <DaySelector
          variant="rentReporting"
          label="Rent due date"
          selectedDay={selectedDay}
          onChangeDay={setSelectedDay}
        />
        {hasSubmitted && !selectedDay && <ErrorText>Choose the day your rent is due</ErrorText>}
      </Box>
      {submitButton('Save')}
    </Box>
  );
}

type WithoutSheet<T> = T extends unknown ? Omit<T, keyof SheetState> : never;

export function LeaseFormSheet({ sheet, ...form }: { sheet: SheetController } & WithoutSheet<Props>) {
  const { ref, close } = sheet;
  const [isConfirming, setIsConfirming] = useState(false);
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={isConfirming ? CONFIRM_AMOUNT : 'Lease details'}
      goBack={isConfirming && (() => setIsConfirming(false))}
      onClosed={() => setIsConfirming(false)}
    >
      <RentReportingLeaseForm
        {...form}
        closeSheet={close}
        isConfirming={isConfirming}
        setIsConfirming={setIsConfirming}
      />
    </SheetPartial>
  );
}

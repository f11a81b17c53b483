import { getTimeSlots } from '@core/features/spa/rules';
import { useSpaAvailableDates, useSpaTimeSlots } from '@core/features/spa/use-spa';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { todayAtClub } from '../../gym/flow/sign-up-data';
import { useSpaFlow } from '../flow';
import { StepPage } from '../parts/StepPage';
import { PractitionerSelector, ServiceDatePicker, ServiceTimeSelector } from '../parts/time-selectors';

export function SelectSpaDayStep() {
  const { stepData, goToNextStep, goToPreviousStep, ...flow } = useSpaFlow();
  const { selectedLocation, selectedService, selectedTime, selectedPractitioner } = stepData;
  const today = useClock(() => todayAtClub(selectedLocation));
  // The page may have been open since yesterday.
  const selectedDate = stepData.selectedDate && stepData.selectedDate >= today ? stepData.selectedDate : undefined;
  const thisMonth = today.slice(0, 7);
  const [wantedMonth, setMonth] = useState((selectedDate ?? today).slice(0, 7));
  // The calendar moves on by itself once a month has ended.
  const hasEnded = wantedMonth < thisMonth;
  const month = hasEnded ? thisMonth : wantedMonth;
  const booking = { locationId: selectedLocation?.zelkLocationId, serviceId: selectedService?.option.id };
  const dates = useSpaAvailableDates({ ...booking, year: month.slice(0, 4), month: month.slice(5) });
  const slots = useSpaTimeSlots({ ...booking, date: selectedDate });
  const practitioners = slots.practitioners.filter(({ timeSlots }) => timeSlots.length > 0);
  const times = getTimeSlots(practitioners, selectedPractitioner?.id);
  // What was chosen may have been taken since.
  const isFullyBooked = selectedPractitioner && times.length === 0;
  const time = selectedTime && times.includes(selectedTime) ? selectedTime : undefined;

  function timeBlock() {
    if (!selectedDate) return null;
    if (slots.isError)
      return <ErrorState title="We couldn’t load the times" onRetry={slots.fetchTimeSlots} error={slots.error} />;
    if (slots.isLoading) {
      return (
        <LoadingState label="Loading times">
          <Skeleton width="100%" height={48} borderRadius={12} />
          <Skeleton width="80%" height={36} borderRadius={18} />
        </LoadingState>
      );
    }
    if (practitioners.length === 0)
      return <Secondary.Md role="status">No times left on this day. Try another.</Secondary.Md>;
    return (
      <>
        <PractitionerSelector
          practitioners={isFullyBooked ? [...practitioners, { ...selectedPractitioner, timeSlots: [] }] : practitioners}
          selectedId={selectedPractitioner?.id}
          onSelect={(practitioner) =>
            flow.setSelectedPractitioner(practitioner && { id: practitioner.id, name: practitioner.name })
          }
        />
        {isFullyBooked ? (
          <Secondary.Md role="status">
            {selectedPractitioner.name} has no times left on this day. Try someone else.
          </Secondary.Md>
        ) : (
          <ServiceTimeSelector times={times} selected={time} onSelect={flow.setSelectedTime} />
        )}
      </>
    );
  }

  return (
    <StepPage
      heading="Pick a time"
      footer={
        <Button
          content="Review"
          size="large"
          behavior="fill"
          offReason={!time && (selectedDate ? 'Choose a time' : 'Choose a day')}
          onPress={goToNextStep}
        />
      }
    >
      {selectedService && (
        <RowGroup>
          <ItemRow
            icon="lotus-regular"
            title={selectedService.service.name}
            note={[`${selectedService.option.minutes} min`, selectedLocation?.name].filter(Boolean).join(' · ')}
            trailing={
              <ButtonLink
                content="Change"
                accessibilityLabel="Change treatment"
                onPress={() => void goToPreviousStep()}
              />
            }
          />
        </RowGroup>
      )}
      <ServiceDatePicker
        today={today}
        selected={selectedDate}
        availableDates={dates.availableDates}
        onSelect={flow.setSelectedDate}
        onMonthChange={setMonth}
      />
      {dates.isError && (
        <ErrorState
          title="We couldn’t load the open days"
          onRetry={() => dates.fetchDates(month.slice(0, 4), month.slice(5))}
          error={dates.error}
        />
      )}
      {dates.availableDates?.length === 0 && (
        <Secondary.Md role="status">No open days this month. Try another one.</Secondary.Md>
      )}
      {/* That there are none is said by itself. */}
      <SearchCount
        search={`${selectedDate} ${selectedPractitioner?.id}`}
        count={slots.isLoading ? undefined : times.length || undefined}
      />
      {selectedDate && (
        <Box gap="between-lg">
          <SectionHeading title={formatCalendarDate(selectedDate, 'dddd, MMMM D')} />
          {timeBlock()}
        </Box>
      )}
    </StepPage>
  );
}

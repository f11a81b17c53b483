import { DateField, RentAmountInput } from '@app/shared/forms/fields';
import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { parseDateEntry } from '@core/services/time/date-entry';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { useState } from 'react';
import { PaymentVerificationTrackingEvents } from '../events';
import { getToday, parseRent, validateMonthlyRent, validateMoveOutDate } from '../rules';
import { useFlow } from './use-flow';

export function LongTermConcession({ record }: { record: RentReportingRecord }) {
  const flow = useFlow();
  const [text, setText] = useState('');
  const [hasSubmitted, setHasSubmitted] = useState(false);
  const monthlyRent = parseRent(text);
  const isLower = !record.monthlyRent || monthlyRent < record.monthlyRent;
  const notLower = isLower ? undefined : 'Enter an amount lower than your current rent';
  const problem = validateMonthlyRent(monthlyRent) ?? notLower;

  async function submit() {
    setHasSubmitted(true);
    if (problem) return;
    void trackButtonClick(PaymentVerificationTrackingEvents.LONG_TERM_CONCESSION_SUBMITTED);
    await flow.amend({ action: 'LONG_TERM_CONCESSION', monthlyRent }, () => 'asyncRequestSuccess');
  }

  return (
    <Page
      heading="What’s your new rent?"
      description={record.monthlyRent ? `We have ${toCurrencyString(record.monthlyRent)} a month on file.` : undefined}
      onLeave={flow.back}
      footer={<Button content="Update rent" size="large" behavior="fill" {...flow.submitting} onPress={submit} />}
    >
      <RentAmountInput
        label="New monthly rent"
        value={text}
        onChange={setText}
        error={hasSubmitted ? problem : undefined}
      />
    </Page>
  );
}

export function EarlyLeaseCompletion({ record }: { record: RentReportingRecord }) {
  const flow = useFlow();
  const [text, setText] = useState('');
  const endDate = parseDateEntry(text);
  const notADate = text.length === 'MM/DD/YYYY'.length ? 'Enter a valid date' : undefined;
  const today = useClock(getToday);
  const error = endDate ? validateMoveOutDate(endDate, record, today) : notADate;

  function submit() {
    void trackButtonClick(PaymentVerificationTrackingEvents.MOVED_OUT_EARLY_SUBMITTED);
    return flow.amend({ action: 'EARLY_LEASE_COMPLETION', endDate }, (isPending) =>
      isPending
        ? 'asyncRequestError'
        : ['updateLeaseEndDateConfirmation', 'asyncRequestSuccess'].find((id) => flow.steps[id]),
    );
  }

  return (
    <Page
      heading="When did you move out?"
      description="This will become your lease’s end date."
      onLeave={flow.back}
      footer={
        <Button
          content="Update end date"
          size="large"
          behavior="fill"
          isLoading={flow.submitting.isLoading}
          offReason={
            flow.submitting.offReason || (!endDate && 'Enter your move-out date') || (error && 'Enter another date')
          }
          onPress={submit}
        />
      }
    >
      <DateField label="Move-out date" value={text} onChange={setText} error={error} />
    </Page>
  );
}

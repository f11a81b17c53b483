import { usePaymentButtons } from '@app/teams/payments/features/rent-home/use-payment-buttons';
import { useStartPayment } from '@app/teams/payments/features/rent-home/use-start-payment';
import type { ChecklistItem, ItemKey } from '@core/features/move-in-checklist/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import { ServicePage, ServiceSheet, showFailure } from '../../parts/service-page';
import { useCancelAmenityBookingMutation } from '../amenities/requests';
import { FormTask } from './FormTask';
import { ChecklistProgressBar, useChecklist } from './MoveInChecklistCard';
import { isItemCompletedForStats, sortChecklistItems } from './rules';

function noteOf(item: ChecklistItem) {
  if (!item.completionTime) return item.required ? 'Required' : 'Optional';
  if (isItemCompletedForStats(item)) return 'Done';
  return item.approvalStatus?.toUpperCase() === 'REJECTED' ? 'Rejected' : 'Pending approval';
}

function Checklist() {
  const query = useChecklist();
  const { navigateTo } = useZelkNavigation();
  const paymentState = usePaymentButtons();
  const startPayment = useStartPayment();
  const [cancelBooking] = useCancelAmenityBookingMutation();
  const cancellation = useSubmission({
    name: 'amenity-cancellation',
    hasNoKey: true,
    send: (bookingId: string) => cancelBooking({ bookingId, reason: 'Rescheduled from move-in checklist' }).unwrap(),
    readAnswer: ({ status }) => (status === 'CANCELLED' ? 'accepted' : 'unknown'),
  });
  const [task, setTask] = useState<ItemKey>();
  const shown = query.currentData?.items.find(({ id }) => id === task?.itemId);
  const close = () => setTask(undefined);

  async function book({ bookingId, amenityId = '' }: ChecklistItem) {
    const outcome = bookingId ? await cancellation.submit(bookingId) : undefined;
    if (outcome?.kind === 'refused')
      showFailure(getErrorMessage(outcome.error, 'Unable to cancel your current booking. Please try again.'));
    if (outcome && outcome.kind !== 'accepted') return;
    close();
    navigateTo('AmenityDetail', { amenityId, task });
  }

  return (
    <Page title="Move-in checklist" onRefresh={query.refetch}>
      <QueryView query={query} errorTitle="We couldn’t load your checklist">
        {({ id, leaseId, items, dueDate }) => (
          <>
            <ChecklistProgressBar items={items} dueDate={dueDate} />
            <RowGroup>
              {sortChecklistItems(items).map((item) => (
                <LinkRow
                  key={item.id}
                  icon={isItemCompletedForStats(item) ? 'check-circle-regular' : 'circle-regular'}
                  title={item.title}
                  note={noteOf(item)}
                  onPress={() => setTask({ leaseId, checklistId: id, itemId: item.id })}
                />
              ))}
            </RowGroup>
          </>
        )}
      </QueryView>
      {task && shown && (
        <ServiceSheet title={shown.title} onClose={close}>
          {shown.description && <Secondary.Md>{shown.description}</Secondary.Md>}
          {shown.type === 'SUBMIT_FORM' && <FormTask item={shown} task={task} onDone={close} />}
          {shown.type === 'EXPERIENCE_BOOKING' && (
            <Button
              behavior="fill"
              content={shown.bookingId ? 'Cancel and reschedule' : 'Choose a time'}
              isLoading={cancellation.isSubmitting}
              onPress={() => book(shown)}
            />
          )}
          {shown.type === 'PAYMENT' && !shown.completionTime && (
            <Button
              behavior="fill"
              content="Pay now"
              onPress={() => {
                close();
                startPayment(paymentState);
              }}
            />
          )}
        </ServiceSheet>
      )}
    </Page>
  );
}

export default function MoveInChecklistScreen() {
  return (
    <ServicePage service="MOVE_IN_CHECKLIST">
      <Checklist />
    </ServicePage>
  );
}

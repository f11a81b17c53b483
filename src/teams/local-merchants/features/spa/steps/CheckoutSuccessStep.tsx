import { addToCalendar } from '@app/shared/calendar/add-to-calendar';
import { useTask } from '@app/shared/tasks/use-task';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { forgetFinished } from '@core/services/submission/finished-screens';
import { Button } from '@kit/controls/buttons/Button';
import { ResultPage } from '@kit/screen/ResultPage';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { PaymentSection } from '../../gym-sign-up/checkout/PaymentSection';
import { useSpaBookingState, useSpaFlow } from '../flow';
import { SPA_APPOINTMENT } from '../use-book-treatment';

export function CheckoutSuccessStep() {
  const { checkoutResult } = useSpaFlow();
  const { resetState } = useSpaBookingState();
  const leave = useNavigationGoBack();
  const adding = useTask();
  if (!checkoutResult) return null;

  function bookAnother() {
    forgetFinished(SPA_APPOINTMENT);
    resetState();
  }

  const { clubName, dateTime, treatment, practitionerName, lines, total, paymentMethodId, calendarEvent } =
    checkoutResult;
  return (
    <ResultPage
      status="success"
      title="You’re booked"
      text="See you at the spa."
      onDone={leave}
      footer={
        <>
          <Button content="Done" size="large" behavior="fill" onPress={leave} />
          <Button
            content="Book another treatment"
            size="large"
            behavior="fill"
            treatment="ghost"
            onPress={bookAnother}
          />
        </>
      }
    >
      <RowGroup>
        <ItemRow icon="calendar-blank-regular" title={dateTime} note={clubName} />
        <ItemRow icon="lotus-regular" title={treatment} note={practitionerName && `With ${practitionerName}`} />
        <LinkRow
          icon="calendar-plus-regular"
          title="Add to calendar"
          isDisabled={adding.isRunning}
          onPress={() => void adding.run(() => addToCalendar(calendarEvent))}
        />
      </RowGroup>
      <PaymentSection lines={lines} total={{ label: 'Total', amount: total }} paymentMethodId={paymentMethodId} />
    </ResultPage>
  );
}

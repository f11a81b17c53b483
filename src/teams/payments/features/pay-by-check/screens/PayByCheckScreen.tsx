/*
 * Takes the amount written on a paper check and hands it in cents to the footer block that leads
 * on to the scan. The amount field, that block and the autopay note share one `entry`. The block
 * reports a bad amount through `setError` and asks for the field through a counter that is also
 * the field's key: a new key mounts the field again, this time with the focus. Leaving the page
 * clears the draft of the photos.
 */
import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { useProperty } from '@core/features/residence/use-property';
import { useFormDraft } from '@core/features/store/form-drafts';
import { asCents, asDollars, convertDollarsToCentsTyped, formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { useSelector } from 'react-redux';
import { AutopayAfterNote } from '../../autopay/use-autopay-after';
import { AmountField } from '../../payment-amount/parts/AmountField';
import { useCannotStartPayment } from '../../payment-amount/use-nothing-to-pay';
import { PropertyName } from '../parts/PropertyName';
import { ScanCheckBlock } from '../parts/ScanCheckBlock';
import { CHECK_PHOTOS } from '../use-check-photos';

function PayByCheck() {
  const { propertyName = 'your property' } = useProperty();
  // A credit makes the balance negative and is raised to 0, which leaves the field empty. A
  // balance of 125.5 becomes 12550 cents, and the field starts with $125.50.
  const dueCents = convertDollarsToCentsTyped(asDollars(Math.max(usePaymentButtons().totalBalanceValue, 0)));
  // The balance is only the starting value. If it changes later, what the member has typed stays.
  const [entry, setEntry] = useState({ text: dueCents ? formatCents(dueCents) : '', cents: dueCents });
  const [error, setError] = useState<string>();
  // The field can take the focus only when it mounts.
  const [focusRequests, setFocusRequests] = useState(0);
  // They are of this check alone.
  const { clear: forgetPhotos } = useFormDraft(CHECK_PHOTOS);
  // The cleanup below has no dependencies, so it runs on leaving and not on each render. The
  // effect event lets it still call the latest `clear`.
  const leave = useEffectEvent(forgetPhotos);
  useEffect(() => () => leave(), []);

  return (
    <Page
      testID="pay-by-check"
      heading="Pay by check"
      description="Enter the amount written on your check."
      footer={
        <ScanCheckBlock
          amountCents={entry.cents}
          onAmountError={setError}
          onEnterAmount={() => setFocusRequests(focusRequests + 1)}
        />
      }
    >
      <Box alignItems="center">
        <PropertyName />
      </Box>
      <AmountField
        key={focusRequests}
        // With the balance filled in, the member first reads what to do.
        autoFocus={focusRequests > 0 || !dueCents}
        text={entry.text}
        error={error}
        onChange={(text, cents) => {
          // Text that yields no number counts as 0 cents, so the block and the note can rely on a
          // number.
          setEntry({ text, cents: asCents(cents || 0) });
          // The error was about the former text.
          setError(undefined);
        }}
        onSubmit={Keyboard.dismiss}
      />
      <RowGroup>
        <ItemRow icon="signature-regular" title={`Make it out to ${propertyName}`} note="Sign and date the front" />
        <ItemRow icon="camera-regular" title="Photograph both sides" note="No stamp or trip to the office" />
        <ItemRow icon="clock-regular" title="Arrives in 2-3 business days" note="No fee. Checks don’t earn points." />
      </RowGroup>
      <AutopayAfterNote amount={entry.cents / 100} />
    </Page>
  );
}

/** The Rent tab offers no way here then, but a link may lead to it. */
function NoChecksTaken() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page title="Pay by check">
      <EmptyState
        icon="camera-regular"
        title="Your property doesn’t take checks in the app"
        action={{ label: 'See other ways to pay', onPress: () => navigateTo('RentHome') }}
      />
    </Page>
  );
}

export default function PayByCheckScreen() {
  // As the page opened: after a switch of homes on another device, nothing is known of the former one any more.
  const [takesChecks] = useState(useSelector(selectAcceptablePaymentMethods).includes('CHECK'));
  // The form is a component of its own, so its hooks, with the cleanup of the photos, run only
  // when it is really shown.
  if (useCannotStartPayment()) return null;
  return takesChecks ? <PayByCheck /> : <NoChecksTaken />;
}

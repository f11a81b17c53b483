/*
 * Shows a review page and the three results that can follow it, without making a payment. A single
 * `status` picks the view: unset means reviewing, and a value means the result of that name. The
 * pay button always leads to success, while two extra rows reach the other results.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ResultPage, type ResultStatus } from '../../screen/ResultPage';
import { ConfirmButton, ReviewPage, ReviewTotal } from '../../screen/ReviewPage';
import { LinkRow, RowGroup, ValueLine } from '../../screen/rows';
import { Secondary } from '../../screen/text';

/**
 * Keyed by result status, so the chosen entry can be spread straight into the result page as its
 * title and text.
 */
const RESULTS = {
  success: { title: 'Payment submitted', text: 'We emailed you a receipt.' },
  pending: { title: 'We’re checking on your payment', text: 'There’s no need to pay again.' },
  failed: { title: 'Your payment didn’t go through', text: 'You haven’t been charged.' },
};

/**
 * One element used by both the review and the success page. The figures are plain text: 2,140.00
 * less 100.00 gives the 2,040.00 written out in the total, the button and the result, so change
 * them together.
 */
const breakdown = (
  <View>
    <ValueLine label="Rent and charges" value="$2,140.00" />
    <ValueLine label="Points" value="−$100.00" valueColor="validation/foreground/content/success" />
  </View>
);

export default function CheckoutExample() {
  const [status, setStatus] = useState<ResultStatus>();
  const review = () => setStatus(undefined);
  // A retry is offered just for a failed payment, as a pending one tells people not to pay again.
  // The breakdown appears on success alone. "Done" and "Try again" both clear the status, which
  // returns to the review.
  if (status) {
    return (
      <ResultPage
        status={status}
        {...RESULTS[status]}
        amount="$2,040.00"
        onDone={review}
        action={status === 'failed' ? { label: 'Try again', onPress: review } : undefined}
      >
        {status === 'success' && breakdown}
      </ResultPage>
    );
  }
  return (
    <ReviewPage
      title="Review and pay"
      total={<ReviewTotal label="You pay" amount="$2,040.00" />}
      confirm={<ConfirmButton content="Pay $2,040.00" onPress={() => setStatus('success')} />}
      terms={<Secondary.Xs>By paying, you agree to the payment terms.</Secondary.Xs>}
    >
      {breakdown}
      <RowGroup title="Other results">
        <LinkRow title="Pending" onPress={() => setStatus('pending')} />
        <LinkRow title="Failed" onPress={() => setStatus('failed')} />
      </RowGroup>
    </ReviewPage>
  );
}

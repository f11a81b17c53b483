import CheckoutV2Stack from './CheckoutV2Stack';

/** The way in from the home tab. */
export default function PaymentSummaryScreenWrapper() {
  return <CheckoutV2Stack />;
}

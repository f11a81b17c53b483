import { CheckoutPage } from '@app/teams/payments/parts/CheckoutPage';
import { PayRentTab } from '../parts/PayRentTab';

/** The rent tab over whatever the member was doing. */
export default function PayRentHomeModal() {
  return (
    <CheckoutPage title="Rent" closes testID="pay-rent-modal">
      <PayRentTab />
    </CheckoutPage>
  );
}

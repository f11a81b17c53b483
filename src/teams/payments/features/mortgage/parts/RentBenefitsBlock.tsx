/*
 * Lists the ways to pay a mortgage, taking the order and the notes from the shared descriptions.
 */
import { MORTGAGE_PAYMENT_METHOD_DESCRIPTIONS } from '@core/features/mortgage/constants';
import { ItemRow, RowGroup } from '@kit/screen/rows';

/**
 * Looked up by the `type` of each description, so a new type there needs an entry here for its
 * icon and title.
 */
const METHODS = {
  debit: { icon: 'credit-card-regular', title: 'Debit card' },
  credit: { icon: 'credit-card-regular', title: 'Mastercard credit card' },
  bank: { icon: 'bank-regular', title: 'Bank account' },
} as const;

/** What each way of paying a mortgage earns and costs. */
export default function RentBenefitsBlock() {
  return (
    <RowGroup title="Earn on every payment">
      {MORTGAGE_PAYMENT_METHOD_DESCRIPTIONS.map(({ type, description }) => (
        <ItemRow key={type} {...METHODS[type]} note={description} />
      ))}
    </RowGroup>
  );
}

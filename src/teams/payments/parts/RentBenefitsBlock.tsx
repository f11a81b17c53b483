import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { MORTGAGE_PAYMENT_METHOD_DESCRIPTIONS } from '@core/features/mortgage/constants';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useSelector } from 'react-redux';

const METHODS = {
  debit: { icon: 'credit-card-regular', title: 'Debit card' },
  credit: { icon: 'credit-card-regular', title: 'Mastercard credit card' },
  bank: { icon: 'bank-regular', title: 'Bank account' },
} as const;

const MORTGAGE = MORTGAGE_PAYMENT_METHOD_DESCRIPTIONS.map(({ type, description }) => ({
  ...METHODS[type],
  note: description,
}));

const RENT = [
  {
    icon: 'zelk-points-fill',
    title: 'Earn points',
    note: 'By bank account or card. A Zelk Card needs Zelk Cash or housing rewards',
  },
  { icon: 'credit-card-regular', title: 'No fee with a Zelk Card', note: 'By portal, Venmo or regular mail' },
  { icon: 'trend-up-regular', title: 'Build your credit', note: 'Report on-time rent with Credit Boost' },
] as const;

/** What paying for the current home through Zelk earns and costs. Nothing for a home with a lender outside the network. */
export default function RentBenefitsBlock() {
  const isMortgage = useSelector(selectPropertyUnit).data?.isMortgage;
  const { isRental } = useCheckoutSettings();
  if (!isRental && !isMortgage) return null;
  return (
    <RowGroup title="Earn when you pay">
      {(isMortgage ? MORTGAGE : RENT).map((benefit) => (
        <ItemRow key={benefit.title} {...benefit} />
      ))}
    </RowGroup>
  );
}

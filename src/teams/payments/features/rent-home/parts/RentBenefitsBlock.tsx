import { ItemRow, RowGroup } from '@kit/screen/rows';

export const RentBenefitsBlock = () => (
  <RowGroup title="Why pay with Zelk">
    <ItemRow icon="zelk-points-fill" title="Earn points" note="On the biggest bill of your month" />
    <ItemRow icon="credit-card-regular" title="No fee with a Zelk Card" note="However your landlord gets paid" />
    <ItemRow icon="trend-up-regular" title="Build your credit" note="Report on-time rent with Credit Boost" />
  </RowGroup>
);

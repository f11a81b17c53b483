import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { travelStrings } from '@travel/texts/travel';
import { TravelCreditBase } from '../../travel-checkout/parts/tiles';
import { joinTexts } from '../rules';

interface Props {
  creditAmountText: string;
  airlineName?: string;
  expiresText?: string;
  creditHolderName?: string;
  isSelected: boolean;
  isDisabled?: boolean;
  onToggle: () => void;
}

export const CheckoutAirlineCreditTile = ({
  creditAmountText,
  airlineName,
  creditHolderName,
  expiresText,
  isSelected,
  isDisabled,
  onToggle,
}: Props) => (
  <TravelCreditBase
    title={creditAmountText}
    subtitle={joinTexts(airlineName, creditHolderName, expiresText)}
    icon="plane-right-bold"
    isToggled={isSelected}
    onToggle={onToggle}
    isDisabled={isDisabled}
  />
);

/** Stands in for a payment that isn't settled yet. */
export const PaymentPending = () => (
  <Box
    p="padding-7xl"
    radius="radius-xs"
    borderWidth="stroke-sm"
    borderColor="element/foreground/contour/outline-alternate"
  >
    <Secondary.Md style={{ textAlign: 'center' }}>{travelStrings.PENDING_PAYMENT_DETAILS_DESC}</Secondary.Md>
  </Box>
);

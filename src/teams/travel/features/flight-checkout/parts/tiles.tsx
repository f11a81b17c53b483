/*
 * Shows an airline credit as a tile to switch on or off, handing its texts to the shared credit
 * tile; airline, holder and expiry form one subtitle that skips missing or empty ones.
 */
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

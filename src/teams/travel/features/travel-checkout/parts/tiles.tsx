import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import type { DollarAmount } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { IconToken } from '@kit/icons/icon-token';
import { ItemRow } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import { type CheckoutBookingTypes, TravelCreditType } from '@travel/bookings/types';
import {
  calculateAdjustedCreditAmounts,
  formatCreditDisplay,
  getCashStatus,
  getCreditIcon,
  getCreditIdentity,
  getCreditKey,
  getCreditTypeName,
} from '../rules';
import { useTravelCreditsContext } from '../TravelCreditsProvider';
import type { TravelCredit } from '../types';

/** Why the switch of a credit is locked: another one is on that can't be combined with it. */
export const LOCKED_CREDIT_NOTE = 'Turn off your other credit to use this one';

interface BaseProps {
  title: string;
  subtitle?: string;
  icon: IconToken;
  isToggled: boolean;
  onToggle: () => void;
  isDisabled?: boolean;
  isRedeemed?: boolean;
  hideToggle?: boolean;
}

/** A credit's row, for a `RowGroup`. */
export const TravelCreditBase = ({
  title,
  subtitle,
  icon,
  isToggled,
  onToggle,
  isDisabled = false,
  isRedeemed = false,
  hideToggle = false,
}: BaseProps) => {
  const row = { icon, title, note: subtitle || undefined };
  if (isRedeemed) return <ItemRow {...row} trailing={<Secondary.Xs>Redeemed</Secondary.Xs>} />;
  if (hideToggle) return <ItemRow {...row} />;
  return <SwitchRow {...row} isOn={isToggled} isDisabled={isDisabled} onChange={onToggle} />;
};

interface ZelkCashProps {
  credit: TravelCredit;
  enabled: boolean;
  onToggle: () => void;
  bookingType: CheckoutBookingTypes;
  toggleLocked?: boolean;
  /** What the order can take of it. */
  cappedZelkCashAmount?: DollarAmount;
  showRedeemedLabel?: boolean;
}

export function TravelCreditTileZelkCash({
  credit,
  enabled,
  onToggle,
  bookingType,
  toggleLocked,
  cappedZelkCashAmount,
  showRedeemedLabel = false,
}: ZelkCashProps) {
  const { isRedeemed, canRedeem } = getCashStatus(credit);
  if (isRedeemed && !showRedeemedLabel) return null;
  const { title, subtitle, subtitleRedeemed } = formatCreditDisplay(credit, bookingType, { cappedZelkCashAmount });
  const cashNote = enabled ? subtitleRedeemed : subtitle;
  return (
    <TravelCreditBase
      title={title}
      subtitle={toggleLocked ? LOCKED_CREDIT_NOTE : cashNote}
      icon={getCreditIcon(credit.type)}
      isToggled={enabled}
      onToggle={onToggle}
      isDisabled={toggleLocked}
      isRedeemed={isRedeemed}
      hideToggle={!canRedeem && !isRedeemed}
    />
  );
}

/** What a credit pays, or would pay once it is switched on, beside the others that are on. */
function getCappedAmount(credit: TravelCredit, enabledCredits: TravelCredit[], total: DollarAmount) {
  const key = getCreditKey(credit);
  const others = enabledCredits.filter((other) => getCreditKey(other) !== key);
  const adjusted = calculateAdjustedCreditAmounts(total, [...others, credit]);
  return adjusted.find((other) => getCreditIdentity(other) === getCreditIdentity(credit))?.amount;
}

/** Takes the place of the credits while they can't be read. */
export function CreditsNotLoaded({ title = 'Travel credits' }) {
  const { refetch, turnOffUnknownCredits } = useTravelCreditsContext();
  return <BalanceNotLoaded balance="credits" title={title} onRetry={refetch} onTurnOff={turnOffUnknownCredits} />;
}

interface TilesProps {
  bookingType: CheckoutBookingTypes;
  /** What credits can pay, in US dollars. */
  total: DollarAmount;
}

/** A later version may know more kinds. */
const KNOWN_CREDITS: string[] = Object.values(TravelCreditType);

/** A switch for each credit of the checkout, for a `RowGroup`. */
export function useCreditTiles({ bookingType, total }: TilesProps) {
  const { credits, isError, ...switches } = useTravelCreditsContext();
  const { enabledCredits, enabledCreditsMap, toggleCredit, isCreditToggleLocked } = switches;
  if (isError && credits.length === 0) return [<CreditsNotLoaded key="not-loaded" />];
  return credits
    .filter((credit) => KNOWN_CREDITS.includes(credit.type) && getCashStatus(credit).canRedeem)
    .map((credit) => {
      const key = getCreditKey(credit);
      const shared = { onToggle: () => toggleCredit(credit) };
      const isOn = enabledCreditsMap[key] === true;
      const isLocked = isCreditToggleLocked(key, enabledCreditsMap);
      const applied = getCappedAmount(credit, enabledCredits, total) ?? 0;
      if (credit.type === TravelCreditType.ZELK_CASH) {
        return (
          <TravelCreditTileZelkCash
            key={key}
            {...shared}
            credit={credit}
            enabled={isOn}
            toggleLocked={isLocked}
            bookingType={bookingType}
            cappedZelkCashAmount={applied}
          />
        );
      }
      return (
        <TravelCreditBase
          key={key}
          {...shared}
          icon={getCreditIcon(credit.type)}
          title={getCreditTypeName(credit.type)}
          subtitle={isLocked ? LOCKED_CREDIT_NOTE : `${toCurrencyString(applied)} off`}
          isToggled={isOn}
          isDisabled={isLocked}
        />
      );
    });
}

import type { DollarAmount } from '@core/services/format/money';
import { asDollars } from '@core/services/format/money';
import { formatAmount } from '@travel/amounts';
import { TravelCreditType } from '@travel/bookings/types';
import { CreditsNotLoaded, LOCKED_CREDIT_NOTE, TravelCreditBase } from '../travel-checkout/parts/tiles';
import {
  getCreditIcon,
  getCreditKey,
  getCreditTypeName,
  isExclusiveCreditLocked,
  selectEnabledCredits,
} from '../travel-checkout/rules';
import { useTravelCreditsContext } from '../travel-checkout/TravelCreditsProvider';
import type { EnabledCreditsMap, TravelCredit } from '../travel-checkout/types';

/** A free flight and Zelk Cash can't pay for the same booking. */
const EXCLUSIVE_LIMIT = 1;

/** The free flight of the top status is worth one seat, whatever that costs. A booking names it by its id. */
export function toBladeCredit(credit: TravelCredit, freeFlightIds: string[], seatPrice: DollarAmount): TravelCredit {
  const { creditInstanceId: id = '' } = credit;
  if (credit.type !== TravelCreditType.RODEDIZA_CREDIT && !freeFlightIds.includes(id)) return credit;
  return { ...credit, type: TravelCreditType.RODEDIZA_CREDIT, amount: asDollars(id ? seatPrice : 0) };
}

/** What a booking request can name. Any other credit would lower the total without paying for it. */
const ACCEPTED: TravelCreditType[] = ['RODEDIZA_CREDIT', 'ZELK_CASH', 'BLADE_CREDIT'];

interface Props {
  freeFlightIds: string[];
  seatPrice: DollarAmount;
}

/** The credits of a new booking: those that are switched on, and a switch for each, for a `RowGroup`. */
export function useBladeCredits({ freeFlightIds, seatPrice }: Props) {
  const { credits, isError, enabledCreditsMap, toggleCredit } = useTravelCreditsContext();
  const offers = credits
    .map((source) => ({ source, credit: toBladeCredit(source, freeFlightIds, seatPrice) }))
    .filter(({ credit }) => ACCEPTED.includes(credit.type) && (credit.amount ?? 0) > 0);
  const own = offers.map(({ credit }) => credit);
  const switches: EnabledCreditsMap = Object.fromEntries(
    offers.map(({ source, credit }) => [getCreditKey(credit), enabledCreditsMap[getCreditKey(source)] === true]),
  );
  if (isError && credits.length === 0) {
    const title = freeFlightIds.length > 0 ? 'Free flight and credits' : undefined;
    return { enabledCredits: [], creditTiles: [<CreditsNotLoaded key="not-loaded" title={title} />] };
  }
  return {
    enabledCredits: selectEnabledCredits(own, switches),
    creditTiles: offers.map(({ source, credit }) => {
      const key = getCreditKey(credit);
      const isLocked = isExclusiveCreditLocked(own, key, switches, EXCLUSIVE_LIMIT);
      const isFreeFlight = credit.type === TravelCreditType.RODEDIZA_CREDIT;
      const worth = isFreeFlight
        ? 'Your free flight: pays for your own seat'
        : `Up to ${formatAmount(credit.amount)} off`;
      return (
        <TravelCreditBase
          key={key}
          icon={getCreditIcon(credit.type)}
          title={getCreditTypeName(credit.type)}
          subtitle={isLocked ? LOCKED_CREDIT_NOTE : worth}
          isToggled={switches[key] === true}
          isDisabled={isLocked}
          onToggle={() => toggleCredit(source)}
        />
      );
    }),
  };
}

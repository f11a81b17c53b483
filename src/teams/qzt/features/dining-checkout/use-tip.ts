import { getTipOptions, type TipOption, USUAL_TIP } from '@core/features/dining/rules';
import type { TipChoice } from '@core/features/dining/state';
import type { DiningCheck } from '@core/features/dining/types';
import { asCents, type Cents, formatCents } from '@core/services/format/money';

/** A tip above the price of the meal is a slip of the finger. */
const mostTipOf = (shareCents: number) => asCents(Math.max(shareCents, 20_00));

/**
 * The member's tip. A percentage follows the share; an amount of their own stays as it is, unless the share has become
 * too small for it.
 */
export function useTip(
  check: DiningCheck,
  shareCents: Cents,
  choice: TipChoice,
  setChoice: (choice: TipChoice) => void,
) {
  const tipOptions = getTipOptions(check, shareCents);
  const { customCents } = choice;
  const mostCents = mostTipOf(shareCents);
  const isTooHigh = customCents !== undefined && customCents > mostCents;
  const name = isTooHigh ? USUAL_TIP : choice.name;
  const selectedTip: TipOption =
    customCents === undefined || isTooHigh
      ? (tipOptions.find(({ displayName }) => displayName === name) as TipOption)
      : { displayName: name, tipAmountCents: customCents };
  return {
    tipOptions,
    selectedTip,
    /** Of the member's own tip. */
    customCents: isTooHigh ? undefined : customCents,
    mostCents,
    /** For the member, whose own amount no longer counts. */
    notice: isTooHigh ? `A ${choice.name} tip is more than your share now, so we set it to ${USUAL_TIP}.` : undefined,
    setSelectedTip: ({ displayName }: TipOption) => setChoice({ name: displayName }),
    setCustomTip: (cents: Cents) => setChoice({ name: cents > 0 ? formatCents(cents) : 'No tip', customCents: cents }),
  };
}

import { getTipOptions, type TipOption, USUAL_TIP } from '@core/features/dining/rules';
import type { DiningCheck } from '@core/features/dining/types';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { useState } from 'react';

/** The member's tip. A percentage follows the share; an amount of their own stays as it is. */
export function useTip(check: DiningCheck, shareCents: Cents) {
  const [choice, setChoice] = useState<{ name: string; customCents?: Cents }>({ name: USUAL_TIP });
  const tipOptions = getTipOptions(check, shareCents);
  const selectedTip: TipOption =
    choice.customCents === undefined
      ? (tipOptions.find(({ displayName }) => displayName === choice.name) as TipOption)
      : { displayName: choice.name, tipAmountCents: choice.customCents };
  return {
    tipOptions,
    selectedTip,
    setSelectedTip: ({ displayName }: TipOption) => setChoice({ name: displayName }),
    setCustomTip: (customCents: Cents) =>
      setChoice({ name: customCents > 0 ? formatCents(customCents) : 'No tip', customCents }),
  };
}

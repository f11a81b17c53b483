import type { PaymentItem, PersistedPaymentSelection } from '@core/features/payment-checkout/payment-items';
import { getPaymentItemKey, isRemembered } from './payment-items';

export interface Situation {
  /** Everything that is offered. */
  items: PaymentItem[];
  isUsable: (item: PaymentItem) => boolean;
  /** The member has chosen; from then on only they choose. */
  hasChosen: boolean;
  /** Whether the lists are complete. */
  isReady: boolean;
  persisted?: PersistedPaymentSelection;
  /** The key of what the newest payment was made with. */
  lastUsedKey?: string;
  /** Tried when that one is no longer offered. */
  lastMethodKey?: string;
}

/** What is chosen without a press: what the member paid with last, else the choice that was remembered. */
export function automaticChoice(situation: Situation): PaymentItem | undefined {
  const { items, isUsable } = situation;
  if (situation.hasChosen) return undefined;
  const usable = (key?: string) => items.find((item) => getPaymentItemKey(item) === key && isUsable(item));
  const { persisted, isReady, lastUsedKey, lastMethodKey } = situation;
  return (
    usable(lastUsedKey) ??
    usable(lastMethodKey) ??
    (isReady && persisted ? items.find((one) => isRemembered(one, persisted) && isUsable(one)) : undefined)
  );
}

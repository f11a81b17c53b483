import type { PaymentItem, PersistedPaymentSelection } from '@core/features/payment-checkout/payment-items';
import { getPaymentItemKey, isRemembered } from './payment-items';

export interface Situation {
  /** Everything that is offered. */
  items: PaymentItem[];
  isUsable: (item: PaymentItem) => boolean;
  /** The member has chosen; from then on only they choose. */
  hasChosen: boolean;
  /** The keys of what was there when the member went to add another. */
  knownBeforeAdding?: ReadonlySet<string>;
  /** Whether the lists are complete. */
  isReady: boolean;
  persisted?: PersistedPaymentSelection;
  /** The key of what the newest payment was made with. */
  lastUsedKey?: string;
  /** Tried when that one is no longer offered. */
  lastMethodKey?: string;
}

export interface AutomaticChoice {
  item: PaymentItem;
  /** Just added by the member, which counts as their choice. */
  isNew: boolean;
}

/**
 * What is chosen without a press: an account that the member has just added, else what they paid with last, else the
 * choice that was remembered.
 */
export function automaticChoice(situation: Situation): AutomaticChoice | undefined {
  const { items, knownBeforeAdding, isUsable } = situation;
  if (knownBeforeAdding) {
    const added = items.find((item) => item.kind === 'wallet' && !knownBeforeAdding.has(getPaymentItemKey(item)));
    return added && { item: added, isNew: true };
  }
  if (situation.hasChosen) return undefined;
  const usable = (key?: string) => items.find((item) => getPaymentItemKey(item) === key && isUsable(item));
  const { persisted, isReady, lastUsedKey, lastMethodKey } = situation;
  const item =
    usable(lastUsedKey) ??
    usable(lastMethodKey) ??
    (isReady && persisted ? items.find((one) => isRemembered(one, persisted) && isUsable(one)) : undefined);
  return item && { item, isNew: false };
}

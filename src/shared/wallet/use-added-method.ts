import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useScreenInFront } from '@kit/sheets/core/use-screen-in-front';
import { useEffect, useEffectEvent, useState } from 'react';

/** A card and a bank account may carry the same number. */
export const keyOfMethod = (method: WalletAccount) => `${checkIsBankAccount(method) ? 'bank' : 'card'}-${method.id}`;

/** Those known when a member last went to add one. What they add now is for that purchase alone. */
let lastKnown: ReadonlySet<string> | undefined;

/**
 * Chooses the first of the methods that isn't among those known when `expect` was called, unless the member has since gone
 * to add one for something else. Without known ones, whatever is there could be old, and none is chosen.
 */
export function useNewcomer<Method>(
  methods: readonly Method[],
  keyOf: (method: Method) => string,
  choose: (added: Method) => void,
) {
  const [known, setKnown] = useState<ReadonlySet<string>>();
  const added = known && methods.find((method) => !known.has(keyOf(method)));
  const addedKey = added && keyOf(added);
  const takeAdded = useEffectEvent(() => {
    if (!added) return;
    setKnown(undefined);
    if (known === lastKnown) choose(added);
  });
  // Until the member is back, the form may be that of another payment.
  const isInFront = useScreenInFront();
  useEffect(() => {
    if (addedKey && isInFront) takeAdded();
  }, [addedKey, isInFront]);

  return {
    isExpecting: known !== undefined,
    expect(knownKeys?: readonly string[]) {
      lastKnown = knownKeys && new Set(knownKeys);
      setKnown(lastKnown);
    },
    forget: () => setKnown(undefined),
  };
}

export type AddingMethod = Pick<ReturnType<typeof useNewcomer>, 'forget'> & { expect: () => void };

/**
 * Chooses the account that the member goes to add while they pay, however long its issuer takes to agree: it is the one
 * they mean to pay with. `methods` are those that may be chosen by themselves. Call `expect` before the member leaves to
 * add one, and `forget` when they choose or go on without it.
 */
export function useAddedMethod<Method extends WalletAccount>(
  methods: readonly Method[],
  choose: (added: Method) => void,
) {
  const { allCreditCards, bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const newcomer = useNewcomer(methods, keyOfMethod, choose);
  return {
    ...newcomer,
    expect() {
      // An account that couldn't be read before would pass for the new one.
      const isWalletKnown = !loadingWallet && !isIncomplete;
      newcomer.expect(isWalletKnown ? [...allCreditCards, ...bankAccounts].map(keyOfMethod) : undefined);
    },
  };
}

/*
 * Holds the method list in a sheet and closes it on each way out: a choice, a trip to add a
 * method, or a verification. A pressed account and one that was just added reach the caller
 * through the same callback. The deposit sheet is a sibling, not a child, so it can open once this
 * one has closed.
 */
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import type { SheetHandle } from '@kit/sheets/core/types';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { createRef, type RefObject } from 'react';
import { HousingDepositSheet, useHousingBankDepositVerify } from './deposit-verification';
import { HousingMethodList, type MethodChoice } from './HousingMethodList';
import { sortByConstraint } from './rules';
import { useHousingMethods } from './use-housing-methods';

type SheetRef = RefObject<SheetHandle | null>;

/** Used by a sheet that is given no reference of its own. */
const sharedRef = createRef<SheetHandle>();

/**
 * An absent or unmounted reference falls back to the shared sheet; when that isn't mounted either,
 * nothing happens.
 */
export const openPaymentSelectorSheet = (ref?: SheetRef) => (ref?.current ?? sharedRef.current)?.expand();
export const closeSheet = (ref?: SheetRef) => (ref?.current ?? sharedRef.current)?.close();

export default function HousingPaymentMethodSheet({
  ref = sharedRef,
  onSelectPaymentMethod,
  ...choice
}: MethodChoice & { ref?: SheetRef }) {
  const close = () => closeSheet(ref);
  const { accounts, usableAccounts } = useHousingMethods(choice.constraint, choice.isInNetwork);
  const adding = useAddedMethod(usableAccounts, onSelectPaymentMethod);
  const verification = useHousingBankDepositVerify({ onBeforeNavigate: close });
  return (
    <>
      <TitledSheet ref={ref} title="Pay with">
        <HousingMethodList
          {...choice}
          accounts={sortByConstraint(accounts, choice.constraint, choice.selectedPaymentMethod)}
          onSelectPaymentMethod={(account) => {
            // A press settles the matter, so whatever `expect` began on an earlier trip to add a
            // method is dropped before the choice goes out.
            adding.forget();
            close();
            onSelectPaymentMethod(account);
          }}
          onPressVerify={verification.onPressVerify}
          onBeforeAdd={() => {
            adding.expect();
            close();
          }}
        />
      </TitledSheet>
      <HousingDepositSheet {...verification} />
    </>
  );
}

import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useLazyGetCardCreditLimitQuery } from '@core/features/virtual-account/requests';
import { useLazyGetDefaultAccountBalanceQuery } from '@core/features/wallet/bank-linking';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { bankAccountsSelector } from '@core/features/wallet/selectors';
import type { Cents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { whileAwake } from '@core/services/submission/sent-requests';
import { Button } from '@kit/controls/buttons/Button';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { type ReactNode, useState } from 'react';
import { useSelector } from 'react-redux';
import { ZelkCardToBankPayoffSection } from '../../parts/ZelkCardToBankPayoffSection';
import type { HousingFlow } from '../housing-config';
import { type CheckoutStep, STOP } from '../run-checkout';
import { useAwaitableSheet } from '../use-awaitable-sheet';
import { TOO_LATE, withinTime } from './time-limit';
import { useFundingBankAccount } from './use-verify-bank-step';

/** Longer than this a member would rather pay without the check. */
const LONGEST_WAIT_MS = 8000;

/** What is to be paid, what there is, and where. */
interface Shortage {
  /** In dollars, fees included. */
  amount: number;
  available: number;
  isCredit: boolean;
  /** The bank account that it is about. */
  accountId?: number;
}

/**
 * Looks whether the bank account, or the card behind it, can carry the payment. The member decides what to do.
 * `isAfterMethods`: the methods stand one step before the payment, not on its page.
 */
export function usePlaidBalanceCheckStep(
  plaid: HousingFlow['plaid'],
  isAfterMethods: boolean,
): { createStep: (feeCents: Cents) => CheckoutStep; sheet: ReactNode } {
  const { paymentMethod: method, netPaymentAmountInCents } = usePaymentForm();
  const account = useFundingBankAccount();
  const bankAccounts = useSelector(bankAccountsSelector);
  const goBack = useLateGoBack();
  const [readBalance] = useLazyGetDefaultAccountBalanceQuery();
  const [readCreditLimit] = useLazyGetCardCreditLimitQuery();
  const { sheetProps, ask, answer } = useAwaitableSheet<'pay' | 'change'>();
  const [shortage, setShortage] = useState<Shortage>();
  const card = checkIsZelkCardV2(method) ? method : undefined;
  // The balance is that of the default account, which says nothing of another account or another bank's card.
  const isKnowable = card !== undefined || account?.defaultAccount === true;

  async function findShortage(amount: number): Promise<Shortage | undefined> {
    const balance = await withinTime(readBalance().unwrap(), LONGEST_WAIT_MS).catch(() => TOO_LATE);
    if (typeof balance === 'object') {
      const { accountId = account?.id, availableBalance: available } = balance;
      // Another device may have made another account the default one.
      const isOfPayer = card !== undefined || accountId === account?.id;
      return isOfPayer && available < amount ? { amount, available, isCredit: false, accountId } : undefined;
    }
    if (plaid?.onTimeout !== 'checkCreditLimit' || !card) return undefined;
    const limit = await withinTime(readCreditLimit({ cardId: card.id }).unwrap(), LONGEST_WAIT_MS).catch(
      () => TOO_LATE,
    );
    if (typeof limit !== 'object') return undefined;
    const { availableCredit: available } = limit;
    return available < amount ? { amount, available, isCredit: true, accountId: account?.id } : undefined;
  }

  const createStep = (feeCents: Cents) => async () => {
    if (!plaid || !isKnowable || (plaid.required === 'v2-only' && !card)) return undefined;
    const found = await whileAwake(() => findShortage((netPaymentAmountInCents + feeCents) / 100));
    if (!found) return undefined;
    setShortage(found);
    const decision = await ask();
    if (decision === 'pay') return undefined;
    if (decision === 'change' && isAfterMethods) goBack();
    return STOP;
  };

  // Unknown if another device has linked it since the wallet was read.
  const payer = bankAccounts.find(({ id }) => id === shortage?.accountId);
  const place = shortage?.isCredit ? 'Your card has' : 'Your bank account has';
  const sheet = plaid && (
    <TitledSheet
      {...sheetProps}
      title="You may not have enough funds"
      description={`${place} ${toCurrencyString(shortage?.available ?? 0)} available, and you’re paying ${toCurrencyString(shortage?.amount ?? 0)}.`}
      actions={
        <>
          <Button
            content={isAfterMethods ? 'Choose another way to pay' : 'Change payment'}
            size="large"
            behavior="fill"
            onPress={() => answer('change')}
          />
          <Button content="Pay anyway" size="large" behavior="fill" treatment="ghost" onPress={() => answer('pay')} />
        </>
      }
    >
      {card && payer && (
        <ZelkCardToBankPayoffSection
          card={card}
          account={payer}
          tone="warning"
          status="You may be charged a fee if your bank returns the payment."
          connectorColor="element/foreground/contour/outline"
        />
      )}
    </TitledSheet>
  );
  return { createStep, sheet };
}

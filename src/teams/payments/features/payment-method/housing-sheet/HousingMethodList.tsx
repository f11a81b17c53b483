/*
 * Draws the list from which a housing payment's method is picked: a radio row for each account,
 * then what the member can do to get another. The caller supplies the accounts in order and owns
 * the selection, while `useHousingMethods` supplies the status that turns a row's note into a
 * reason. A press leaves through `onSelectPaymentMethod`. Before the list opens another screen it
 * calls `onBeforeAdd`, so that the caller can put its sheet away first.
 */
import { useZelkCardObstacle } from '@app/shared/wallet/delinquency';
import { displayMethod } from '@app/shared/wallet/method-display';
import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { VerifyLink } from '@app/shared/wallet/VerifyLink';
import { useMortgageFeePillCopy } from '@core/features/mortgage/use-mortgage-fees';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletBankAccount } from '@core/features/wallet/types';
import { type WalletUseCase, ZELK_CARD_ONLY_CONSTRAINTS } from '@core/features/wallet/use-wallet-constraints';
import { useAddPaymentNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, LinkRow, Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { View } from 'react-native';
import { useDrawnFee } from '../../fees/use-fee-rules';
import { ZelkCardNoPointsChin } from '../parts/ZelkCardNoPointsChin';
import { keyOfAccount } from '../payment-items';
import type { MethodStatusResult } from './rules';
import { useHousingMethods } from './use-housing-methods';

/**
 * The list, the sheet and the selector row hand this on by spreading, so a field added here
 * reaches all three.
 */
export interface MethodChoice {
  constraint: WalletUseCase;
  /** Where the payment isn't for the member's present home. */
  isInNetwork?: boolean;
  selectedPaymentMethod?: WalletAccount;
  onSelectPaymentMethod: (account: WalletAccount) => void;
}

interface Props extends MethodChoice {
  /** In the order to show. */
  accounts: WalletAccount[];
  onPressVerify: (account: WalletBankAccount) => void;
  onBeforeAdd?: () => void;
}

/**
 * Compares keys, because a card and a bank account may have the same id. With nothing chosen, no
 * row is marked.
 */
const isChosen = (account: WalletAccount, chosen?: WalletAccount) =>
  chosen !== undefined && keyOfAccount(account) === keyOfAccount(chosen);

/**
 * For statuses that bring no message of their own. A disabled account with the type 'none' has no
 * entry and gets the general text in `MethodRow`.
 */
const REASONS: Partial<Record<MethodStatusResult['status']['type'], string>> = {
  'verification-required': 'Not verified yet',
  'plaid-only': 'Link this account through Plaid to use it',
  'authorized-user': 'Only the primary cardholder can pay with this card',
};

interface RowProps extends MethodChoice, MethodStatusResult {
  account: WalletAccount;
}

function MethodRow({
  account,
  constraint,
  selectedPaymentMethod,
  isDisabled,
  status,
  onSelectPaymentMethod,
}: RowProps) {
  const { icon, title, kind } = displayMethod(account);
  // A hook has to run on every render, so the other constraints pass `skip` instead of leaving the
  // call out.
  const mortgageFee = useMortgageFeePillCopy(account, 0, { skip: constraint !== 'mortgage' });
  // Only null or undefined lets the mortgage copy in. An empty string stays, and the note then
  // falls back to the account's kind.
  const fee = useDrawnFee(constraint)(account) ?? mortgageFee;
  // Changes the note alone; whether the row can be pressed depends on `isDisabled`, whose reason
  // also takes precedence over this one.
  const cardObstacle = useZelkCardObstacle(account);
  // An account that was chosen but can't pay now is drawn unselected, although the caller still
  // holds it as the selection.
  const isSelected = !isDisabled && isChosen(account, selectedPaymentMethod);
  return (
    <ItemRow
      icon={icon}
      title={title}
      note={
        isDisabled
          ? (status.message ?? REASONS[status.type] ?? 'Not available for this payment')
          : (cardObstacle?.note ?? (fee || kind))
      }
      isDisabled={isDisabled}
      trailing={<Radio isSelected={isSelected} isDisabled={isDisabled} />}
      onPress={() => onSelectPaymentMethod(account)}
    />
  );
}

/** Nobody adds a card or bank account that can't pay. */
function ZelkCardOnly({ onBeforeAdd }: Pick<Props, 'onBeforeAdd'>) {
  const { navigateTo } = useZelkNavigation();
  if (!useLacksZelkCard()) {
    return (
      <Box py="padding-xl">
        <Secondary.Sm>Only your Zelk Card can make this payment.</Secondary.Sm>
      </Box>
    );
  }
  // `onBeforeAdd` has to come first: the sheet closes itself there, and would otherwise stay open
  // while the next screen appears.
  function explore() {
    onBeforeAdd?.();
    navigateTo('CardSelectorScreen');
  }
  return (
    <LinkRow
      icon="credit-card-regular"
      title="Explore the Zelk Card"
      note="Only a Zelk Card can make this payment"
      onPress={explore}
    />
  );
}

/** The wallet accounts that a housing payment can use, and why the others can't. */
export function HousingMethodList({ accounts, onPressVerify, onBeforeAdd, ...choice }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const isForBankAccounts = choice.constraint === 'ach';
  const isForZelkCard = ZELK_CARD_ONLY_CONSTRAINTS.some((constraint) => constraint === choice.constraint);
  // Takes the same constraint and network as the sheet does, so a row is enabled exactly when its
  // account is among the sheet's `usableAccounts`.
  const { getPaymentMethodStatus } = useHousingMethods(choice.constraint, choice.isInNetwork);

  // Under 'ach' a card would be of no use, so the member goes straight to adding a bank account.
  function addMethod() {
    onBeforeAdd?.();
    if (isForBankAccounts) navigateToAddPaymentByScopes(['ACH']);
    else navigateTo('AddPaymentScreenV2');
  }

  return (
    <Rows>
      {accounts.length > 0 && (
        <View role="radiogroup" aria-label="Pay with">
          <Rows>
            {accounts.map((account) => (
              <View key={keyOfAccount(account)}>
                <MethodRow account={account} {...choice} {...getPaymentMethodStatus(account)} />
                <VerifyLink account={account} onPress={onPressVerify} />
                {choice.constraint === 'oon-mortgage' && selectZelkV2Card(account) && (
                  <ZelkCardNoPointsChin isSelected={isChosen(account, choice.selectedPaymentMethod)} />
                )}
              </View>
            ))}
          </Rows>
        </View>
      )}
      {isForZelkCard ? (
        <ZelkCardOnly onBeforeAdd={onBeforeAdd} />
      ) : (
        <LinkRow
          icon="plus-regular"
          title={isForBankAccounts ? 'Add a bank account' : 'Add a card or bank account'}
          onPress={addMethod}
        />
      )}
    </Rows>
  );
}

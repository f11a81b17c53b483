import { useCreateLinkTokenMutation } from '@core/features/wallet/bank-linking';
import { type PlaidAccountRequest, useAddPlaidAccountMutation } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { BankErrors } from '@core/services/errors/zelk-error-codes';
import { showToast } from '@kit/toasts/show-toast';
import { type BankLinkSuccess, bankLinkKit } from '@platform/bank-link';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useTask } from '../tasks/use-task';

export interface BankLinkOptions {
  /** The account whose broken link is repaired. */
  accountId?: string;
  reconnect?: boolean;
  /** Told when the kit opens, whatever becomes of it. */
  onOpen?: () => void;
  /** `isLinking` lasts until it is done. */
  onClose?: () => unknown;
  /** Ask whether a new account becomes the default one. */
  promptDefaultAccount?: boolean;
  /** Told while the service takes the account in. */
  onSetAddingBankWithPlaid?: (isAdding: boolean) => void;
}

const atTop = { animationType: 'TOP' } as const;
const NOT_OPENED = 'We couldn’t open your bank’s page. Please try again.';
const GIVEN_UP =
  'We noticed you canceled your Plaid linking session. To continue, please restart the Plaid linking process.';

/** What the kit reports, as the wallet service takes it. */
export function toLinkRequest(
  { publicToken, metadata }: BankLinkSuccess,
  { accountId, reconnect }: BankLinkOptions,
): PlaidAccountRequest {
  const selectedAccounts = metadata.accounts.map(({ id, name, mask, subtype }) => ({ id, name, mask, subtype }));
  return {
    publicToken,
    selectedAccount: selectedAccounts[0],
    selectedAccounts,
    plaidAccountIds: selectedAccounts.map(({ id }) => id),
    institutionId: metadata.institution?.id ?? '',
    institutionName: metadata.institution?.name ?? '',
    prevAttemptAccountId: accountId ?? null,
    flowType: reconnect && accountId ? 'UPDATE' : 'CREATE',
  };
}

/** Opens the bank-linking kit and hands what the member shared there to the wallet. */
export function useBankLink(options: BankLinkOptions = {}) {
  const { accountId, reconnect, onOpen, onClose, promptDefaultAccount, onSetAddingBankWithPlaid } = options;
  const navigation = useNavigation();
  const { bankAccounts, refetchZelkWallet } = useWallet();
  const [createLinkToken] = useCreateLinkTokenMutation();
  const [addPlaidAccount] = useAddPlaidAccountMutation();
  const linking = useTask(NOT_OPENED);
  const [newAccount, setNewAccount] = useState<WalletBankAccount>();

  async function offerAsDefault(mask?: string) {
    const { data } = await refetchZelkWallet();
    onSetAddingBankWithPlaid?.(false);
    // Another account may end in the same digits. `bankAccounts` is the wallet as it was when the kit was opened.
    const added = data?.bankAccounts.find(
      ({ id, achAccount, defaultAccount }) =>
        achAccount === mask && !defaultAccount && bankAccounts.every((known) => known.id !== id),
    );
    if (added) setNewAccount(added);
    else await onClose?.();
  }

  async function add(result: BankLinkSuccess) {
    const request = toLinkRequest(result, options);
    onSetAddingBankWithPlaid?.(true);
    const { error } = await addPlaidAccount(request);
    if (error) {
      onSetAddingBankWithPlaid?.(false);
      const isKnown = checkIsSameErrorCode(error, BankErrors.DUPLICATE_BANK_ACCOUNT);
      const title = isKnown
        ? 'The bank accounts you selected have already been linked.'
        : getErrorMessage(error, GIVEN_UP);
      showToast({ ...atTop, title, type: 'warning' });
      return;
    }
    if (request.flowType === 'UPDATE') {
      const heading = 'Successfully reconnected account!';
      showToast({ ...atTop, heading, title: 'Please try payment again.', duration: 5000 });
    } else {
      showToast({ ...atTop, title: 'Successfully connected account', type: 'positive' });
    }
    if (request.flowType === 'CREATE' && promptDefaultAccount) return offerAsDefault(request.selectedAccount?.mask);
    onSetAddingBankWithPlaid?.(false);
    await onClose?.();
  }

  async function run() {
    const flowType = reconnect && accountId ? 'UPDATE' : 'CREATE';
    const { data, error } = await createLinkToken({ flowType, ...(flowType === 'UPDATE' ? { accountId } : {}) });
    // Nobody's bank opens over a screen to which they have gone on.
    if (!navigation.isFocused()) return;
    if (data) onOpen?.();
    const outcome = data && (await bankLinkKit.open(data.linkToken));
    if (outcome?.kind === 'success') await add(outcome.result);
    // Who leaves the kit by themselves knows it.
    else if (!outcome || outcome.error)
      showToast({ ...atTop, title: getErrorMessage(error, NOT_OPENED), type: 'warning' });
  }

  return {
    isLinking: linking.isRunning,
    /** The account that waits for the member's word on whether it becomes the default one. */
    newAccount,
    dismissNewAccount() {
      setNewAccount(undefined);
      onClose?.();
    },
    openBankLink: () => linking.run(run),
  };
}

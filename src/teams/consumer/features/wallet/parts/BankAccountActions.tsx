import { useBankLink } from '@app/shared/bank-linking/use-bank-link';
import { needsRelink } from '@core/features/wallet/bank-accounts';
import { checkIsOwnZelkCard } from '@core/features/wallet/item-tests';
import { useEditBankAccountByIdMutation } from '@core/features/wallet/requests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { maskLastFour } from '@core/services/format/account-number';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Heading, Label } from '@kit/typography/families';
import type { RefObject } from 'react';
import { useRemoveBankAccount } from '../use-remove-bank-account';

interface Props {
  sheet: RefObject<SheetHandle | null>;
  account?: WalletBankAccount;
  onVerify: (account: WalletBankAccount) => void;
}

interface Action {
  icon: IconToken;
  text: string;
  note?: string | false;
  isDestructive?: boolean;
  run: (account: WalletBankAccount) => unknown;
  /** Of what takes a moment: the sheet stays open until `run` closes it. */
  isRunning?: boolean;
}

/** What the member can do with one bank account. */
export function BankAccountActions({ sheet, account, onVerify }: Props) {
  const { navigateTo } = useZelkNavigation();
  const [editBankAccount] = useEditBankAccountByIdMutation();
  const { confirmRemoval, isChecking } = useRemoveBankAccount();
  const paysOffCard = useWallet().zelkCards.some(checkIsOwnZelkCard);
  const close = () => sheet.current?.close();
  const { isLinking, openBankLink } = useBankLink({
    accountId: String(account?.id ?? ''),
    reconnect: true,
    onOpen: close,
  });

  async function makeDefault({ id }: WalletBankAccount) {
    const { error } = await editBankAccount({ id, defaultAccount: true });
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t change your default account. Please try again.'));
  }

  const isVerified = account?.verificationStatus === 'VERIFIED';
  const actions: (Action | false | undefined)[] = [
    account &&
      needsRelink(account) && {
        icon: 'link-regular',
        text: 'Relink account',
        isRunning: isLinking,
        run: openBankLink,
      },
    account &&
      !isVerified && {
        icon: 'seal-check-regular',
        text: 'Verify account',
        run: onVerify,
      },
    isVerified &&
      !account.defaultAccount && {
        icon: 'star-regular',
        text: 'Make default',
        note: paysOffCard && 'Also pays off housing charges on your Zelk Card',
        run: makeDefault,
      },
    {
      icon: 'pencil-simple-regular',
      text: 'Rename',
      run: ({ id }) => navigateTo('RenameAccount', { accountId: String(id) }),
    },
    {
      icon: 'trash-regular',
      text: 'Remove account',
      isDestructive: true,
      isRunning: isChecking,
      run: (removed) => confirmRemoval(removed, close),
    },
  ];

  return (
    <SheetPartial ref={sheet} accessibilityLabel={account?.name} testID="bank-account-actions">
      <Box gap="between-2xs" mb="between-md">
        <Heading.Md>{account?.name}</Heading.Md>
        <Secondary.Sm mode="mono">{maskLastFour(account?.achAccount)}</Secondary.Sm>
      </Box>
      <Rows>
        {actions
          .filter((action) => action !== false && action !== undefined)
          .map(({ icon, text, note, isDestructive, isRunning, run }) => {
            const color = isDestructive
              ? 'validation/foreground/content/error'
              : 'element/foreground/content/on-surface';
            return (
              <InteractiveRow
                key={text}
                leading={<Icon token={icon} color={color} />}
                middle={
                  <Box>
                    <Label.Md color={color}>{text}</Label.Md>
                    {note && <Secondary.Xs>{note}</Secondary.Xs>}
                  </Box>
                }
                trailing={
                  isRunning && (
                    <ActivityIndicator
                      accessibilityLabel={isLinking ? 'Opening your bank’s page' : 'Checking your payments'}
                    />
                  )
                }
                isDisabled={isChecking || isLinking}
                onPress={() => {
                  if (isRunning === undefined) close();
                  if (account) void run(account);
                }}
              />
            );
          })}
      </Rows>
    </SheetPartial>
  );
}

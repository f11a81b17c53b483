/*
 * Offers up to three ways on from an unverified bank account: the instant bank link, two small
 * deposits, or a card in its place. The link and the deposits both end in finish, which goes back
 * and then tells the caller. The deposits page gets finish as its own callback, so success there
 * closes both pages. The card way replaces this page and doesn't call back.
 */
import { useBankLink } from '@app/shared/bank-linking/use-bank-link';
import { WalletNotLoaded } from '@app/shared/wallet/WalletNotLoaded';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { PlaidLogo } from '../PlaidLogo';
import { BankOptionBlock } from '../parts/BankOptionBlock';
import { describeSettledAccount } from '../settled-account';

/**
 * Joins the two halves of the manual description, so that no line breaks between "ownership" and
 * "and".
 */
const NO_BREAK_SPACE = '\u00a0';

const VERIFICATION_OPTIONS = {
  plaid: {
    icon: 'lightning-regular',
    title: 'Your bank supports instant verification ',
    description: 'Use Instant Link to securely and immediately verify to start making payments now.',
    isInstant: true,
  },
  manual: {
    icon: 'piggy-bank-regular',
    title: 'Continue with manual verification ',
    description: [
      'A small deposit test is required, which could take up to 48 hours to verify account ownership',
      'and start making payments.',
    ].join(NO_BREAK_SPACE),
    isInstant: false,
  },
  card: {
    icon: 'credit-card-regular',
    title: 'Card',
    description: 'Enter your card details to securely verify and start making payments. Additional fees apply.',
    isInstant: true,
  },
} as const;

/** How a bank account can prove whose it is, the fastest way first. */
export default function VerifyBankOptionsScreen({ route }: ScreenProps<'VerifyBankOptions'>) {
  // canLinkInstantly may be undefined, and that matters twice below: a given value, even false,
  // marks the account as just added, and it overrides what the wallet says about linking.
  const { accountId, canLinkInstantly, onVerificationPassed } = route.params;
  const { navigation, navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { bankAccounts, loadingWallet, isIncomplete } = useWallet();
  const account = bankAccounts.find(({ id }) => String(id) === accountId);
  const finish = () => {
    goBack();
    onVerificationPassed?.();
  };
  const { isLinking, openBankLink } = useBankLink({
    accountId,
    // The bank may answer when the member has long gone on.
    onClose: () => navigation.isFocused() && finish(),
  });
  // One that was added a moment ago may not be in the wallet yet.
  const isNew = !account && canLinkInstantly !== undefined;
  // With no account in the wallet, a canLinkInstantly of false still leads to the options, while
  // undefined leads to the text that the account isn't there.
  const settled = loadingWallet || isNew ? null : describeSettledAccount(account);
  // The comparison binds tighter than ??, so the wallet is asked when the route says nothing, and
  // then just an explicit false hides the option. An account that isn't known or has no such field
  // is still offered the link.
  const isInstantOffered = canLinkInstantly ?? account?.isPlaidLinkEligible !== false;

  // This has to come before the next check, which would otherwise say that the account is gone
  // although the wallet wasn't read in full.
  if (settled && !account && isIncomplete) return <WalletNotLoaded />;
  if (settled) return <Page testID="verify-bank-options" {...settled} />;
  return (
    <Page
      testID="verify-bank-options"
      heading="Verify your bank account"
      description={
        account && `This helps make sure only you can pay from your account ending in ${account.achAccount}.`
      }
    >
      <Box gap="between-md">
        {isInstantOffered && (
          <BankOptionBlock {...VERIFICATION_OPTIONS.plaid} isDisabled={isLinking} onPress={() => void openBankLink()}>
            <PlaidLogo />
          </BankOptionBlock>
        )}
        <BankOptionBlock
          {...VERIFICATION_OPTIONS.manual}
          isDisabled={isLinking}
          onPress={() => navigateTo('VerifyBankAccount', { accountId, onVerificationPassed: finish })}
        />
        <BankOptionBlock
          {...VERIFICATION_OPTIONS.card}
          isDisabled={isLinking}
          // Whoever adds a card in place of the account goes on to pay with it.
          onPress={() =>
            navigation.replace('AddPaymentScreenV2', { scopes: ['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD'] })
          }
        />
      </Box>
    </Page>
  );
}

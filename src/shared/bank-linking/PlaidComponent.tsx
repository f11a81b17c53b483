import { PressTarget } from '@kit/controls/press/PressTarget';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { DefaultAccountPrompt } from './DefaultAccountPrompt';
import { type BankLinkOptions, useBankLink } from './use-bank-link';

interface Props extends BankLinkOptions {
  accessibilityLabel?: string;
  children: ReactNode;
}

/** Turns what it holds into the button that opens the bank-linking kit. */
export function PlaidComponent({ accessibilityLabel, children, ...options }: Props) {
  const { isLinking, newAccount, openBankLink, dismissNewAccount } = useBankLink(options);
  return (
    <>
      <PressTarget
        aria-label={accessibilityLabel}
        onPress={() => void openBankLink()}
        isDisabled={isLinking}
        style={isLinking && styles.linking}
      >
        {children}
      </PressTarget>
      <DefaultAccountPrompt account={newAccount} onClose={dismissNewAccount} />
    </>
  );
}

const styles = StyleSheet.create({ linking: { opacity: 0.5 } });

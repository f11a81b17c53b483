import { DefaultAccountPrompt } from '@app/shared/bank-linking/DefaultAccountPrompt';
import { useBankLink } from '@app/shared/bank-linking/use-bank-link';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { isAndroid } from '@core/services/config/platform-facts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { PlaidLogo } from '../PlaidLogo';
import { BankOptionBlock } from '../parts/BankOptionBlock';

/**
 * An Android phone gives the sheet a fixed part of its height, too little on a small one. Elsewhere the sheet is as high as
 * its content, which larger text can make higher than the screen.
 */
function Fitting({ children }: { children: ReactNode }) {
  const { top, bottom } = useZelkSafeInsets();
  const { height } = useWindowDimensions();
  const hasLargerText = useHasLargerText();
  if (!isAndroid && !hasLargerText) return children;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      nestedScrollEnabled
      style={{ maxHeight: height - top }}
      contentContainerStyle={{ paddingBottom: bottom }}
    >
      {children}
    </ScrollView>
  );
}

/** The two ways in which a bank account comes into the wallet. */
export default function AddBankScreen() {
  const { navigation } = useZelkNavigation();
  const goBack = useLateGoBack();
  const { isLinking, newAccount, openBankLink, dismissNewAccount } = useBankLink({
    promptDefaultAccount: true,
    onClose: goBack,
  });
  return (
    <Fitting>
      <Box
        testID="add-bank"
        bg="element/background/surface"
        gap="between-lg"
        pt="padding-7xl"
        pb="padding-7xl"
        style={styles.page}
      >
        <Heading.Lg>Add a bank account</Heading.Lg>
        <BankOptionBlock
          icon="bank-regular"
          title="Sign in to your bank"
          description="Connect instantly and pay right away."
          isInstant
          isDisabled={isLinking}
          onPress={() => void openBankLink()}
        >
          <PlaidLogo />
        </BankOptionBlock>
        <BankOptionBlock
          icon="pencil-simple-regular"
          title="Enter account numbers"
          description="Verification can take up to two business days."
          isDisabled={isLinking}
          onPress={() => navigation.replace('AddPaymentScreenV2', { scopes: ['ACH'] })}
        />
        <DefaultAccountPrompt account={newAccount} onClose={dismissNewAccount} />
      </Box>
    </Fitting>
  );
}

const styles = StyleSheet.create({ page: { paddingHorizontal: LAYOUT.body['margin-standard'] } });

import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { useIsFocused } from '@react-navigation/native';
import { closeLinkingSheets, useLinkingSheets } from '../linking-sheets';
import { usePartnerLinking } from '../use-partner-linking';
import { PromptSheet } from './PromptSheet';

/** The enrollment sheet and its error sheet. Every screen that starts a linking shows these. */
export function LinkingSheets({ partner }: { partner: LoyaltyPartnerRecord }) {
  const { open, errorMessage } = useLinkingSheets();
  const isFocused = useIsFocused();
  const { startLinking, enroll } = usePartnerLinking(partner);
  return (
    <>
      <PromptSheet
        show={isFocused && open === 'enrollment'}
        close={closeLinkingSheets}
        title={transferPartnerStrings.ENROLL_OR_LINK}
        text={`Link your ${partner.name} account to transfer points. The name on it must match your Zelk account.`}
        action={{ content: 'I have an account', onPress: startLinking }}
        secondaryAction={partner.enrollmentUrl ? { content: 'Join for free', onPress: enroll } : undefined}
      />
      <PromptSheet
        show={isFocused && open === 'error'}
        close={closeLinkingSheets}
        title="We couldn’t link your account"
        text={errorMessage}
        action={{ content: transferPartnerStrings.TRY_RELINK, onPress: startLinking }}
        secondaryAction={{ content: 'Not now', onPress: closeLinkingSheets }}
      />
    </>
  );
}

import { PromptSheet } from '@app/shared/sheets/PromptSheet';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { closeLinkingSheets, dismissLoyaltyEnrollmentSheet, useLinkingSheets } from '../linking-sheets';
import { usePartnerLinking } from '../use-partner-linking';

/** The enrollment sheet and its error sheet. Every screen that starts a linking shows these. */
export function LinkingSheets({ partner }: { partner: LoyaltyPartnerRecord }) {
  const { open, errorMessage, lpid = partner.lpid } = useLinkingSheets();
  const isFocused = useIsFocused();
  const { startLinking, enroll } = usePartnerLinking(partner);
  // Left open by Back, a sheet would greet the member on the next partner's page.
  useEffect(() => closeLinkingSheets, []);
  useEffect(() => (isFocused ? dismissLoyaltyEnrollmentSheet : undefined), [isFocused]);
  return (
    <>
      <PromptSheet
        show={isFocused && open === 'enrollment'}
        close={closeLinkingSheets}
        title={transferPartnerStrings.ENROLL_OR_LINK}
        text={`Link your account with ${partner.name} to transfer points. The name on it must match your Zelk account.`}
        action={{ content: 'I have an account', onPress: startLinking }}
        secondaryAction={partner.enrollmentUrl ? { content: 'Join for free', onPress: enroll } : undefined}
      />
      <PromptSheet
        show={isFocused && open === 'error' && lpid === partner.lpid}
        close={closeLinkingSheets}
        title="We couldn’t link your account"
        text={errorMessage}
        action={{ content: transferPartnerStrings.TRY_RELINK, onPress: startLinking }}
        secondaryAction={{ content: 'Not now', onPress: closeLinkingSheets }}
      />
    </>
  );
}

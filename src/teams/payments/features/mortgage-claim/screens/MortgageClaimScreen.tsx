import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { LoanMatchPopup } from '../parts/loan-match';
import MortgageClaimInvitePreview from '../parts/MortgageClaimInvitePreview';
import { useClaimBlockStatus } from '../use-claim-status';
import { useServicerSignIn } from '../use-servicer-sign-in';

export default function MortgageClaimScreen() {
  const goBack = useNavigationGoBack();
  const status = useClaimBlockStatus();
  const { isLoading, isBlocked } = status;
  const { isSigningIn, signIn } = useServicerSignIn();
  return (
    <Page title="Connect your mortgage">
      {isLoading ? <LoadingRowGroup count={3} /> : <MortgageClaimInvitePreview status={status} />}
      {!isLoading && (
        <RowGroup>
          {!isBlocked && (
            <LinkRow
              icon="lock-regular"
              title="Already have a UWM login?"
              note={isSigningIn ? 'Signing in…' : 'Sign in with UWM to connect your loan'}
              onPress={signIn}
            />
          )}
          <LinkRow
            icon="bank-regular"
            title="Have a different lender?"
            note="Add your address, then choose how to pay"
            onPress={goBack}
          />
        </RowGroup>
      )}
      {!isLoading && !isBlocked && <LoanMatchPopup />}
    </Page>
  );
}

import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { useGetInvitePreviewQuery } from '@core/features/mortgage/requests';
import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useReturnToRent } from '../../../parts/use-return-to-rent';
import MortgageClaimInvitePreview from '../parts/MortgageClaimInvitePreview';
import { MORTGAGE_CLAIM_ELIGIBLE_COPY } from '../texts';
import { useClaimBlockStatus } from '../use-claim-status';

const INVITATION = {
  title: MORTGAGE_CLAIM_ELIGIBLE_COPY.primary.title,
  text: MORTGAGE_CLAIM_ELIGIBLE_COPY.primary.description,
};

function Claim() {
  const status = useClaimBlockStatus();
  return status.isLoading ? <LoadingRowGroup count={3} /> : <MortgageClaimInvitePreview status={status} />;
}

/** Opened from the servicer's invitation, also by a borrower who isn't signed in. The code itself grants nothing. */
export default function MortgageInviteScreen({ route }: ScreenProps<'MortgageInvite'>) {
  const { inviteCode } = route.params;
  const query = useGetInvitePreviewQuery({ inviteCode }, { skip: !inviteCode });
  const returnToRent = useReturnToRent();
  const isInvalid = !inviteCode || isNotFound(query.error);
  return (
    <Page title="Your UWM invitation">
      {isInvalid ? (
        <EmptyState
          icon="envelope-regular"
          title="This invitation is no longer valid"
          text="If you haven’t connected your loan yet, you can do it when you add your home."
          action={{ label: 'Got it', onPress: returnToRent }}
        />
      ) : (
        <QueryView query={query} errorTitle="We couldn’t load your invitation" loading={<LoadingRowGroup count={3} />}>
          {({ firstName, address }) => (
            <>
              <RowGroup>
                <ItemRow
                  mask
                  icon="house-line-regular"
                  title={firstName ? `Welcome, ${firstName}` : 'Welcome'}
                  note={address ? `For your loan at ${address}` : 'For your UWM loan'}
                />
              </RowGroup>
              <MembersOnly invitation={INVITATION}>
                <Claim />
              </MembersOnly>
            </>
          )}
        </QueryView>
      )}
    </Page>
  );
}

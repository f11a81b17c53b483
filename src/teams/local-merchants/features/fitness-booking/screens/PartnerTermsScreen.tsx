import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { normalizeBrandName } from '@core/features/fitness/brands';
import { useAcceptMemberTermsMutation } from '@core/features/fitness/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { fitnessBookingApi, useGetFitnessPartnerAccountQuery } from '../requests';

/** The studio's terms for its members, which it wants accepted before the first booking. */
export default function PartnerTermsScreen({ route }: ScreenProps<'SCTermsAndConditionsScreen'>) {
  const { brand } = route.params;
  const name = normalizeBrandName(brand);
  const dispatch = useAppDispatch();
  const goBack = useLateGoBack();
  const account = useGetFitnessPartnerAccountQuery({ brand });
  const [acceptTerms, { isLoading, error }] = useAcceptMemberTermsMutation();
  const terms = account.currentData?.termsToAccept;

  async function accept(agreementId: string) {
    const { updateQueryData, invalidateTags } = fitnessBookingApi.util;
    const result = await acceptTerms({ brand, agreementId });
    // There may be newer terms, or these were accepted elsewhere.
    if (result.error) return void dispatch(invalidateTags(['FitnessPartnerAccount']));
    goBack();
    // The member may go on before the account has been read again.
    dispatch(
      updateQueryData('getFitnessPartnerAccount', { brand }, (known) => {
        known.termsToAccept = undefined;
      }),
    );
    dispatch(invalidateTags(['FitnessPartnerAccount']));
  }

  return (
    <Page
      testID="fitness-partner-terms"
      heading={terms?.title}
      description={terms && `${name} asks everyone who books with them to accept these.`}
      footer={
        terms && (
          <>
            <ErrorText>{error && getErrorMessage(error, 'We couldn’t save that. Please try again.')}</ErrorText>
            <Button
              content="Accept and continue"
              size="large"
              behavior="fill"
              isLoading={isLoading}
              onPress={() => void accept(terms.agreementId)}
            />
          </>
        )
      }
    >
      <QueryView query={account} errorTitle="We couldn’t load the terms">
        {() =>
          terms ? (
            <Markdown>{terms.text}</Markdown>
          ) : (
            <EmptyState
              icon="check-circle-regular"
              title="You’ve accepted the current terms"
              action={{ label: 'Continue', onPress: goBack }}
            />
          )
        }
      </QueryView>
    </Page>
  );
}

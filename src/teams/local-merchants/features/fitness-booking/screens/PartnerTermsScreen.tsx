import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { normalizeBrandName } from '@core/features/fitness/brands';
import { useAcceptMemberTermsMutation } from '@core/features/fitness/requests';
import { useAppDispatch } from '@core/features/store/hooks';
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
  const [acceptTerms] = useAcceptMemberTermsMutation();
  const { run, isRunning, error } = useInlineTask(
    `We couldn’t save your acceptance of ${name}’s terms. Please try again.`,
  );
  const terms = account.currentData?.termsToAccept;

  async function accept(agreementId: string) {
    const { updateQueryData, invalidateTags } = fitnessBookingApi.util;
    try {
      await acceptTerms({ brand, agreementId }).unwrap();
      goBack();
      // The member may go on before the account has been read again.
      dispatch(
        updateQueryData('getFitnessPartnerAccount', { brand }, (known) => {
          known.termsToAccept = undefined;
        }),
      );
    } finally {
      // Also if they are refused: there may be newer terms, or these were accepted elsewhere.
      dispatch(invalidateTags(['FitnessPartnerAccount']));
    }
  }

  return (
    <Page
      testID="fitness-partner-terms"
      heading={terms?.title}
      description={terms && `${name} asks everyone who books with them to accept these.`}
      footer={
        terms && (
          <>
            <ErrorText>{error}</ErrorText>
            <Button
              content="Accept and continue"
              size="large"
              behavior="fill"
              isLoading={isRunning}
              onPress={() => void run(() => accept(terms.agreementId))}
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

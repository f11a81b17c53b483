import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { formatDob, orderDob } from '@app/teams/consumer/features/card-application/form-rules';
import { DateOfBirthField } from '@app/teams/consumer/features/card-application/parts/fields';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useFormDraft } from '@core/features/store/form-drafts';
import { WalletCardProductEnum } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { formatEmail } from '@kit/controls/text-entries/entry-formats';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useWatch } from 'react-hook-form';
import { useGetAuthorizedUsersQuery } from '../requests';
import { type AuthorizedUserFormValues, isEligibleUnder18AuthorizedUser, MINIMUM_AGE, personSchema } from '../rules';
import { useQueryError, useSaveInvitation } from '../use-authorized-users';

export default function AuthorizedUserFormScreen({ route }: ScreenProps<'AuthorizedUserFormScreen'>) {
  const { cardId, source, editingInvitationId, cardDesign } = route.params;
  const { navigateTo, goBack } = useZelkNavigation();
  const showReceipt = useReceipt();
  const { getErrorMessage } = useQueryError();
  const { zelkCards } = useWallet();
  const saveInvitation = useSaveInvitation(cardId);
  // Already cached: an invitation is opened for editing from the list, or from the person's page.
  const edited = useGetAuthorizedUsersQuery({ cardId }).currentData?.find(
    ({ invitationId }) => invitationId === editingInvitationId,
  );
  const isOnboarding = source === 'onboarding';
  const { draft, save: keep, clear } = useFormDraft<{ person: AuthorizedUserFormValues }>(`authorized_user:${cardId}`);

  async function save(formValues: AuthorizedUserFormValues) {
    try {
      await saveInvitation(formValues, editingInvitationId);
    } catch (error) {
      return { message: getErrorMessage(error, 'Failed to create invitation. Please try again.').message };
    }
    clear();
    showReceipt(undefined, () => {
      goBack();
      // Going back has kept what was typed.
      clear();
    });
    return undefined;
  }

  const form = useZodForm({
    schema: personSchema,
    defaultValues: {
      firstName: edited?.firstName ?? '',
      lastName: edited?.lastName ?? '',
      dateOfBirth: formatDob(orderDob(edited?.dateOfBirth ?? '')),
      email: edited?.email ?? '',
      ...(!editingInvitationId && draft?.person),
    },
    async onSubmit(values) {
      if (isOnboarding) return save(values);
      clear();
      const product = zelkCards.find(({ uuid }) => uuid === cardId)?.cardProduct;
      const params = { cardId, formValues: values, source, editingInvitationId };
      // The other cards come in one design. With it, the review would lead back to a step that they don't have.
      if (product === WalletCardProductEnum.ZELK_MC_CARDLESS_ELBRIN)
        navigateTo('AuthorizedUserCardDesignScreen', { ...params, formValues: { ...values, cardDesign } });
      else navigateTo('AuthorizedUserReviewScreen', params);
      return undefined;
    },
  });
  // They may look up what an authorized user can do. One who is on the list is corrected from there.
  useKeptDraft(editingInvitationId ? undefined : () => keep({ person: form.getValues() }));
  const dateOfBirth = useWatch({ control: form.control, name: 'dateOfBirth' });
  const isMinor = useClock(() => isEligibleUnder18AuthorizedUser(dateOfBirth));

  return (
    <Page
      testID="authorized-user-form"
      heading={editingInvitationId ? 'Edit their details' : 'Who are you adding?'}
      description={`Use their legal name. They must be at least ${MINIMUM_AGE}.`}
      footer={<SubmitButton form={form} content={isOnboarding ? 'Save' : 'Continue'} />}
    >
      <Box gap="between-md">
        <FormTextField form={form} name="firstName" label="First name" autoComplete="off" autoCapitalize="words" />
        <FormTextField form={form} name="lastName" label="Last name" autoComplete="off" autoCapitalize="words" />
        <DateOfBirthField form={form} name="dateOfBirth" />
        <FormTextField
          form={form}
          name="email"
          label={isMinor ? 'Email (optional)' : 'Email'}
          helperText={isMinor ? 'Users under 18 don’t get an invite. You’ll activate their card.' : undefined}
          inputMode="email"
          autoComplete="off"
          autoCapitalize="none"
          format={formatEmail}
        />
      </Box>
      <Secondary.Sm>You’re responsible for everything an authorized user charges to your account.</Secondary.Sm>
    </Page>
  );
}

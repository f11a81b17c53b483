/*
 * Links a partner account from details the member types in: account number, first name and last
 * name. The schema cleans the input, and the submit handler compares the name with the member's
 * own before it sends anything. It then runs two requests in order, since the second needs the
 * membershipId that the first returns. Each failure comes back as a message for the form, which
 * stays open; success is tracked and closes the linking screens.
 */
import {
  TransferPartnerScreens,
  TransferPartnersTrackingEvents,
} from '@core/constants/analytics-events/transfer-partner-events';
import {
  useCompletePointsMembershipLinkingMutation,
  useValidatePointsMembershipMutation,
} from '@core/features/transfer-partners/requests';
import { doesAccountNameMatch } from '@core/features/transfer-partners/rules';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useUser } from '@core/features/user/use-user';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { format } from '@core/services/errors/zelk-error';
import { withoutSeparators } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import * as z from '@platform/validation/zod.ahead';
import { sanitizeInput } from '@travel/travelers/names';
import { PartnerLoader } from '../parts/PartnerLoader';
import { useCloseLinking } from '../use-partner-linking';
import { isLinkMissing, LINK_FAILED, useSettledLink } from '../use-settled-link';

const SCREEN = TransferPartnerScreens.POINTS_CREDENTIAL_CATCHER;

const NOT_OWN_NAME =
  'You can only link an account that’s in your own name. If your name has changed, update it in both accounts first.';

/**
 * Each transform runs before its refine, so the check sees the cleaned value. Input that cleaning
 * reduces to an empty string is refused just like an empty field, and onSubmit receives the
 * cleaned values.
 */
const schema = z.object({
  memberId: z.string().transform(withoutSeparators).refine(Boolean, 'Enter your account number'),
  // The partner looks for the name as it has it, without an iPhone's curly apostrophes.
  firstName: z.string().transform(sanitizeInput).refine(Boolean, 'Enter your first name'),
  lastName: z.string().transform(sanitizeInput).refine(Boolean, 'Enter your last name'),
});

function CredentialForm({ partner }: { partner: PartnerContent }) {
  const { lpid: lpId, partnerType } = partner;
  const user = useUser();
  const close = useCloseLinking(partner);
  const { trackSuccess } = useEventTracking();
  const { handleError, handleSoftError } = useErrorHandler();
  const [validateMembership] = useValidatePointsMembershipMutation();
  const [completeLinking] = useCompletePointsMembershipLinkingMutation();
  const settleLink = useSettledLink(lpId);
  // Shared by both kinds of error report. The toast is off because the form shows the returned
  // message itself.
  const report = { trackingScreen: SCREEN, additionalMetadata: { lpId }, shouldShowToast: false };

  // Reports a failed request and returns the message in the shape onSubmit has to give back. The
  // error's own message is used only if format finds a human-readable one; otherwise the member
  // reads LINK_FAILED.
  function fail(error: unknown) {
    const { humanReadableMessage, message } = format(error);
    const errorMessage = humanReadableMessage ? message : LINK_FAILED;
    handleError({
      ...report,
      error,
      errorMessage,
      trackingCode: TransferPartnersTrackingEvents.POINTS_DOT_COM_MEMBERSHIP_LINKING_ERROR,
    });
    return { message: errorMessage };
  }

  // The names start out as the profile has them but stay editable, because the partner may spell
  // them differently. A missing name becomes an empty string, which the schema refuses until it is
  // filled in.
  const form = useZodForm({
    schema,
    defaultValues: { memberId: '', firstName: user.firstName ?? '', lastName: user.lastName ?? '' },
    async onSubmit(credentials) {
      // The typed name is compared with the profile, not with anything the partner returned. This
      // comes before the first request, so a name that doesn't match never reaches the partner.
      const isSamePerson = doesAccountNameMatch({
        zelkFirstName: user.firstName,
        zelkLastName: user.lastName,
        partnerFirstName: credentials.firstName,
        partnerLastName: credentials.lastName,
      });
      if (!isSamePerson) return { message: NOT_OWN_NAME };

      const validation = await validateMembership({ lpId, ...credentials });
      if (validation.error) return fail(validation.error);
      // A reply can succeed and still hold no id. Without one there is nothing to complete, so
      // this is reported as a soft error and the form stays open.
      const membershipId = validation.data?.membershipId;
      if (!membershipId) {
        handleSoftError({
          ...report,
          trackingCode: TransferPartnersTrackingEvents.POINTS_CREDENTIAL_ERRORNO_MEMBERSHIP_ID,
        });
        return { message: LINK_FAILED };
      }
      // The request is started here and its promise is handed to settleLink, whose result is what
      // counts below.
      const { data, error } = await settleLink(completeLinking({ membershipId }));
      if (error) return fail(error);
      // A reply without an error may still lack the link, so this check has to come before success
      // is tracked.
      if (isLinkMissing(data)) return { message: LINK_FAILED };

      const metadata = { lpId, partnerType, screen: SCREEN };
      void trackSuccess({ code: TransferPartnersTrackingEvents.SUCCESSFULLY_LINKED_TO_PARTNER, metadata });
      // Only an explicit false holds back the toast; true and a missing value both show it. With
      // false, the success is still tracked and the screen still closes.
      if (data?.isRegistered !== false) showToast({ title: transferPartnerStrings.ACCOUNT_LINKED, type: 'positive' });
      close();
      // No message means that the submission went through.
      return undefined;
    },
  });

  return (
    <Page
      leave="close"
      heading={`Link ${partner.shortName}`}
      description={`Enter your details as they appear on your ${partner.name} account.`}
      footer={<SubmitButton form={form} content={transferPartnerStrings.LINK_ACCOUNT} />}
    >
      <Box gap="between-md">
        <FormTextField form={form} name="memberId" label="Account number" autoCapitalize="characters" />
        <FormTextField form={form} name="firstName" label="First name" autoComplete="given-name" />
        <FormTextField form={form} name="lastName" label="Last name" autoComplete="family-name" />
      </Box>
    </Page>
  );
}

export default function PointsCredentialCatcherScreen({ route }: ScreenProps<'PointsCredentialCatcher'>) {
  return (
    <PartnerLoader recordId={route.params.recordId}>{(partner) => <CredentialForm partner={partner} />}</PartnerLoader>
  );
}

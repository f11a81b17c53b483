import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useReturnToRent, useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { OONMortgageEvents, OONMortgageScreens } from '@core/constants/analytics-events/payments-housing-events';
import type { Biller } from '@core/features/bill-pay/types';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { useProperty } from '@core/features/residence/use-property';
import { useFormDraft } from '@core/features/store/form-drafts';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { withoutSeparators } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { unmaskEntry } from '@kit/controls/text-entries/entry-formats';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import * as z from '@platform/validation/zod.ahead';
import { View } from 'react-native';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { MortgageVerificationFAQ } from '../parts/MortgageVerificationFAQ';
import { useCreateLenderLoanMutation, useGetBillerQuery } from '../requests';
import type { OonRppsLoanRequest } from '../rules';
import { useLenderCopy } from '../texts';

const HEADING = 'Verify your loan number';
const CONNECTED = 'Your loan is connected';

/** Nothing where the length of the lender's numbers isn't known. */
const lengthOf = ({ loanNumberLength }: Biller) => (loanNumberLength ? `${loanNumberLength}-digit ` : '');

const schemaFor = (biller: Biller) =>
  z
    .object({
      loanNumber: z
        .string()
        .refine(
          (text) => new RegExp(`^\\d{${biller.loanNumberLength ?? '1,'}}$`).test(withoutSeparators(text)),
          `Enter your ${lengthOf(biller)}loan number`,
        ),
      repeated: z.string(),
      monthlyPayment: z.string(),
    })
    .refine(({ loanNumber, repeated }) => withoutSeparators(loanNumber) === withoutSeparators(repeated), {
      path: ['repeated'],
      error: 'The loan numbers don’t match',
    });

const EMPTY = { loanNumber: '', repeated: '', monthlyPayment: '' };

function LoanForm({ biller }: { biller: Biller }) {
  const copy = useLenderCopy();
  const showConfirmation = useShowConfirmation();
  const returnToRent = useReturnToRent();
  const { unitUuid } = useProperty();
  const { addPaymentMethod } = useCurrentPaymentHome();
  const [createLoan] = useCreateLenderLoanMutation();
  const { draft, save, clear } = useFormDraft<typeof EMPTY>(`loan:${unitUuid}:${biller.id}`);

  async function verify(request: OonRppsLoanRequest): Promise<undefined> {
    const { id: loanId } = await createLoan(request).unwrap();
    await addPaymentMethod('RPPS');
    clear();
    if (loanId) {
      showConfirmation('MortgageSetupComplete', { loanId }, CONNECTED);
      return;
    }
    // The Rent tab reads the loans again, and lists the new one.
    showToast({ title: CONNECTED, type: 'positive' });
    returnToRent();
  }

  const form = useZodForm({
    schema: schemaFor(biller),
    defaultValues: draft ?? EMPTY,
    async onSubmit({ loanNumber, monthlyPayment }) {
      if (!unitUuid) return undefined;
      const amount = unmaskEntry('currency', monthlyPayment);
      const request: OonRppsLoanRequest = {
        billerDirectoryId: biller.id,
        loanAccountNumber: withoutSeparators(loanNumber),
        suggestedPaymentAmount: amount ? Number(amount) : undefined,
        unitId: unitUuid,
      };
      return verify(request).catch((error: unknown) => {
        trackPaymentEvent(ZelkEventType.ERROR, {
          code: OONMortgageEvents.OON_MORTGAGE_LOAN_CREATE_FAILED,
          screen: OONMortgageScreens.OON_MORTGAGE_VERIFY_LOAN,
          metadata: {
            billerDirectoryId: biller.id,
            hasMethodLoanId: Boolean(request.methodLoanId),
            hasSuggestedPaymentAmount: request.suggestedPaymentAmount !== undefined,
          },
        });
        const message = getErrorMessage(error, copy.createLoanError);
        showErrorBanner(message);
        return { message };
      });
    },
  });
  // They may go back to check the lender's name against their statement.
  useKeptDraft(() => save(form.getValues()));

  return (
    <Page
      testID="verify-loan"
      heading={HEADING}
      description={`Enter the ${lengthOf(biller)}number on your ${biller.name} statement.`}
      footer={<SubmitButton form={form} content="Verify loan" />}
    >
      <View {...replayClass(true)}>
        <Box gap="between-md">
          <FormTextField form={form} name="loanNumber" label="Loan number" inputMode="numeric" autoComplete="off" />
          <FormTextField
            form={form}
            name="repeated"
            label="Confirm loan number"
            inputMode="numeric"
            autoComplete="off"
          />
          <FormTextField form={form} name="monthlyPayment" label="Monthly payment (optional)" type="currency" />
        </Box>
      </View>
      <MortgageVerificationFAQ />
    </Page>
  );
}

function VerifyYourLoanNumberScreen({ route }: ScreenProps<'VerifyYourLoanNumber'>) {
  const biller = useGetBillerQuery(route.params.billerDirectoryId);
  if (biller.currentData) return <LoanForm biller={biller.currentData} />;
  return (
    <Page heading={HEADING}>
      <QueryView query={biller} errorTitle="We couldn’t load your lender" />
    </Page>
  );
}

export default withBillPayHome(VerifyYourLoanNumberScreen);

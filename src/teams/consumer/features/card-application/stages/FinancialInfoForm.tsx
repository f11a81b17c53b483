/*
 * Collects income, housing cost, income source and SSN digits, sends them to the service and moves
 * on to PERSONAL_INFO. Fields start from the saved application, overlaid with a local draft that
 * keepEntries stores and a successful save clears. The SSN stays out of that draft and of the
 * request state in the store. It begins as four digits, and one particular error code switches the
 * form to the full number for the next attempt.
 */
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { useFormDraft } from '@core/features/store/form-drafts';
import { CardApplicationEvents, trackButtonClick } from '@core/features/zelk-card/application-events';
import type { CardMoney } from '@core/features/zelk-card/types';
import { getQueryError } from '@core/services/errors/readers';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { type Form, FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import { useState } from 'react';
import { useController, useFormState } from 'react-hook-form';
import { View } from 'react-native';
import { useApplication, useStageContent } from '../ApplicationProvider';
import { type FinancesValues, financesSchema, INCOME_SOURCE_OPTIONS, toFinances, toFinancialInfo } from '../form-rules';
import { ApplicationStageBase, ApplicationStageContent } from '../parts/ApplicationStageBase';
import { FieldError } from '../parts/fields';
import { useApplicationDispatch, zelkCardApplicationApi } from '../requests';

/**
 * No saved amount gives an empty field, not a zero.
 */
const entryOf = (money?: CardMoney) =>
  money ? toCurrencyString(money.amount, { onlyPreserveExistingDecimals: true }) : '';

function IncomeSourceField({ form }: { form: Form<FinancesValues> }) {
  // Chips aren't a text input, so the field is bound by hand: onChange stores the option's id, and
  // the error is shown below the chips.
  const { field, fieldState } = useController({ control: form.control, name: 'incomeSource' });
  return (
    <Box gap="between-sm">
      <Strong.Xxs>Main source of income</Strong.Xxs>
      <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
        {INCOME_SOURCE_OPTIONS.map(({ id, label }) => (
          <ChipSelect key={id} content={label} isSelected={id === field.value} onPress={() => field.onChange(id)} />
        ))}
      </Box>
      <FieldError message={fieldState.error?.message} />
    </Box>
  );
}

export function FinancialInfoForm() {
  const dispatch = useApplicationDispatch();
  const { createApplicationData, applicationId, updateApplication, setStage } = useApplication();
  // Also for a member who leaves the application to look at the cards again.
  const { draft, save, clear } = useFormDraft<Omit<FinancesValues, 'ssn'>>('card_application');
  const primaryCta = useStageContent()?.primaryCta ?? 'Continue';
  // Drives the schema, the label and the length limit together, so they must keep reading this one
  // flag. Once true, it stays so until the form unmounts.
  const [asksForFullSsn, setAsksForFullSsn] = useState(false);
  const saved = createApplicationData?.applicationData?.financialInfo;

  // Order matters in the defaults: the draft is spread over the saved values, so unsent entries
  // win, and ssn comes last so that it starts empty whatever precedes it.
  const form = useZodForm<FinancesValues, FinancesValues>({
    schema: financesSchema(asksForFullSsn),
    defaultValues: {
      income: entryOf(saved?.totalAnnualIncome),
      housing: entryOf(saved?.monthlyMortgageOrRentPayment),
      incomeSource: saved?.incomeSource ?? '',
      ...draft,
      ssn: '',
    },
    async onSubmit(values) {
      trackButtonClick(CardApplicationEvents.CONFIRM_USER_DETAILS);
      const args = { applicationId, financialInfo: toFinancialInfo(values) };
      const { data, error } = await dispatch(
        zelkCardApplicationApi.endpoints.submitFinancialInfo.initiate(args, { track: false }),
      );
      if (data) {
        clear();
        // Uses toFinances rather than toFinancialInfo, because the FinancialInfo type adds the SSN
        // to the finances.
        updateApplication(data, { financialInfo: toFinances(values) });
        setStage('PERSONAL_INFO');
        return undefined;
      }
      const { code, message } = getQueryError(error, 'We couldn’t save your details. Please try again.');
      // Other errors keep the form as it is and give a message for the whole form; this one is
      // tied to the SSN field.
      if (code !== 'SSN_VALIDATION_LIMIT_EXCEEDED') return { message };
      askForFullSsn();
      return { message, field: 'ssn' as const };
    },
  });
  // The untracked mutation leaves no loading state to read, so the busy sign comes from the form
  // itself.
  const { isSubmitting } = useFormState({ control: form.control });
  function keepEntries() {
    const { ssn, ...entered } = form.getValues();
    save(entered);
  }
  useKeptDraft(keepEntries);

  function askForFullSsn() {
    setAsksForFullSsn(true);
    // The last four digits are no start of the full number, so the field is emptied. From then on
    // its format keeps nine digits instead of four: 123-45-6789 becomes 123456789, where before it
    // was cut to 1234.
    form.setValue('ssn', '');
  }

  return (
    <ApplicationStageBase
      isBusy={isSubmitting}
      beforeBack={keepEntries}
      actionRail={<SubmitButton form={form} content={primaryCta} />}
    >
      <ApplicationStageContent>
        <View {...replayClass(true)} style={{ gap: 16 }}>
          <FormTextField form={form} name="income" type="currency" label="Total annual income" placeholder="$0" />
          <FormTextField form={form} name="housing" type="currency" label="Monthly rent or mortgage" placeholder="$0" />
          <IncomeSourceField form={form} />
          <FormTextField
            form={form}
            name="ssn"
            inputMode="numeric"
            label={asksForFullSsn ? 'Social Security number' : 'Last 4 digits of your SSN'}
            helperText="We use this only to verify your identity and credit."
            format={(text) => text.replace(/\D/g, '').slice(0, asksForFullSsn ? 9 : 4)}
            secureTextEntry
          />
        </View>
      </ApplicationStageContent>
    </ApplicationStageBase>
  );
}

import { getErrorMessage } from '@core/services/errors/error-checks';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { showToast } from '@kit/toasts/show-toast';
import * as z from '@platform/validation/zod.ahead';
import { BuyHomeTrackingEvents, trackHomeAction } from '../events';
import { FormChipField, FormRadioField, requiredChoice } from '../parts/form-fields';
import type { SheetControl } from '../parts/sheet-control';
import { useSubmitPrescreeningQuestionnaireMutation } from '../requests';
import type { PrescreeningSubmission } from '../types';

export const YES_OR_NO = [
  { id: 'NO', label: 'No' },
  { id: 'YES', label: 'Yes' },
];
const TIMEFRAMES = [
  { id: 'WITHIN_3_MONTHS', label: 'Within 3 months' },
  { id: '3_TO_6_MONTHS', label: '3–6 months' },
  { id: '6_TO_12_MONTHS', label: '6–12 months' },
  { id: 'BROWSING', label: 'Just browsing' },
];
const LANGUAGES = ['English', 'Spanish', 'Mandarin', 'Other'].map((label) => ({ id: label.toUpperCase(), label }));

const schema = z.object({
  timeframe: requiredChoice('Choose when you want to buy'),
  language: requiredChoice(),
  needsFinancing: requiredChoice('Choose whether you’d like help with financing').transform(
    (answer) => answer === 'YES',
  ),
});

interface Props extends Pick<PrescreeningSubmission, 'eventType'>, Pick<SheetControl, 'close'> {
  onSubmit?: (answers: z.infer<typeof schema>) => void;
}

function Questionnaire({ eventType, onSubmit, close }: Props) {
  const [submitQuestionnaire] = useSubmitPrescreeningQuestionnaireMutation();
  const form = useZodForm({
    schema,
    defaultValues: { timeframe: '', language: 'ENGLISH', needsFinancing: '' },
    async onSubmit(answers) {
      const { error } = await submitQuestionnaire({
        preScreeningQuestionnaire: {
          buyingTimeline: answers.timeframe,
          languagePreference: answers.language,
          needsFinancingHelp: answers.needsFinancing,
        },
        eventType,
      });
      if (error) {
        console.warn('Failed to submit prescreening questionnaire:', error);
        const title = getErrorMessage(error, 'Something went wrong. Please try again.');
        showToast({ title, type: 'negative', animationType: 'TOP' });
        return { message: title };
      }
      trackHomeAction(BuyHomeTrackingEvents.SEND_TO_AGENT, { eventType });
      onSubmit?.(answers);
      close();
      showToast({ title: 'An agent will reach out to you shortly', type: 'positive', animationType: 'TOP' });
      return undefined;
    },
  });
  return (
    <>
      <FormChipField form={form} name="timeframe" label="When do you want to buy?" choices={TIMEFRAMES} />
      <FormChipField form={form} name="language" label="Preferred language" choices={LANGUAGES} />
      <FormRadioField
        form={form}
        name="needsFinancing"
        label="Would you like help with financing?"
        choices={YES_OR_NO}
        columnCount={2}
      />
      <SubmitButton form={form} content="Send to agent" />
    </>
  );
}

export function PrescreeningSheet({ ref, ...props }: Props & SheetControl) {
  return (
    <TitledSheet
      ref={ref}
      close={props.close}
      title="Request sent"
      description="Three quick answers help us match you with the right agent."
    >
      <Questionnaire {...props} />
    </TitledSheet>
  );
}

import { formatDigits } from '@app/shared/forms/digits';
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { useFormDraft } from '@core/features/store/form-drafts';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { STATES } from '@core/services/format/us-states';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { FieldPair } from '@kit/layout/FieldPair';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { Secondary } from '@kit/screen/text';
import { showToast } from '@kit/toasts/show-toast';
import * as z from '@platform/validation/zod.ahead';
import { useState } from 'react';
import { FormNumberField } from '../../../parts/FormNumberField';
import {
  FormChipField,
  FormSelectField,
  requiredChoice,
  toDigits,
  wholeNumber,
} from '../../buy-a-home/parts/form-fields';
import { useGetBuyingPowerProfileQuery } from '../../buy-a-home/requests';
import { BrokerContact } from '../parts/BrokerContact';
import { useSubmitBrokerLeadMutation } from '../requests';
import { type MatchedBroker, mapFormFieldsToRequest, mapResponseToMatchedBroker } from '../rules';

const RESIDENCE_TYPES = [
  { id: 'PRIMARY', label: 'Primary home' },
  { id: 'SECONDARY', label: 'Second home' },
  { id: 'INVESTMENT', label: 'Investment' },
];
const JOURNEY_STATES = [
  { id: 'RESEARCHING', label: 'Researching' },
  { id: 'TOURING', label: 'Touring homes' },
  { id: 'MAKING_OFFERS', label: 'Making offers' },
  { id: 'UNDER_CONTRACT', label: 'Under contract' },
];
const SCORE_RANGES = ['800+', '750-799', '700-749', '650-699', '300-649'].map((id) => ({
  id,
  label: id.replace('-', '–'),
}));
const EMPLOYMENT = [
  { id: 'EMPLOYED', label: 'Employed' },
  { id: 'SELF_EMPLOYED', label: 'Self-employed' },
  { id: 'RETIRED', label: 'Retired' },
  { id: 'NOT_EMPLOYED', label: 'Not employed' },
];

const schema = z.object({
  zipCode: z.string().regex(/^\d{5}$/, 'Enter 5 digits'),
  state: requiredChoice('Choose a state'),
  estimatedPurchasePriceDollars: wholeNumber(25_000, 50_000_000, 'Enter a price from $25,000 to $50,000,000'),
  residenceType: requiredChoice(),
  journeyState: requiredChoice('Choose where you are in the process'),
  estimatedCreditScoreRange: requiredChoice('Choose your credit score'),
  employmentStatus: requiredChoice('Choose your employment'),
  borrowerIncomeDollars: wholeNumber(0, 100_000_000, 'Enter your yearly income before taxes'),
});

/** For the form, which keeps the reason at its button. */
function tellFailure(title: string) {
  showToast({ title, type: 'negative', animationType: 'TOP' });
  return { message: title };
}

export default function FindBrokerScreen() {
  const { navigation } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { data: profile } = useGetBuyingPowerProfileQuery();
  const [submitBrokerLead] = useSubmitBrokerLeadMutation();
  const [broker, setBroker] = useState<MatchedBroker>();
  const { draft, save, clear } = useFormDraft<z.input<typeof schema>>('find_broker');

  async function handleSubmitBrokerLead({ zipCode, state, ...answers }: z.infer<typeof schema>) {
    const lead = mapFormFieldsToRequest({ ...answers, zipAndState: [zipCode, state] });
    const { data, error } = await submitBrokerLead(lead);
    if (!data)
      return tellFailure(getErrorMessage(error, "We're experiencing technical difficulties. Please try again."));
    if (!data.id) return tellFailure("We don't have brokers in your area yet.");
    clear();
    setBroker(mapResponseToMatchedBroker(data));
    return undefined;
  }

  const form = useZodForm({
    schema,
    defaultValues: {
      zipCode: '',
      state: '',
      estimatedPurchasePriceDollars: '',
      residenceType: 'PRIMARY',
      journeyState: '',
      estimatedCreditScoreRange: '',
      employmentStatus: '',
      ...draft,
      borrowerIncomeDollars: draft?.borrowerIncomeDollars || toDigits(profile?.annualIncome),
    },
    onSubmit: handleSubmitBrokerLead,
  });
  // They may look up a home’s price in between.
  useKeptDraft(broker ? undefined : () => save(form.getValues()));

  if (broker) {
    return (
      <ResultPage
        status="success"
        title="Meet your mortgage expert"
        text="Share a few documents to get preapproved faster."
        action={{ label: 'Upload documents', onPress: () => navigation.replace('MortgageExpert') }}
        onDone={goBack}
      >
        <BrokerContact broker={broker} />
      </ResultPage>
    );
  }
  return (
    <Page
      testID="find-broker"
      heading="Find a mortgage expert"
      description="Tell us about the home you want and we’ll match you with a licensed broker."
      footer={<SubmitButton form={form} content="Find my expert" />}
    >
      <FieldPair>
        <FormTextField form={form} name="zipCode" label="ZIP code" inputMode="numeric" format={formatDigits(5)} />
        <FormSelectField form={form} name="state" label="State" choices={STATES} />
      </FieldPair>
      <FormNumberField form={form} name="estimatedPurchasePriceDollars" label="Estimated price" prefix="$" />
      <FormNumberField form={form} name="borrowerIncomeDollars" label="Annual income" prefix="$" />
      <FormChipField form={form} name="residenceType" label="How will you use the home?" choices={RESIDENCE_TYPES} />
      <FormChipField form={form} name="journeyState" label="Where are you in the process?" choices={JOURNEY_STATES} />
      <FormChipField form={form} name="estimatedCreditScoreRange" label="Credit score" choices={SCORE_RANGES} />
      <FormChipField form={form} name="employmentStatus" label="Employment" choices={EMPLOYMENT} />
      <Secondary.Xs>We’ll share these answers with your broker. This won’t affect your credit score.</Secondary.Xs>
    </Page>
  );
}

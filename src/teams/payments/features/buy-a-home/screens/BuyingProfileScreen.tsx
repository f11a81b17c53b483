import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { FormSwitchRow } from '@kit/screen/FormSwitchRow';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { showToast } from '@kit/toasts/show-toast';
import * as z from '@platform/validation/zod.ahead';
import { useWatch } from 'react-hook-form';
import { FormNumberField } from '../../../parts/FormNumberField';
import { BuyHomeTrackingEvents, trackHomeAction } from '../events';
import { FormSelectField, toDigits } from '../parts/form-fields';
import { annualIncomeSchema, PROFILE_NOT_SAVED } from '../parts/profile-pieces';
import { useGetBuyingPowerProfileQuery, useUpdateBuyingPowerProfileMutation } from '../requests';
import { formatRoundedDollars } from '../rules';
import type { BuyingPowerProfile } from '../types';

const COMFORTABLE_DTI = 0.36;

/** A range is stored as its lowest score. */
const SCORE_RANGES = [
  { id: '780', label: '780 or higher' },
  { id: '740', label: '740–779' },
  { id: '700', label: '700–739' },
  { id: '660', label: '660–699' },
  { id: '620', label: '620–659' },
  { id: '580', label: 'Below 620' },
];

const findScoreRange = (score?: number | null) =>
  score ? (SCORE_RANGES.find(({ id }) => Number(id) <= score) ?? SCORE_RANGES.at(-1)) : undefined;

const schema = z
  .object({
    annualIncome: annualIncomeSchema,
    liabilitiesSum: z
      .string()
      .transform(Number)
      .refine((amount) => amount <= 1_000_000, 'Enter what you pay each month, not your total balance'),
    usesExperian: z.boolean(),
    score: z.string(),
  })
  .refine(({ usesExperian, score }) => usesExperian || score !== '', {
    path: ['score'],
    message: 'Choose your credit score',
  });

/** What the income leaves for a mortgage once debts are paid. */
function IncomeFactor({ annualIncome, debts }: { annualIncome: number; debts: number }) {
  if (!annualIncome) return null;
  const budget = Math.max(0, Math.floor((annualIncome / 12) * COMFORTABLE_DTI - debts));
  return (
    <RowGroup>
      <ItemRow
        icon="calculator-regular"
        title={`About ${formatRoundedDollars(budget)}/mo. is comfortable`}
        note="Lenders like housing and debts to stay within 36% of your income."
      />
    </RowGroup>
  );
}

function ProfileForm({ profile }: { profile: BuyingPowerProfile }) {
  const goBack = useLateGoBack();
  const [updateProfile] = useUpdateBuyingPowerProfileMutation();
  const { manualFicoScore, experianFicoScore } = profile;
  const form = useZodForm({
    schema,
    defaultValues: {
      annualIncome: toDigits(profile.annualIncome),
      liabilitiesSum: toDigits(profile.liabilitiesSum),
      usesExperian: Boolean(experianFicoScore) && !manualFicoScore,
      score: findScoreRange(manualFicoScore)?.id ?? '',
    },
    async onSubmit({ usesExperian, score, ...amounts }) {
      const { error } = await updateProfile({ ...amounts, manualFicoScore: usesExperian ? null : Number(score) });
      if (error) return { message: getErrorMessage(error, PROFILE_NOT_SAVED) };
      if (!profile.annualIncome) trackHomeAction(BuyHomeTrackingEvents.COMPLETE_BUYING_PROFILE_GATE);
      showToast({ title: 'Buying profile saved', type: 'positive' });
      goBack();
    },
  });
  const [annualIncome, debts, usesExperian] = useWatch({
    control: form.control,
    name: ['annualIncome', 'liabilitiesSum', 'usesExperian'],
  });
  return (
    <Page
      testID="buying-profile"
      leave="close"
      heading="Buying profile"
      description="We use this to personalize the monthly payment on every home."
      footer={<SubmitButton form={form} content="Save profile" />}
    >
      <FormNumberField
        form={form}
        name="annualIncome"
        label="Annual income"
        prefix="$"
        helperText="Before taxes, including anyone you’re buying with"
      />
      <FormNumberField
        form={form}
        name="liabilitiesSum"
        label="Monthly debt payments"
        prefix="$"
        helperText="Car loans, student loans and card minimums, not payments for the home you’re leaving"
      />
      {Boolean(experianFicoScore) && (
        <RowGroup>
          <FormSwitchRow
            form={form}
            name="usesExperian"
            title="Use my Experian score"
            note={`Your FICO score is ${experianFicoScore}`}
          />
        </RowGroup>
      )}
      {!usesExperian && <FormSelectField form={form} name="score" label="Credit score" choices={SCORE_RANGES} />}
      <IncomeFactor annualIncome={Number(annualIncome)} debts={Number(debts)} />
      <Secondary.Xs>This isn’t a loan application and won’t affect your credit score.</Secondary.Xs>
    </Page>
  );
}

export default function BuyingProfileScreen() {
  const query = useGetBuyingPowerProfileQuery();
  if (query.data) return <ProfileForm profile={query.data} />;
  return (
    <Page leave="close" heading="Buying profile">
      <QueryView query={query} errorTitle="We couldn’t load your buying profile" />
    </Page>
  );
}

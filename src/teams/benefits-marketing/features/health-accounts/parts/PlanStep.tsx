import { TpaLogoImage } from '@app/teams/benefits-marketing/features/reimbursements/parts/TpaLogoImage';
import { externalLinks } from '@core/features/legal-documents/external-links';
import type { TpaRecord } from '@core/features/pharmacy/types';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { type Form, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { ItemRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import * as z from '@platform/validation/zod.ahead';
import { type Details, toBeneficiaryProfile } from '../profile-fields';
import { nameOfPlanKind } from '../rules';
import { createSheetToastHandlers } from '../sheet-toasts';
import { useProfileRequest } from '../use-profile-request';
import { FormRadioGroup } from './form-controls';
import { HsaFsaCardRow } from './HsaFsaCardRow';

const { handleSheetSuccess, handleSheetError } = createSheetToastHandlers(showToast);

const KINDS: Record<string, { label: string; description: string }> = {
  hsa: { label: 'HSA', description: 'Health Savings Account' },
  fsa: { label: 'FSA', description: 'Flexible Spending Account' },
};

interface Plan {
  insuranceType: string;
}

const planSchema = z.object({ insuranceType: z.string().min(1, 'Choose your kind of plan') });
/** Nobody is asked where there is nothing to choose from. */
const settledPlanSchema = z.object({ insuranceType: z.string() });

/** Only an administrator with both kinds of plan leaves a question. */
export function InsuranceTypeSection({ tpa, form }: { tpa: TpaRecord; form: Form<Plan> }) {
  if (tpa.subTypes.length <= 1) return null;
  return (
    <Card>
      <Heading.Xs>Insurance type</Heading.Xs>
      <FormRadioGroup
        form={form}
        name="insuranceType"
        label="Insurance type"
        options={tpa.subTypes.map(({ insuranceType }) => ({
          value: insuranceType,
          ...(ownValue(KINDS, insuranceType) ?? { label: nameOfPlanKind(insuranceType) }),
        }))}
      />
    </Card>
  );
}

interface PlanFormOptions {
  tpa: TpaRecord;
  details: Details;
  onLinked: () => void;
}

/** Held above the steps, so that the chosen plan is still there after a look back at the details. */
export function usePlanForm({ tpa, details, onLinked }: PlanFormOptions) {
  const { linkAccount } = useProfileRequest();
  const [onlyKind] = tpa.subTypes.length === 1 ? tpa.subTypes : [];
  return useZodForm<Plan, Plan>({
    schema: tpa.subTypes.length > 1 ? planSchema : settledPlanSchema,
    defaultValues: { insuranceType: onlyKind?.insuranceType ?? '' },
    async onSubmit({ insuranceType }) {
      const profile = toBeneficiaryProfile(details);
      const failure = await linkAccount({ tpaId: tpa.tpaId, insuranceType: insuranceType || undefined, profile });
      if (failure) return failure;
      onLinked();
      return undefined;
    },
  });
}

interface Props {
  tpa: TpaRecord;
  form: Form<Plan>;
  onBack: () => void;
}

/** The member confirms their plan, and the account is linked. */
export function PlanStep({ tpa, form, onBack }: Props) {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page
      testID="health-provider-plan"
      heading="Confirm your plan"
      onLeave={onBack}
      footer={
        <>
          <SubmitButton form={form} content="Link account" />
          <Secondary.Xs style={{ textAlign: 'center' }}>
            By linking, you allow {tpa.name} to share your balance and claims with Zelk.
          </Secondary.Xs>
        </>
      }
    >
      <Card>
        <ItemRow
          leading={<TpaLogoImage logoUrl={tpa.logo} size={40} />}
          title={tpa.name}
          note="Benefits administrator"
        />
      </Card>
      <InsuranceTypeSection tpa={tpa} form={form} />
      <HsaFsaCardRow
        onPress={() => navigateTo('AddHsaFsaCard')}
        onConsentDetails={() => void openLink(externalLinks.Legal.HsaFsaReimbursementEConsent)}
        onToggleSuccess={handleSheetSuccess}
        onToggleError={handleSheetError}
      />
    </Page>
  );
}

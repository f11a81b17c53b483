import type { TpaRecord } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useFormDraft } from '@core/features/store/form-drafts';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useFormState } from 'react-hook-form';
import { DetailsStep, useKnownDetails } from '../parts/DetailsStep';
import { PlanStep, usePlanForm } from '../parts/PlanStep';
import { DEFAULT_FIELDS, type Details, getEntered } from '../profile-fields';
import { createSheetToastHandlers } from '../sheet-toasts';
import { useLeaveLinking } from '../use-go-to-wallet';

const { handleSheetSuccess } = createSheetToastHandlers(showToast);

function ProviderForm({ tpa }: { tpa: TpaRecord }) {
  // This screen and the search before it.
  const leave = useLeaveLinking(2);
  // As the form has offered them: the home may load later.
  const [offered] = useState(useKnownDetails());
  // They may go back to check who runs their plan.
  const { draft, save, clear } = useFormDraft<ReturnType<typeof getEntered>>(`health_account:${tpa.tpaId}`);
  const [details, setDetails] = useState<Details>({
    ...offered,
    ...draft,
    fields: { ...offered.fields, ...draft?.fields },
  });
  const [isConfirming, setIsConfirming] = useState(false);
  function finish() {
    clear();
    handleSheetSuccess('Account linked successfully');
    leave();
  }
  const planForm = usePlanForm({ tpa, details, onLinked: finish });
  const { isSubmitting } = useFormState({ control: planForm.control });

  function goBackToDetails() {
    // Only the plan's step shows a refusal.
    if (!isSubmitting) setIsConfirming(false);
  }
  // The device's back button leads back to the details, as the page's own does.
  useStepBack(isConfirming, goBackToDetails);

  function confirm(given: Details) {
    // A refusal was about the former details.
    planForm.clearErrors('root');
    setDetails(given);
    setIsConfirming(true);
    return undefined;
  }

  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      {isConfirming ? (
        <PlanStep tpa={tpa} form={planForm} onBack={goBackToDetails} />
      ) : (
        <DetailsStep
          heading="Find your plan"
          description={`${tpa.name} uses these details to match you with your account.`}
          keys={tpa.requiredFields ?? DEFAULT_FIELDS}
          details={details}
          onContinue={confirm}
          onLeft={(left) => save(getEntered(left, offered))}
        />
      )}
    </ThemeProvider>
  );
}

/** Links the member's account at one administrator. */
export default function HealthcareProviderFormScreen({ route }: ScreenProps<'HealthcareProviderForm'>) {
  const { listTPAsData: list, isListTPAsLoading, listTPAsError, refetchListTPAs } = useHsaFsaRTKQ();
  const tpa = list?.find(({ tpaId }) => tpaId === route.params.tpaId);
  if (tpa) return <ProviderForm tpa={tpa} />;
  if (isListTPAsLoading) {
    return (
      <Page>
        <LoadingRows />
      </Page>
    );
  }
  if (list) return <Page heading="We don’t know this administrator" />;
  return (
    <Page>
      <ErrorState title="We couldn’t load your administrator" onRetry={refetchListTPAs} error={listTPAsError} />
    </Page>
  );
}

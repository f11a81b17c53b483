import { createContext, type ReactNode, useContext, useState } from 'react';

export interface StepNavigation<Step extends string = string> {
  step: Step;
  goToStep: (step: Step) => void;
  /** Stays on the last step. */
  goToNextStep: () => void;
  /** False on the first step, where going back leaves the flow. */
  goToPreviousStep: () => boolean;
  resetNavigation: () => void;
}

const StepNavigationContext = createContext<StepNavigation | null>(null);

/** Holds which step of a flow is on screen. The gym sign-up and the spa booking each mount one with their steps. */
export function StepNavigationProvider({ steps, children }: { steps: readonly string[]; children: ReactNode }) {
  const first = steps[0] ?? '';
  const [step, setStep] = useState(first);
  const neighborOf = (current: string, offset: number) => steps[steps.indexOf(current) + offset];
  const value: StepNavigation = {
    step,
    goToStep: setStep,
    goToNextStep: () => setStep((current) => neighborOf(current, 1) ?? current),
    goToPreviousStep: () => {
      const previous = neighborOf(step, -1);
      if (previous) setStep(previous);
      return Boolean(previous);
    },
    resetNavigation: () => setStep(first),
  };
  return <StepNavigationContext value={value}>{children}</StepNavigationContext>;
}

export function useEquinoxNavigation<Step extends string = string>(): StepNavigation<Step> {
  const navigation = useContext(StepNavigationContext);
  if (!navigation) throw new Error('useEquinoxNavigation must be used within a StepNavigationProvider');
  return navigation as StepNavigation<string> as unknown as StepNavigation<Step>;
}

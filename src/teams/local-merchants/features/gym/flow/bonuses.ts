/*
 * Lists the bonuses a new member can choose from and runs the step that chooses one. The choice
 * stays local to `useSelectBonusStep` until the member continues; then it is stored in the flow's
 * data and the flow moves on.
 */
import { getBenefitSelection } from '@core/features/gym/rules';
import type { BenefitSelection } from '@core/features/gym/types';
import { useState } from 'react';
import type { SignUpData } from './sign-up-data';

export interface SignUpBonusOption {
  id: string;
  title: string;
  description: string;
  benefitSelection: BenefitSelection;
}

const bonus = (id: 'points' | 'spa' | 'training', title: string, description: string): SignUpBonusOption => ({
  id,
  title,
  description,
  benefitSelection: getBenefitSelection(id),
});

const BONUSES = [
  bonus('points', '10,000 Zelk Points', 'Added to your points balance right away.'),
  bonus('training', 'Personal training session', 'One complimentary session with a trainer at your club.'),
  bonus('spa', 'Complimentary spa session', 'Enjoy a complimentary service at The Spa.'),
];

/** Clubs that have no spa. */
const CLUBS_WITHOUT_SPA: readonly string[] = ['Equinox Riverside', 'Equinox Printworks'];

/**
 * The names must match exactly. "Equinox Riverside" gets points and training, and a name that
 * isn't in the list gets all three.
 */
export const getSignUpBonusesForClub = (clubName: string): SignUpBonusOption[] =>
  BONUSES.filter(({ id }) => id !== 'spa' || !CLUBS_WITHOUT_SPA.includes(clubName));

interface Options {
  stepData: Pick<SignUpData, 'selectedLocation' | 'selectedBonus'>;
  setSelectedBonus: (bonus: SignUpBonusOption) => void;
  goToNextStep: () => void;
}

export function useSelectBonusStep({ stepData, setSelectedBonus, goToNextStep }: Options) {
  // Starts from the stored bonus, so a member who comes back to the step finds the earlier choice.
  const [chosenId, setChosenId] = useState(stepData.selectedBonus?.id ?? null);
  const signUpBonuses = getSignUpBonusesForClub(stepData.selectedLocation?.name ?? '');
  // Looked up in the current club's list, so a bonus it doesn't offer can't be continued with,
  // even in the render before the id is cleared.
  const chosen = signUpBonuses.find(({ id }) => id === chosenId);
  // Another club may not offer the chosen bonus. Coming back to the first club must not bring it back either.
  if (chosenId !== null && !chosen) setChosenId(null);
  return {
    signUpBonuses,
    selectedBonusId: chosen?.id ?? null,
    handleSelectBonus: (id: string) => setChosenId(id),
    handleContinue() {
      if (!chosen) return;
      setSelectedBonus(chosen);
      goToNextStep();
    },
  };
}

import { Invitation } from '@app/teams/platform/features/home-tabs/parts/Invitation';

/** The status screens are open to guests, who have no progress to show. */
export const SignInToSeeStatus = () => (
  <Invitation title="See where you stand" text="Sign in to track your progress toward the next tier." />
);

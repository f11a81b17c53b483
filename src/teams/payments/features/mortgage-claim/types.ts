export interface MortgageClaimStatus {
  /** The service refuses new attempts for now. */
  blocked?: boolean;
  hasAttemptedClaim?: boolean;
  lastAttemptStatus?: string;
  lastAttemptErrorCode?: string;
  lastAttemptTime?: string;
  /** YYYY-MM-DD: the day from which a new attempt is allowed. */
  nextEligibleDate?: string | null;
}

/** The outcome of a claim, as a sign-up carries it. */
export interface MortgageSignupClaim {
  status?: string;
  claimError?: { code?: string; nextEligibleDate?: string | null };
}

export interface ClaimEligibleStep {
  id: string;
  number: string;
  title: string;
  description: string;
}

/** One lease whose payments are reported to the credit bureaus, as far as the account area shows it. */
export interface ReportedLease {
  id: string | number;
  streetAddress?: string;
  streetAddress2?: string;
  city?: string;
  state?: string;
  zipCode?: string;
  /** In dollars. */
  monthlyRent?: number;
  /** Day of the month. */
  dueDate?: number;
  leaseStartDate?: string;
  leaseEndDate?: string;
}

export interface StatusBenefit {
  id: string;
  benefitName: string;
  icon?: { url: string };
}

export interface DeclinedBenefit {
  id: string;
  benefit: { title: string; ctaText: string; heroImageUrl?: string };
}

/** What a member gives up with the account, beside points and payments. */
export interface ClosureSummary {
  statusBenefits: StatusBenefit[];
  declinedBenefits: DeclinedBenefit[];
  /** When the member asked to close the account; the closing takes a while. */
  requestedAt?: string;
}

import type { CardMoney } from './types';
import type { ApplicationStatus, CardDesign, CardlessStatus, CardProduct } from './vocabulary';

export interface ApplicantAddress {
  streetAddress?: string;
  apartmentSuiteEtc?: string;
  city?: string;
  state?: string;
  zipCode?: string;
}

export interface ApplicantDetails {
  firstName?: string;
  lastName?: string;
  /** YYYY-MM-DD */
  dateOfBirth?: string;
  currentAddress?: ApplicantAddress;
}

export interface Finances {
  totalAnnualIncome: CardMoney;
  monthlyMortgageOrRentPayment: CardMoney;
  incomeSource: string;
}

export interface CardOffer {
  offerId: string;
  creditLimit: CardMoney;
  annualFee: CardMoney;
  /** In percent. */
  purchaseApr: number;
}

export interface CardTerms {
  annualFee: CardMoney;
  purchaseApr: string;
}

export interface CardApplication {
  id: string;
  /** After a counteroffer, the edition that is offered. */
  cardProduct: CardProduct;
  /** Any other status means that the decision is still open. */
  status?: ApplicationStatus | (string & {});
  cardlessStatus?: CardlessStatus | (string & {});
  cardArtUrl?: string;
  /** What the member has entered so far. */
  applicationData?: ApplicantDetails & { cardDesign?: CardDesign; financialInfo?: Finances };
  /** From the member's profile. */
  prefilledData?: ApplicantDetails & { validPrefilledAddress?: boolean };
  /** The edition's general terms, shown before the application is submitted. */
  terms?: CardTerms;
  offer?: CardOffer;
}

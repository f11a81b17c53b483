/*
 * Picks the legal documents for certain screens out of the full list, each under the key it has
 * there. The addresses themselves are kept only in `externalLinks`, so a changed one arrives here
 * by itself. A test compares both lists and expects 28 entries here, so adding or removing one
 * means changing that number too.
 */
import { externalLinks } from './external-links';

/**
 * Read while the module loads, so `external-links` must not import this module in turn.
 */
const { Legal } = externalLinks;

/** The documents that card-linking and account screens show. */
export const legalTerms = {
  AlaskaTerms: Legal.AlaskaTerms,
  WalgreensTerms: Legal.WalgreensTerms,
  ZelkServicesTermsOfUse: Legal.ZelkServicesTermsOfUse,
  CardholderAgreement: Legal.CardholderAgreement,
  EarningTerms: Legal.EarningTerms,
  EvolveAgreement: Legal.EvolveAgreement,
  BillPayAgreement: Legal.BillPayAgreement,
  PrivacyPolicy: Legal.PrivacyPolicy,
  ReferralTerms: Legal.ReferralTerms,
  RentReportingTerms: Legal.RentReportingTerms,
  RewardsAndBenefits: Legal.RewardsAndBenefits,
  TermsConditions: Legal.TermsConditions,
  CreditTermsConditions: Legal.CreditTermsConditions,
  TermsCreditEducation: Legal.TermsCreditEducation,
  TermsApplicationBonus: Legal.TermsApplicationBonus,
  TermsStatementCredit: Legal.TermsStatementCredit,
  TermsMilestoneRewards: Legal.TermsMilestoneRewards,
  StudentLoansTerms: Legal.StudentLoansTerms,
  ZelkAgreement: Legal.ZelkAgreement,
  GuideToBenefits: Legal.GuideToBenefits,
  ImportantCreditTerms: Legal.ImportantCreditTerms,
  RewardsSummary: Legal.RewardsSummary,
  KnotPrivacyPolicy: Legal.KnotPrivacyPolicy,
  AlaskaNovVellora: Legal.AlaskaNovVellora,
  HsaFsaReimbursementTerms: Legal.HsaFsaReimbursementTerms,
  HsaFsaReimbursementEConsent: Legal.HsaFsaReimbursementEConsent,
  UnitedCardTerms: Legal.UnitedCardTerms,
  UnitedTerms: Legal.UnitedTerms,
} as const;

/*
 * Gathers the app's fixed destinations in one object, grouped by where they lead, and derives the
 * address of the privacy request form from it. Entries with a leading slash are completed when
 * they are opened. Those built from `outward` take their value from a setting of the build, or
 * from its fallback, and are put together once, when the module loads. `as const` makes the object
 * read-only for the type checker, but nothing is frozen at run time. `legalTerms` picks its
 * entries from the `Legal` group by key, so renaming a key there must be followed in that list.
 */
import { SUPPORT_EMAIL } from '@core/services/errors/message-tables';
import { SHORT_LINK_HOST } from '@core/services/navigation/link-settings';
import { outward } from './outward-hosts';

/**
 * Shared by `ImportantCreditTerms` and `RewardsSummary`, which point at the same page, the second
 * at a section of it, so a change of the path moves both. It stands outside the object because an
 * object literal can't refer to its own entries while it is being built. The slash is added here,
 * so the `bankDocuments` setting has to come without one at its end.
 */
const cardTerms = `${outward.bankDocuments}/credit-terms`;

/** The app's fixed ways out. A path is a page of the program's web site; `openLink` makes it a whole address. */
export const externalLinks = {
  app: {
    AppStore: outward.appStore,
    CardActivation: `${SHORT_LINK_HOST}/l/activate`,
    Dynamic: `${SHORT_LINK_HOST}/l/appstore`,
    GooglePlay: outward.playStore,
  },
  Legal: {
    BillPayAgreement: '/terms/billpay-authorization',
    ZelkPlatformTerms: '/terms/zelk-platform-terms-of-use',
    ZelkServicesTermsOfUse: '/terms/zelk-services-terms-of-use',
    CardholderAgreement: '/cardholder-agreement',
    CreditTermsConditions: '/terms/residentloyaltycredits',
    EarningTerms: '/terms/earn',
    EvolveAgreement: '/terms/evolve-customer-account-agreement',
    GiftCardRedemption: '/terms/gift-card-redemption-terms',
    Licenses: '/legal/licenses',
    PrivacyPolicy: `${outward.legalDocuments}/policies`,
    ReferralTerms: '/terms/referrals',
    RentReportingTerms: '/terms/rent-credit-reporting-terms-conditions',
    RewardsAndBenefits: '/terms/rewards-and-benefits',
    StudentLoansTerms: '/terms/student-loans',
    TermsApplicationBonus: '/terms/DOapplicationbonus',
    TermsConditions: '/terms/',
    TermsCreditEducation: '/terms/zelk-rewards-credit-education-services-terms-conditions',
    TermsCredits: '/terms/credits',
    TermsMilestoneRewards: '/terms/milestone-rewards',
    TermsStatementCredit: '/terms/pwp-statementcredit',
    UnitedCardTerms: '/terms/united-card',
    UnitedTerms: '/terms/united',
    AlaskaTerms: '/terms/atmos-card',
    FlyingBlueTerms: '/terms/flyingblue-card',
    WalgreensTerms: '/terms/walgreens',
    ZelkAgreement: `${outward.bankDocuments}/card-agreement`,
    GuideToBenefits: `${outward.bankDocuments}/guide-to-benefits`,
    ImportantCreditTerms: cardTerms,
    RewardsSummary: `${cardTerms}#rewardssummary`,
    ZelkCashTerms: '/terms/zelk-cash',
    ZelkCardOfferTerms: '/terms/zelk-card-offer-terms',
    RatesAndFees: outward.ratesAndFees,
    KnotPrivacyPolicy: outward.knotPrivacyPolicy,
    AlaskaNovVellora: '/terms/alaska-nov-vellora',
    HsaFsaReimbursementTerms: '/terms/fsa-hsa-reimbursement-terms-conditions',
    HsaFsaReimbursementEConsent: '/terms/fsa-hsa-reimbursement-e-consent',
    LivbleTermsOfUse: `${outward.livbleDocuments}/terms-of-use.pdf`,
    LivblePrivacyPolicy: `${outward.livbleDocuments}/privacy-policy.pdf`,
    LivbleLeadBankPrivacyPolicy: `${outward.livbleDocuments}/lead-bank-privacy-policy.pdf`,
  },
  pages: {
    ZelkProtect: '/editorial/post/zelk-protect',
    Careers: '/careers',
    JoinZelkCorvanta: outward.partnerProperties,
    Newsroom: outward.newsroom,
    Reviews: '/reviews',
  },
  social: {
    Facebook: outward.facebook,
    Instagram: outward.instagram,
    LinkedIn: outward.linkedIn,
    Twitter: outward.twitter,
    YouTube: outward.youTube,
  },
  support: {
    Contact: `${outward.helpCenter}/requests/new`,
    /** An address, no link. */
    Email: SUPPORT_EMAIL,
    HelpCenter: outward.helpCenter,
    Phone: outward.supportPhone,
    RentRewardsAccount: `${outward.helpCenter}/articles/rent-rewards-account`,
  },
} as const;

/** The form in which a member asks what is known of them, or asks to forget it. */
export const PRIVACY_REQUEST_FORM = `${externalLinks.Legal.PrivacyPolicy}?modal=take-control`;

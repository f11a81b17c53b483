/** The card service's enumerations. Each value equals its name, except for `ChannelMethod`. */

const enumeration = <const Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Key in Name]: Key };

export const CardProduct = enumeration('SAPREL', 'TOLVO', 'ELBRIN');
export type CardProduct = keyof typeof CardProduct;

export const CardStatus = enumeration('ACTIVE', 'FROZEN');
export type CardStatus = keyof typeof CardStatus;

export const AccountStatus = enumeration('ACTIVE', 'DELINQUENT');
export type AccountStatus = keyof typeof AccountStatus;

export const UserActionType = enumeration(
  'SETUP_PIN',
  'KNOT_LINK_CARD',
  'CONFIGURE_BANK_ACCOUNT',
  'ADD_AUTHORIZED_USER',
);
export type UserActionType = keyof typeof UserActionType;

export const CardDesign = enumeration('STANDARD_PACKAGING', 'MIRROR');
export type CardDesign = keyof typeof CardDesign;

export const CardTreatment = enumeration('WALLET_UPSELL');
export type CardTreatment = keyof typeof CardTreatment;

export const WalletBanner = enumeration('UPSELL');
export type WalletBanner = keyof typeof WalletBanner;

export const CardReplacementReason = enumeration('LOST', 'STOLEN', 'OTHER');
export type CardReplacementReason = keyof typeof CardReplacementReason;

export const ShippingSpeed = enumeration('STANDARD', 'PRIORITY', 'OVERNIGHT');
export type ShippingSpeed = keyof typeof ShippingSpeed;

export const PaymentAmountType = enumeration(
  'MINIMUM_PAYMENT_DUE',
  'STATEMENT_BALANCE',
  'CURRENT_BALANCE',
  'FIXED_AMOUNT',
);
export type PaymentAmountType = keyof typeof PaymentAmountType;

export const AutopayPaymentAmountType = enumeration('MINIMUM_PAYMENT_DUE', 'STATEMENT_BALANCE', 'FIXED_AMOUNT');
export type AutopayPaymentAmountType = keyof typeof AutopayPaymentAmountType;

export const DisputeFlowType = enumeration('CHATBOT', 'WEBVIEW');
export type DisputeFlowType = keyof typeof DisputeFlowType;

export const TransactionStatusDto = enumeration('PENDING', 'SETTLED');
export type TransactionStatusDto = keyof typeof TransactionStatusDto;

export const PointsPaymentUseCase = enumeration('TRANSACTION_PWP');
export type PointsPaymentUseCase = keyof typeof PointsPaymentUseCase;

export const BalanceTransferPlan = enumeration('UNSPECIFIED', 'PLAN_STANDARD', 'PLAN_A10_M12_F0', 'PLAN_TESTING_1');
export type BalanceTransferPlan = keyof typeof BalanceTransferPlan;

export const BalanceTransferStatus = enumeration(
  'UNSPECIFIED',
  'CREATED',
  'SUBMISSION_PENDING',
  'INITIATED',
  'POSTED',
  'RETURNED',
  'FAILED',
);
export type BalanceTransferStatus = keyof typeof BalanceTransferStatus;

export const BalanceTransferRail = enumeration('UNSPECIFIED', 'ACH_PUSH', 'CHECK');
export type BalanceTransferRail = keyof typeof BalanceTransferRail;

export const InvitationStatus = enumeration('UNSENT', 'ON_HOLD', 'PENDING', 'PENDING_REVIEW', 'ACCEPTED', 'CANCELLED');
export type InvitationStatus = keyof typeof InvitationStatus;

export const ApplicationStatus = enumeration(
  'DRAFT',
  'DECLINED',
  'APPROVED',
  'APPROVED_PENDING_ACCEPTANCE',
  'APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE',
);
export type ApplicationStatus = keyof typeof ApplicationStatus;

export const CardlessStatus = enumeration('CREDIT_FROZEN_OR_LOCKED_FILE', 'IDENTITY_VERIFICATION_REVIEW');
export type CardlessStatus = keyof typeof CardlessStatus;

export const ThreeXPointsCategory = enumeration('DINING', 'GROCERY');
export type ThreeXPointsCategory = keyof typeof ThreeXPointsCategory;

export const RedemptionStatus = enumeration('ACTIVE', 'PAUSED');
export type RedemptionStatus = keyof typeof RedemptionStatus;

export const EntitlementType = enumeration('UNLIMITED', 'LIMITED');
export type EntitlementType = keyof typeof EntitlementType;

export const ChannelMethod = { PUSH: 'push', SMS: 'sms', EMAIL: 'email' } as const;
export type ChannelMethod = (typeof ChannelMethod)[keyof typeof ChannelMethod];

export const CardSettingKey = {
  EARN_OPTION: 'rewards.earn_option',
  /** Present while a change waits for the next statement period. */
  NEXT_EARN_OPTION: 'rewards.next_earn_option',
  THREE_X_CATEGORY: 'rewards.3x_category',
} as const;

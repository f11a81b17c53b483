/** The card service's enumerations. Each value equals its name, except for `ChannelMethod`. */

import { enumOf } from '@core/services/utilities/enum-of';

export const CardProduct = enumOf('SAPREL', 'TOLVO', 'ELBRIN');
export type CardProduct = keyof typeof CardProduct;

export const CardStatus = enumOf('ACTIVE', 'FROZEN');
export type CardStatus = keyof typeof CardStatus;

export const AccountStatus = enumOf('ACTIVE', 'DELINQUENT');
export type AccountStatus = keyof typeof AccountStatus;

export const UserActionType = enumOf('SETUP_PIN', 'KNOT_LINK_CARD', 'CONFIGURE_BANK_ACCOUNT', 'ADD_AUTHORIZED_USER');
export type UserActionType = keyof typeof UserActionType;

export const CardDesign = enumOf('STANDARD_PACKAGING', 'MIRROR');
export type CardDesign = keyof typeof CardDesign;

export const CardTreatment = enumOf('WALLET_UPSELL');
export type CardTreatment = keyof typeof CardTreatment;

export const WalletBanner = enumOf('UPSELL');
export type WalletBanner = keyof typeof WalletBanner;

export const CardReplacementReason = enumOf('LOST', 'STOLEN', 'OTHER');
export type CardReplacementReason = keyof typeof CardReplacementReason;

export const ShippingSpeed = enumOf('STANDARD', 'PRIORITY', 'OVERNIGHT');
export type ShippingSpeed = keyof typeof ShippingSpeed;

export const PaymentAmountType = enumOf('MINIMUM_PAYMENT_DUE', 'STATEMENT_BALANCE', 'CURRENT_BALANCE', 'FIXED_AMOUNT');
export type PaymentAmountType = keyof typeof PaymentAmountType;

export const AutopayPaymentAmountType = enumOf('MINIMUM_PAYMENT_DUE', 'STATEMENT_BALANCE', 'FIXED_AMOUNT');
export type AutopayPaymentAmountType = keyof typeof AutopayPaymentAmountType;

export const DisputeFlowType = enumOf('CHATBOT', 'WEBVIEW');
export type DisputeFlowType = keyof typeof DisputeFlowType;

export const TransactionStatusDto = enumOf('PENDING', 'SETTLED');
export type TransactionStatusDto = keyof typeof TransactionStatusDto;

export const PointsPaymentUseCase = enumOf('TRANSACTION_PWP');
export type PointsPaymentUseCase = keyof typeof PointsPaymentUseCase;

export const BalanceTransferPlan = enumOf('UNSPECIFIED', 'PLAN_STANDARD', 'PLAN_A10_M12_F0', 'PLAN_TESTING_1');
export type BalanceTransferPlan = keyof typeof BalanceTransferPlan;

export const BalanceTransferStatus = enumOf(
  'UNSPECIFIED',
  'CREATED',
  'SUBMISSION_PENDING',
  'INITIATED',
  'POSTED',
  'RETURNED',
  'FAILED',
);
export type BalanceTransferStatus = keyof typeof BalanceTransferStatus;

export const BalanceTransferRail = enumOf('UNSPECIFIED', 'ACH_PUSH', 'CHECK');
export type BalanceTransferRail = keyof typeof BalanceTransferRail;

export const InvitationStatus = enumOf('UNSENT', 'ON_HOLD', 'PENDING', 'PENDING_REVIEW', 'ACCEPTED', 'CANCELLED');
export type InvitationStatus = keyof typeof InvitationStatus;

export const ApplicationStatus = enumOf(
  'DRAFT',
  'DECLINED',
  'APPROVED',
  'APPROVED_PENDING_ACCEPTANCE',
  'APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE',
);
export type ApplicationStatus = keyof typeof ApplicationStatus;

export const CardlessStatus = enumOf('CREDIT_FROZEN_OR_LOCKED_FILE', 'IDENTITY_VERIFICATION_REVIEW');
export type CardlessStatus = keyof typeof CardlessStatus;

export const ThreeXPointsCategory = enumOf('DINING', 'GROCERY');
export type ThreeXPointsCategory = keyof typeof ThreeXPointsCategory;

export const RedemptionStatus = enumOf('ACTIVE', 'PAUSED');
export type RedemptionStatus = keyof typeof RedemptionStatus;

export const EntitlementType = enumOf('UNLIMITED', 'LIMITED');
export type EntitlementType = keyof typeof EntitlementType;

export const ChannelMethod = { PUSH: 'push', SMS: 'sms', EMAIL: 'email' } as const;
export type ChannelMethod = (typeof ChannelMethod)[keyof typeof ChannelMethod];

export const CardSettingKey = {
  EARN_OPTION: 'rewards.earn_option',
  /** Present while a change waits for the next statement period. */
  NEXT_EARN_OPTION: 'rewards.next_earn_option',
  THREE_X_CATEGORY: 'rewards.3x_category',
} as const;

import type { CardholderRole } from '@core/features/wallet/vocabulary';
import type {
  AccountStatus,
  CardDesign,
  CardProduct,
  CardStatus,
  CardTreatment,
  ChannelMethod,
  TransactionStatusDto,
  UserActionType,
  WalletBanner,
} from './vocabulary';

/** In dollars. The service may send the amount as text; `moneySchema` turns it into a number. */
export interface CardMoney {
  amount: number;
  currencyCode: string;
}

export interface ZelkCard {
  /** The `uuid` of the same card in the wallet. A replacement gets a new one. */
  cardId: string;
  /** An owner's card and those of their authorized users share it. */
  accountId: string;
  cardStatus: CardStatus;
  cardProduct: CardProduct;
  cardDesign: CardDesign;
  /** Read it with `isAuthorizedUsersCard`. */
  role?: keyof typeof CardholderRole;
  nameOnCard?: string;
  cardNumberLast4?: string;
  cardImageUrl?: string;
  /** Whether the physical card has been activated. The virtual number works before that. */
  isActivated?: boolean;
  /** An authorized user's spending limit, and what is left of it this month. */
  monthlyLimit?: CardMoney;
  monthlyAvailable?: CardMoney;
}

export interface CardAccount {
  accountId: string;
  accountStatus: AccountStatus;
  /** Includes pending purchases. */
  currentBalance: CardMoney;
  creditLimit?: CardMoney;
  availableCredit?: CardMoney;
  /** The last statement's balance, and what is left of it after payments and credits. */
  statementBalance: CardMoney;
  remainingStatementBalance: CardMoney;
  minimumPaymentDue: CardMoney;
  /** The part of the minimum payment that is late. */
  overdueAmount?: CardMoney;
  purchaseAprPct?: number;
  /** YYYY-MM-DD; absent before the first statement. */
  paymentDueDate?: string;
  /** YYYY-MM-DD */
  nextStatementDate: string;
  /** A change of the earn option takes effect at once. */
  isInGracePeriod: boolean;
}

/** Dates are YYYY-MM-DD. */
export interface CardStatement {
  statementId: string;
  startDate: string;
  endDate: string;
  dueDate: string;
  previousBalance: CardMoney;
  purchases: CardMoney;
  paymentsAndCredits: CardMoney;
  statementBalance: CardMoney;
  minimumPayment: CardMoney;
}

export interface CardAccountAttributes {
  isActiveCardholder?: boolean;
  /** Older apps open the application in a web view. */
  cardApplicationMinAppVersion?: string;
  upsellPlacements?: string[];
  wallet?: { cardTreatment?: CardTreatment; banner?: WalletBanner };
}

export interface CardAccountSetting {
  key: string;
  value: string;
}

export interface CardProductDesign {
  cardDesign: CardDesign;
  cardImageUrl: string;
  designName?: string;
  designOptionsDetails?: string;
  selectorImageUrl?: string;
  selectorSubText?: string;
  selectorSubTextColor?: string;
  orderCost?: CardMoney;
  isAvailable?: boolean;
}

export interface AuthorizedUserDetails {
  benefits?: { disclosureTitle?: string; disclosureLink?: string }[];
  feeDisclosureTitle?: string;
  feeDisclosureLink?: string;
}

export interface CardProductList {
  products: { cardProduct: CardProduct; designs: CardProductDesign[]; authorizedUserDetails?: AuthorizedUserDetails }[];
}

export interface UserAction {
  cardId: string;
  actionType: UserActionType;
}

export interface TransactionBenefit {
  name: string;
  icon?: string;
  /** Points, or dollars when there is a `currencyCode`. */
  amount?: number | null;
  currencyCode?: string;
}

export interface CardTransaction {
  transactionId: string;
  /** "PAYMENT" for a payment to the account; anything else is a purchase or a credit. */
  type: string;
  status: TransactionStatusDto;
  /** Negative for a payment or a credit. */
  amount: CardMoney;
  merchant?: { name?: string; rawName?: string; category?: string };
  description: string;
  createdAt: string;
  updatedAt?: string;
  benefitsEligible?: boolean;
  pointsPaymentEligible?: boolean;
  isCoveredWithPoints?: boolean;
  isDisputed?: boolean;
  benefits?: TransactionBenefit[];
  card?: { nameOnCard?: string; auTransaction?: boolean };
}

export interface NotificationPreference {
  notificationId: string;
  title: string;
  description: string;
  /** A mandatory channel is on whatever `enabled` says. */
  channels: { method: ChannelMethod; enabled: boolean; mandatory: boolean }[];
  /** Numeric values are whole dollars. */
  customFields?: Record<string, { label: string; value: unknown }>;
}

export interface SpendBoostStatus {
  /** A `RedemptionStatus` while a boost runs. */
  status?: string;
  eligibleCardIds?: string[];
  totalDollarsSpent?: number;
  redemptionsUsedThisPeriod?: number;
  maxRedemptionsPerPeriod?: number;
}

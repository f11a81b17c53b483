import {
  checkIsBankAccount,
  checkIsWalletCreditCard,
  selectAlaskaCard,
  selectDebitCard,
  selectPartnerCardUno,
  selectUnitedCard,
  selectZelkV2Card,
} from '@core/features/wallet/item-tests';
import {
  ALASKA_CARD_POINTS_MULTIPLIER,
  PARTNER_CARD_UNO_POINTS_MULTIPLIER,
  UNITED_CARD_POINTS_MULTIPLIER,
} from '@core/features/wallet/partner-cards';
import type { WalletAccount } from '@core/features/wallet/types';

/** What rent earns by debit card or bank account, whatever its amount. */
export const MAX_ALLOWED_POINTS_RENT = 250;

export const ZELK_CARD_POINTS_MULTIPLIER = 1;
export const AMEX_CARD_POINTS_MULTIPLIER = 0.5;
export const DEFAULT_CARD_POINTS_MULTIPLIER = 0.5;
export const ALASKA_CARD_POINTS_UNIT = 'Alaska miles';
export const UNITED_CARD_POINTS_UNIT = 'United miles';
export const PARTNER_CARD_UNO_POINTS_UNIT = '';
export const ZELK_CARD_POINTS_UNIT = 'points';
export const AMEX_CARD_POINTS_UNIT = 'points';
export const DEFAULT_CARD_POINTS_UNIT = 'points';

export interface RentRewards {
  multiplier: number;
  unit: string;
  /** The fee earns as well. */
  calculateIncludeFee: boolean;
}

export const RENT_REWARDS_BY_CARD_TYPE = {
  ALASKA: { multiplier: ALASKA_CARD_POINTS_MULTIPLIER, calculateIncludeFee: true, unit: ALASKA_CARD_POINTS_UNIT },
  UNITED: { multiplier: UNITED_CARD_POINTS_MULTIPLIER, calculateIncludeFee: true, unit: UNITED_CARD_POINTS_UNIT },
  PARTNER_UNO: {
    multiplier: PARTNER_CARD_UNO_POINTS_MULTIPLIER,
    calculateIncludeFee: true,
    unit: PARTNER_CARD_UNO_POINTS_UNIT,
  },
  ZELK: { multiplier: ZELK_CARD_POINTS_MULTIPLIER, calculateIncludeFee: false, unit: ZELK_CARD_POINTS_UNIT },
  AMEX: { multiplier: AMEX_CARD_POINTS_MULTIPLIER, calculateIncludeFee: false, unit: AMEX_CARD_POINTS_UNIT },
  DEFAULT: { multiplier: DEFAULT_CARD_POINTS_MULTIPLIER, calculateIncludeFee: false, unit: DEFAULT_CARD_POINTS_UNIT },
} as const satisfies Record<string, RentRewards>;

export interface RewardsConfig {
  key: string;
  condition: (account: WalletAccount | null | undefined) => boolean;
  /** Points or miles a dollar. */
  multiplier: number;
  unit: string;
  /** A number of points in place of the rate. */
  feeValue?: number;
}

export const ZELK_POINTS = 'Zelk Points';

export const travelRewardsConfigs: RewardsConfig[] = [
  {
    key: 'unitedCard',
    condition: selectUnitedCard,
    multiplier: UNITED_CARD_POINTS_MULTIPLIER,
    unit: 'United Miles',
  },
  {
    key: 'alaskaCard',
    condition: selectAlaskaCard,
    multiplier: ALASKA_CARD_POINTS_MULTIPLIER,
    unit: 'Atmos Points',
  },
];

/** The first entry that fits counts: a debit card is a card as well, and so is the program's own. */
export const genericRewardsConfigs: RewardsConfig[] = [
  { key: 'zelkV2Card', condition: selectZelkV2Card, multiplier: ZELK_CARD_POINTS_MULTIPLIER, unit: ZELK_POINTS },
  {
    key: 'debitCard',
    condition: selectDebitCard,
    multiplier: 0,
    unit: ZELK_POINTS,
    feeValue: MAX_ALLOWED_POINTS_RENT,
  },
  {
    key: 'creditCard',
    condition: checkIsWalletCreditCard,
    multiplier: DEFAULT_CARD_POINTS_MULTIPLIER,
    unit: ZELK_POINTS,
  },
  {
    key: 'bankAccount',
    condition: checkIsBankAccount,
    multiplier: 0,
    unit: ZELK_POINTS,
    feeValue: MAX_ALLOWED_POINTS_RENT,
  },
];

export const exclusiveRewardsConfigs = [...travelRewardsConfigs, ...genericRewardsConfigs];

export const rewardsConfigOf = (
  account: WalletAccount | null | undefined,
  configs: RewardsConfig[] = exclusiveRewardsConfigs,
): RewardsConfig | undefined => configs.find(({ condition }) => condition(account));

const { ALASKA, UNITED, PARTNER_UNO } = RENT_REWARDS_BY_CARD_TYPE;

/** What a payment of rent is worked out with: partners' cards earn miles on the fee as well. */
export function earningConfigOf(account: WalletAccount | null | undefined): RentRewards | RewardsConfig | undefined {
  if (selectAlaskaCard(account)) return ALASKA;
  if (selectUnitedCard(account)) return UNITED;
  return selectPartnerCardUno(account) ? PARTNER_UNO : rewardsConfigOf(account);
}

/** "2X United Miles", "250 Zelk Points", "1 Zelk Point per $2" */
export function getRewardsText({
  multiplier,
  unit,
  feeValue,
}: Pick<RewardsConfig, 'multiplier' | 'unit' | 'feeValue'>): string {
  if (feeValue !== undefined) return `${feeValue} ${unit}`;
  if (multiplier <= 0 || multiplier >= 1) return `${multiplier}X ${unit}`;
  return `1 ${unit.replace(/s$/, '')} per $${Math.ceil(1 / multiplier)}`;
}

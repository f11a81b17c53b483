import { formatNumber } from '@core/services/format/locale-formatters';
import { toPlainName } from '@core/services/text/words';
import type {
  DetailLabel,
  LoyaltyPartnerRecord,
  Membership,
  Memberships,
  TransferData,
  TransferDetails,
} from './types';

export const DEFAULT_TRANSFER_RATIO = 1;
export const DEFAULT_TRANSFER_INCREMENT = 1000;

/** Screens write these names into their sentences, and editors may have filled in the first one only. */
export function withAllNames<Partner extends LoyaltyPartnerRecord>(partner: Partner): Partner {
  const { name, currencyNameShort } = partner;
  const currency = currencyNameShort || 'points';
  return {
    ...partner,
    shortName: partner.shortName || name,
    longName: partner.longName || name,
    currencyNameShort: currency,
    currencyNameLong: partner.currencyNameLong || currency,
  };
}

interface AccountNames {
  zelkFirstName?: string | null;
  zelkLastName?: string | null;
  partnerFirstName?: string | null;
  partnerLastName?: string | null;
}

/** Lenient, because partners shorten names and drop accents. One that is missing or in another script can't contradict. */
export function doesAccountNameMatch(names: AccountNames) {
  const zelkFirst = toPlainName(names.zelkFirstName ?? '');
  const zelkLast = toPlainName(names.zelkLastName ?? '');
  const partnerFirst = toPlainName(names.partnerFirstName ?? '');
  const partnerLast = toPlainName(names.partnerLastName ?? '');
  if (!zelkFirst || !zelkLast || !partnerFirst || !partnerLast) return true;
  return (
    zelkFirst.startsWith(partnerFirst.slice(0, 3)) &&
    (zelkLast.includes(partnerLast.slice(0, 3)) || partnerLast.includes(zelkLast.slice(0, 3)))
  );
}

export interface MembershipRow {
  label: string;
  value: string;
}

export function getFormattedMembershipCredentials(membership?: Partial<Membership> | null): MembershipRow[] {
  const name = [membership?.firstName, membership?.lastName].filter(Boolean).join(' ').trim();
  return [
    { label: 'Name', value: name },
    { label: 'Account number', value: membership?.memberId ?? '' },
  ].filter(({ value }) => value);
}

const BALANCE_DETAIL: DetailLabel = { key: 'balance', label: 'Balance' };

export function getFormattedMembershipDetails({
  memberDetails,
  memberDetailKeyLabels = [],
}: Pick<Membership, 'memberDetails'> & { memberDetailKeyLabels?: DetailLabel[] }): MembershipRow[] {
  return [BALANCE_DETAIL, ...memberDetailKeyLabels].flatMap(({ key, label }) => {
    const detail = memberDetails?.[key];
    const value = typeof detail === 'number' ? formatNumber(detail) : detail;
    return value ? [{ label, value }] : [];
  });
}

/** A missing multiplier is no bonus. */
const toPercentage = (multiplier?: number) => Math.round(((multiplier ?? 1) - 1) * 100);

export function transformTransferDetails(data: TransferData): TransferDetails {
  const { transferredAmount, transferBonusDetails: bonus, previewTransferBonus: preview } = data;
  return {
    amountToTransfer: transferredAmount,
    transferRatio: data.transferRatio ?? DEFAULT_TRANSFER_RATIO,
    pointTransferIncrement: data.pointTransferIncrement || DEFAULT_TRANSFER_INCREMENT,
    ...(bonus && {
      bonusDetails: {
        multiplier: bonus.multiplier || 1,
        multiplierPercentage: toPercentage(bonus.multiplier || 1),
        limit: bonus.cumulativeAmountLimit ?? Number.POSITIVE_INFINITY,
        usage: bonus.userCurrentBonusUsage ?? 0,
        fixedAddition: bonus.fixedAddition ?? 0,
        zelkTier: bonus.zelkTier ?? '',
      },
    }),
    ...(preview && {
      previewTransferBonus: {
        bonusStartTime: preview.bonusStartTime,
        multiplier: preview.multiplier,
        multiplierPercentage: toPercentage(preview.multiplier),
        baseAmount: transferredAmount,
        transferAmount: preview.transferAmount ?? transferredAmount,
      },
    }),
  };
}

export interface TransferBannerProps {
  multiplierPercentage?: number;
  /** Only for a bonus that hasn't started. */
  startDateTime?: string;
  transferAmount: number;
  baseAmount: number;
}

export function getTransferBannerProps(details: TransferDetails | undefined, amount: number): TransferBannerProps {
  if (!details) return { transferAmount: amount, baseAmount: amount };
  const { bonusDetails, previewTransferBonus: preview, amountToTransfer } = details;
  if (bonusDetails?.multiplierPercentage) {
    const { multiplierPercentage } = bonusDetails;
    return { multiplierPercentage, transferAmount: amountToTransfer, baseAmount: amount };
  }
  return {
    multiplierPercentage: preview?.multiplierPercentage,
    startDateTime: preview?.bonusStartTime,
    transferAmount: preview?.transferAmount ?? amountToTransfer,
    baseAmount: preview?.baseAmount ?? amount,
  };
}

/** Keeps the service's order within each group. */
export function sortLinkedFirst<Partner extends { lpid: string }>(partners: Partner[], memberships: Memberships = {}) {
  const rank = ({ lpid }: Partner) => (memberships[lpid]?.isRegistered ? 0 : 1);
  return [...partners].sort((one, other) => rank(one) - rank(other));
}

export interface AmountLimits {
  minimum: number;
  increment: number;
  available: number;
}

/** Why an amount can't be transferred. */
export function getAmountError(amount: number, { minimum, increment, available }: AmountLimits): string | undefined {
  if (amount > available) return `You have ${formatNumber(available)} points available.`;
  if (amount < minimum) return `Transfer at least ${formatNumber(minimum)} points.`;
  if (amount % increment !== 0) return `Transfer points in increments of ${formatNumber(increment)}.`;
  return undefined;
}

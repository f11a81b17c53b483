import { MerchantStatusEnum } from '@core/features/wallet/vocabulary';

interface WithStatus {
  status: string;
}

export interface GroupedMerchants<Merchant> {
  linked: Merchant[];
  unlinked: Merchant[];
  count: number;
}

export interface CompactMerchants<Merchant> {
  linkedCount: number;
  merchants: Merchant[];
  totalCount: number;
}

const SHOWN = 5;
const SHOWN_EXPANDED = 10;

const { LINKED, PENDING, UNLINKED, FAILED } = MerchantStatusEnum;

/** Parts merchants by whether they have the card. Of a status that nobody knows they are counted and not shown. */
export function formatMerchants<Merchant extends WithStatus>(
  merchants: readonly Merchant[] | undefined,
  compact?: false,
): Partial<GroupedMerchants<Merchant>>;
export function formatMerchants<Merchant extends WithStatus>(
  merchants: readonly Merchant[] | undefined,
  compact: true,
  expanded?: boolean,
): Partial<CompactMerchants<Merchant>>;
export function formatMerchants<Merchant extends WithStatus>(
  merchants: readonly Merchant[] | undefined,
  compact = false,
  expanded = false,
): Partial<GroupedMerchants<Merchant>> | Partial<CompactMerchants<Merchant>> {
  if (!merchants?.length) return {};
  const having = (...statuses: string[]) => merchants.filter(({ status }) => statuses.includes(status));
  const linked = [...having(PENDING), ...having(LINKED)];
  const unlinked = having(UNLINKED, FAILED);
  if (!compact) return { linked, unlinked, count: merchants.length };
  return {
    linkedCount: linked.length,
    merchants: [...unlinked, ...linked].slice(0, expanded ? SHOWN_EXPANDED : SHOWN),
    totalCount: merchants.length,
  };
}

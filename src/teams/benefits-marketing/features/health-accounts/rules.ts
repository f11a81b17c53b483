import type { OnboardedTpaUser, TpaRecord } from '@core/features/pharmacy/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { maskLastFour } from '@core/services/format/account-number';
import { hasWords, spellOutCode, wordsOf } from '@core/services/text/words';
import { MANAGE_ROW_COPY } from './texts';

/** Which of the two kinds of link a row or a question is about. */
export type LinkVariant = 'account' | 'card';

type HealthCard = Pick<WalletCreditCard, 'alias' | 'cardNumberLastFour'>;

export type HealthState = 'bothLinked' | 'accountOnly' | 'cardOnly' | 'empty';

export function computeState({
  isAccountLinked,
  isCardLinked,
}: {
  isAccountLinked: boolean;
  isCardLinked: boolean;
}): HealthState {
  if (isAccountLinked) return isCardLinked ? 'bothLinked' : 'accountOnly';
  return isCardLinked ? 'cardOnly' : 'empty';
}

export function titleOfHealthCard(card?: HealthCard, account?: Pick<OnboardedTpaUser, 'subType'>): string {
  const kind = account?.subType?.toLowerCase();
  if (kind === 'hsa') return 'HSA Card';
  if (kind === 'fsa') return 'FSA Card';
  return card?.alias || MANAGE_ROW_COPY.hsaFsaCardFallbackTitle;
}

const LONGEST_ACRONYM = 5;

/** "HSA". The service may add kinds: another acronym, or a code that is spelled out. */
export function nameOfPlanKind(kind: string): string {
  const code = kind.toUpperCase();
  return code.length > LONGEST_ACRONYM ? spellOutCode(code) : code;
}

/** An administrator with only one kind of plan says which. */
export function labelOfTpa({ name, subTypes }: Pick<TpaRecord, 'name' | 'subTypes'>): string {
  const [kind] = subTypes;
  return kind && subTypes.length === 1 ? `${name} (${nameOfPlanKind(kind.insuranceType)})` : name;
}

/** By words of the name, or by a part of one: "equity" finds HealthEquity. */
export function searchTpas<Tpa extends Pick<TpaRecord, 'name' | 'subTypes'>>(list: readonly Tpa[], typed: string) {
  const wanted = wordsOf(typed);
  return list.filter((tpa) => {
    const label = labelOfTpa(tpa);
    return hasWords(label, wanted) || wordsOf(label).join('').includes(wanted.join(''));
  });
}

export interface LinkedRow {
  variant: LinkVariant;
  state: 'linked';
  title: string;
  subtitle?: string;
  logoUrl?: string;
  isUnlinking: boolean;
  onUnlinkPress: () => void;
}

export interface UnlinkedRow {
  variant: LinkVariant;
  state: 'unlinked';
  linkCta: string;
  onLinkPress: () => void;
}

export type ManagedRow = LinkedRow | UnlinkedRow;

interface RowActions {
  isUnlinking: boolean;
  onUnlinkPress: () => void;
  onLinkPress: () => void;
}

/** The record holds the whole account number, which is nobody's business on a screen. */
function subtitleOfAccount({ bankAccount, subType }: OnboardedTpaUser): string {
  const number = bankAccount?.trim();
  if (number) return maskLastFour(number.slice(-4));
  return subType ? `${nameOfPlanKind(subType)} Account` : MANAGE_ROW_COPY.accountSubtypeFallback;
}

export function buildAccountRow(account: OnboardedTpaUser | undefined, actions: RowActions): ManagedRow {
  const { isUnlinking, onUnlinkPress, onLinkPress } = actions;
  if (!account) return { variant: 'account', state: 'unlinked', linkCta: MANAGE_ROW_COPY.accountLinkCta, onLinkPress };
  const { tpaName: title, logo: logoUrl } = account;
  const subtitle = subtitleOfAccount(account);
  return { variant: 'account', state: 'linked', title, subtitle, logoUrl, isUnlinking, onUnlinkPress };
}

export function buildCardRow(card: HealthCard | undefined, actions: RowActions): ManagedRow {
  const { isUnlinking, onUnlinkPress, onLinkPress } = actions;
  if (!card) return { variant: 'card', state: 'unlinked', linkCta: MANAGE_ROW_COPY.cardLinkCta, onLinkPress };
  const title = card.alias || MANAGE_ROW_COPY.hsaFsaCardFallbackTitle;
  const subtitle = maskLastFour(card.cardNumberLastFour) || undefined;
  return { variant: 'card', state: 'linked', title, subtitle, isUnlinking, onUnlinkPress };
}

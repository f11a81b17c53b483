import type { UserCredit } from '@core/features/user-credits/types';

export interface CreditSection {
  title: string;
  credits: UserCredit[];
}

const titleOf = (category?: string) =>
  category ? category.charAt(0) + category.slice(1).toLowerCase().replaceAll('_', ' ') : 'Other credits';

const endOf = ({ expirationDate }: UserCredit) =>
  expirationDate ? new Date(expirationDate).getTime() : Number.POSITIVE_INFINITY;

/** By category; within one, what ends first comes first. */
export function creditSections(credits: readonly UserCredit[]): CreditSection[] {
  const sections = new Map<string, UserCredit[]>();
  for (const credit of [...credits].sort((one, other) => endOf(one) - endOf(other))) {
    const title = titleOf(credit.category);
    sections.set(title, [...(sections.get(title) ?? []), credit]);
  }
  return [...sections].map(([title, inSection]) => ({ title, credits: inSection }));
}

import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { untilLoaded } from '@core/services/navigation/lazy-screen';
import { DAY_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { lazy, Suspense } from 'react';

const ArrivedCard = lazy(untilLoaded(() => import('@app/teams/consumer/features/card-activation/ArrivedCardTakeover')));

/** The mail takes about a week. Whoever still has an older card in a drawer knows of it. */
export function isCardDueByMail({ role, createTime }: Pick<WalletCreditCard, 'role' | 'createTime'>, now: number) {
  const age = now - Date.parse(createTime ?? '');
  return !isAuthorizedUsersCard({ role }) && age > 7 * DAY_MS && age < 60 * DAY_MS;
}

/** Screens that greet the member right after the start. */
export function Takeovers() {
  const { zelkOwnerCard } = useWallet();
  const now = useTimestamp({ every: DAY_MS });
  if (!zelkOwnerCard || !isCardDueByMail(zelkOwnerCard, now)) return null;
  return (
    <Suspense fallback={null}>
      <ArrivedCard key={zelkOwnerCard.uuid} cardId={zelkOwnerCard.uuid} />
    </Suspense>
  );
}

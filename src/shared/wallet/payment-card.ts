import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { fetcher } from '@app/teams/platform/features/network/fetcher';
import type { Attempt } from '@core/services/submission/types';
import type { VaultCollector } from '@platform/card-vault/types';

/** The card that pays for travel: the Zelk Card until the member chooses. */
export const useTravelCard = () =>
  useCardChoice('travel', (cards) => cards.find(({ isZelkCard }) => isZelkCard) ?? cards[0]);

interface VaultBooking {
  /** Holds "{{cvv}}" where the vault puts the security code. */
  body: object;
  path: string;
  attempt: Pick<Attempt, 'headers'>;
}

/** Sends a booking with the security code that was typed into the vault's field. For the `send` of a submission. */
export async function sendBookingThroughVault<Answer>(
  collector: VaultCollector,
  { path, body, attempt }: VaultBooking,
): Promise<Answer> {
  const { data } = await fetcher.post<Answer>(
    path,
    { ...body },
    {
      auth: true,
      extraHeaders: attempt.headers,
      stepUpContext: 'payment',
      async transport(request) {
        collector.setCustomHeaders({ ...attempt.headers, Authorization: request.authorization });
        const { status, response } = await collector.submit(request.path, 'POST', {}, request.body as object);
        return { status, data: await response.json().catch(() => undefined) };
      },
    },
  );
  return data;
}

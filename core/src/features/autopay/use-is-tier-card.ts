import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { skipToken } from '@reduxjs/toolkit/query';

// TODO(card servicing): move this endpoint to the card's own query service.
const { useGetZelkCardAccountSettingsQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getZelkCardAccountSettings: build.query<{ key: string; value: unknown }[], { cardId: string }>({
      query: ({ cardId }) => ({
        method: 'get',
        url: path`/zelk-card/${cardId}/account-settings`,
        auth: true,
        svc: Svc.Card,
        schema: s.array(s.object({ key: s.string })),
      }),
    }),
  }),
});

/** Whether the card earns its higher rate on housing only. False until that is known. */
export function useIsTierCard(card?: WalletAccount | null) {
  const { currentData, isSuccess } = useGetZelkCardAccountSettingsQuery(
    checkIsZelkCardV2(card) ? { cardId: card.uuid } : skipToken,
  );
  const earnOption = currentData?.find(({ key }) => key === 'rewards.earn_option')?.value;
  return { isTierCard: isSuccess && earnOption === 'HOUSING_ONLY' };
}

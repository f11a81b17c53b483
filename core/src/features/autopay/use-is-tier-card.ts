import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useGetZelkCardAccountSettingsQuery } from '@core/features/zelk-card/requests';
import { skipToken } from '@reduxjs/toolkit/query';

/** Whether the card earns its higher rate on housing only: `isTierCard` is false until that `isKnown`. */
export function useIsTierCard(card?: WalletAccount | null) {
  const { currentData, isSuccess } = useGetZelkCardAccountSettingsQuery(
    checkIsZelkCardV2(card) ? { cardId: card.uuid } : skipToken,
  );
  const earnOption = currentData?.find(({ key }) => key === 'rewards.earn_option')?.value;
  return { isTierCard: isSuccess && earnOption === 'HOUSING_ONLY', isKnown: isSuccess };
}

import { useGetZelkCardAccountSettingsQuery } from '@core/features/zelk-card/requests';
import { CardSettingKey } from '@core/features/zelk-card/vocabulary';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { skipToken } from '@reduxjs/toolkit/query';

interface EarnOptionsContent {
  title?: string;
  description?: string;
  options?: { value: string; icon: string; title: string; text: string; summary?: string }[];
}

export function useEarnOption(cardId: string | undefined) {
  const { data: content, loading, error, refetch } = useGetCmsJson<EarnOptionsContent>('card-earn-options');
  // The option chosen for the next statement period becomes the current one while the wallet is open.
  const { currentData: settings } = useGetZelkCardAccountSettingsQuery(cardId ? { cardId } : skipToken, {
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
  });
  const options = content?.options ?? [];
  const optionOf = (name: string) =>
    options.find(({ value }) => value === settings?.find(({ key }) => key === name)?.value);
  return {
    content,
    loading,
    error,
    refetch,
    options,
    currentOption: optionOf(CardSettingKey.EARN_OPTION),
    /** Starts with the next statement period. */
    nextOption: optionOf(CardSettingKey.NEXT_EARN_OPTION),
  };
}

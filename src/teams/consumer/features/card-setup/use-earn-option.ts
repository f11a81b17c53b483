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
  const saved = useGetZelkCardAccountSettingsQuery(cardId ? { cardId } : skipToken, {
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
  });
  const settings = saved.currentData;
  // Without the settings, the option that the member has would stand there as one that they haven't chosen.
  const options = (settings && content?.options) ?? [];
  const optionOf = (name: string) =>
    options.find(({ value }) => value === settings?.find(({ key }) => key === name)?.value);
  return {
    content,
    loading: loading || (!settings && !saved.isError),
    error: error ?? saved.error,
    refetch: () => Promise.all([refetch(), saved.refetch()]),
    options,
    currentOption: optionOf(CardSettingKey.EARN_OPTION),
    /** Starts with the next statement period. */
    nextOption: optionOf(CardSettingKey.NEXT_EARN_OPTION),
  };
}

import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { useAppDispatch } from '@core/features/store/hooks';
import {
  type FeatureType,
  FeatureTypes,
  isSubscribed,
  useDisableFeatureMutation,
  useEnableFeatureMutation,
  useGetFeaturesQuery,
} from '@core/features/user-agreement/requests';
import { useContentQuery } from '@core/services/content/use-content-query';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { ALL_FEATURE_TOGGLES_QUERY, type FeatureToggleTexts, NAMES } from './toggle-texts';

/** A feature that isn't out yet has a flag; the others are there for everybody. */
const PrivacySettingsFlags: Partial<Record<FeatureType, string>> = {
  NEIGHBORHOOD_BENEFITS: 'privacyNeighborhoodBenefits',
};

/** Cached answers that a feature changes: the wallet has the cards that networks know of, home prices follow the score. */
const AFFECTED: Record<FeatureType, string[]> = {
  INSTANT_LINK: ['Wallet'],
  CREDIT_EDUCATION: ['BuyingPower', 'HomePrices'],
  NEIGHBORHOOD_BENEFITS: [],
};

export interface PrivacyFeature extends FeatureToggleTexts {
  isOn: boolean;
}

/** The features that may use the member's data, and the switch for each. */
export function usePrivacyFeatures() {
  const dispatch = useAppDispatch();
  const flags = useFeatureFlags();
  const { data, isLoading, isError, error, isFetching, refetch } = useGetFeaturesQuery();
  const texts = useContentQuery(ALL_FEATURE_TOGGLES_QUERY, { useCache: true });
  const [enable] = useEnableFeatureMutation();
  const [disable] = useDisableFeatureMutation();

  const features = FeatureTypes.flatMap((key): PrivacyFeature[] => {
    const flag = PrivacySettingsFlags[key];
    if (!data || (flag && !flags[flag])) return [];
    const own = texts.data?.allFeatureToggles?.find((toggle) => toggle.key === key);
    return [{ key, title: NAMES[key], ...own, isOn: isSubscribed(data, key) }];
  });

  /** Rejects when the service refuses. */
  async function change({ key, isOn }: PrivacyFeature): Promise<void> {
    await (isOn ? disable({ featureId: key }) : enable({ featureId: key })).unwrap();
    dispatch(zelkApiSlice.util.invalidateTags(AFFECTED[key] as never[]));
  }

  return { features, isLoading, hasFailed: isError, error, isRetrying: isFetching, retry: refetch, change };
}

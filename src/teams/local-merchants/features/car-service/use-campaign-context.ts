import { type FlagClientResult, useFeatureFlag } from '@core/features/flags/flag-client';
import { useEffect } from 'react';
import { FsEvent } from './events';

const CAMPAIGN_ZELK_CAR_SERVICE_DISCOUNT = 'app.local-merchants.campaign.zelk-car-service-discount';

/** Every later event of the car service says which variant of the flag the member saw. */
function useAnalyticsContextForFeatureFlag(key: string, { ready, enabled, name, variant }: FlagClientResult) {
  const shown = JSON.stringify(variant === 'disabled' ? {} : { variant: variant.name, payload: variant.payload });
  useEffect(() => {
    if (!ready) return;
    if (enabled) FsEvent.updateContext({ [key]: { flag: name, ...JSON.parse(shown) } });
    else FsEvent.removeContext(key);
  }, [ready, enabled, key, name, shown]);
}

export const useCampaignContext = () =>
  useAnalyticsContextForFeatureFlag('campaign', useFeatureFlag(CAMPAIGN_ZELK_CAR_SERVICE_DISCOUNT));

import type { AppLinking } from '@app/teams/platform/features/links/linking-config';
import { getFullPathFromLinkingUrl } from '@core/services/navigation/deep-links';
import { linkTo } from '@core/services/navigation/navigation-ref';
import { useEffect } from 'react';

/** In a browser the navigation container follows the address bar only; links from elsewhere are ours to follow. */
export function useRunningLinks(linking: AppLinking) {
  useEffect(
    () => linking.subscribe?.((url) => linkTo(getFullPathFromLinkingUrl(url), { config: linking.config })),
    [linking],
  );
}

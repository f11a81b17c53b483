import type { ConciergeConfig } from '@concierge/types';
import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { selectUserEmail, selectUserFirstName } from '@core/features/user/selectors';
import { Platform } from 'react-native';
import { useSelector } from 'react-redux';

/** Staff see a debug entry with ids and the connection's state. It grants nothing on the service. */
const STAFF_EMAIL_DOMAIN = process.env.EXPO_PUBLIC_STAFF_EMAIL_DOMAIN;

const on = { enabled: true };

export const BASE_CONFIG: ConciergeConfig = {
  pathPrefix: '/concierge/v1',
  welcomeSubtitle: 'See what {name} can do',
  additionalContextMetadata: { platform: Platform.OS },
  features: {
    search: on,
    interstitial: on,
    thinkingTimeout: on,
    unreadTracking: on,
    closeConversation: on,
    privacyPolicy: on,
    deeplinks: on,
    attachments: on,
  },
};

export function useHostConfig(): ConciergeConfig {
  const userFirstName = useSelector(selectUserFirstName) ?? undefined;
  const email = useSelector(selectUserEmail);
  const isFlagged = useFeatureFlag('appIsZelkEmployee');
  const isZelkEmployee = isFlagged || Boolean(STAFF_EMAIL_DOMAIN && email?.endsWith(`@${STAFF_EMAIL_DOMAIN}`));
  return { ...BASE_CONFIG, userFirstName, isZelkEmployee };
}

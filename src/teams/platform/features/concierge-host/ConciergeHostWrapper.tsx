import { requireAccessToken } from '@app/teams/platform/features/session/session-manager';
import { ConciergeMobileWrapper } from '@concierge/provider/ConciergeMobileWrapper';
import { setupConciergeInstrumentation } from '@concierge/tracing';
import { setConciergeLoggingEnabled } from '@concierge/utilities/log';
import { useAuth } from '@core/features/auth/selectors';
import type { ReactNode } from 'react';
import { hostCallbacks } from './host-callbacks';
import { useHostConfig } from './use-host-config';

setupConciergeInstrumentation();
setConciergeLoggingEnabled(process.env.EXPO_PUBLIC_CONCIERGE_LOGGING === 'true');

/**
 * Wrap each screen that shows a part of the concierge in this; all of them share one channel.
 * A screen that only opens the concierge doesn't need it.
 */
export function ConciergeHostWrapper({ children }: { children?: ReactNode }) {
  const { isAuthenticated, accessToken } = useAuth();
  const config = useHostConfig();
  const auth = isAuthenticated && accessToken ? { accessToken, getAccessToken: requireAccessToken } : null;
  return (
    <ConciergeMobileWrapper auth={auth} config={config} callbacks={hostCallbacks}>
      {children}
    </ConciergeMobileWrapper>
  );
}

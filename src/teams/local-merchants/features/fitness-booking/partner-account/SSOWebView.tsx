import { getAuthCookies } from '@app/teams/platform/features/session/auth-cookie-manager';
import { WebView } from '@platform/web-view';
import type { WebViewProps } from '@platform/web-view/types';

/** Signing in at a partner can renew our own cookies too, so they are read again when the page closes. */
export const SSOWebView = ({ onClose, ...props }: WebViewProps) => (
  <WebView
    sharesCookies
    {...props}
    onClose={() => {
      void getAuthCookies();
      onClose?.();
    }}
  />
);

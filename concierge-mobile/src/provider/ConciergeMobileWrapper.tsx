import { ConciergeProvider, type ConciergeProviderProps } from './ConciergeProvider';
import type { ConciergeCallbacks } from './callbacks';
import {
  ConciergeAnalyticsContext,
  ConciergeAttachmentsContext,
  ConciergeClipboardContext,
  type ConciergeHostServices,
  ConciergeMerchantShadowContext,
  ConciergeNavigationContext,
  ConciergeToastContext,
  DEFAULT_MERCHANT_SHADOW,
} from './host-contexts';

export type ConciergeHostCallbacks = ConciergeCallbacks & Partial<ConciergeHostServices>;

interface Props extends Pick<ConciergeProviderProps, 'auth' | 'config' | 'children'> {
  callbacks?: ConciergeHostCallbacks;
}

export function ConciergeMobileWrapper({ auth, config, callbacks = {}, children }: Props) {
  const { analytics, attachments, clipboard, toast, merchantShadow, navigation, ...features } = callbacks;
  return (
    <ConciergeAnalyticsContext value={analytics}>
      <ConciergeAttachmentsContext value={attachments}>
        <ConciergeClipboardContext value={clipboard}>
          <ConciergeToastContext value={toast}>
            <ConciergeMerchantShadowContext value={merchantShadow ?? DEFAULT_MERCHANT_SHADOW}>
              <ConciergeNavigationContext value={navigation}>
                <ConciergeProvider auth={auth} config={config} callbacks={features}>
                  {children}
                </ConciergeProvider>
              </ConciergeNavigationContext>
            </ConciergeMerchantShadowContext>
          </ConciergeToastContext>
        </ConciergeClipboardContext>
      </ConciergeAttachmentsContext>
    </ConciergeAnalyticsContext>
  );
}

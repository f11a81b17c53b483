import type { ScreenProps } from '@core/services/navigation/route-params';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ErrorState } from '@kit/screen/states';
import { WebView } from '@platform/web-view';
import { useState } from 'react';
import { isEndOfCheckout, reportPageClosed } from '../checkout-page';

/** The cart waits for this page to go away, and then shows what became of the order. */
export default function SwagCheckoutWebViewScreen({ route }: ScreenProps<'SwagCheckoutWebView'>) {
  const { url } = route.params;
  const [hasEnded, setHasEnded] = useState(false);
  if (hasEnded) return <ScreenLoading />;
  return (
    <PageFrame title="Checkout" leave="close" keepsBottomInset>
      <WebView
        source={{ uri: url }}
        accessibilityLabel="Checkout"
        onUrlChange={(current) => {
          if (isEndOfCheckout(url, current)) setHasEnded(true);
        }}
        onClose={() => reportPageClosed(url)}
        renderError={(retry) => (
          <PageContent>
            <ErrorState
              title="We couldn’t load checkout"
              text="Your cart is saved."
              onRetry={retry}
              error={undefined}
            />
          </PageContent>
        )}
      />
    </PageFrame>
  );
}

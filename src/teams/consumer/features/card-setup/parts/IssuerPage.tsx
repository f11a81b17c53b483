import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { WebView } from '@platform/web-view';
import type { WebViewSource } from '@platform/web-view/types';

const EXIT_MESSAGE = 'cardless_exit';

function originOf(url: string): string | undefined {
  try {
    return new URL(url).origin;
  } catch {
    return undefined;
  }
}

/** A page of the card's issuer. The view stays on the page's origin, and hears messages from nowhere else. */
export function IssuerPage({ source, label, onExit }: { source: WebViewSource; label: string; onExit: () => void }) {
  return (
    <WebView
      source={source}
      accessibilityLabel={label}
      shouldNavigate={(url) => originOf(url) === originOf(source.uri)}
      onMessage={(message) => {
        if (message === EXIT_MESSAGE) onExit();
      }}
      renderError={(retry) => (
        <Box p="padding-4xl">
          <ErrorState title="We couldn’t load this page" onRetry={retry} error={undefined} />
        </Box>
      )}
    />
  );
}

import type { ScreenProps } from '@core/services/navigation/route-params';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { WebView } from '@platform/web-view';
import { StyleSheet } from 'react-native';

const TITLE = 'Report a problem';

/** The token is posted, so that it stays out of addresses and logs. */
export default function DisputeWebViewScreen({ route: { params } }: ScreenProps<'DisputeWebView'>) {
  return (
    <PageFrame title={TITLE} leave="close" keepsBottomInset>
      <WebView
        source={{ uri: params.webviewUrl, form: { token: params.jwt } }}
        accessibilityLabel={TITLE}
        style={styles.page}
        renderError={(retry) => (
          <PageContent>
            <ErrorState title="We couldn’t load this page" onRetry={retry} error={undefined} />
          </PageContent>
        )}
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });

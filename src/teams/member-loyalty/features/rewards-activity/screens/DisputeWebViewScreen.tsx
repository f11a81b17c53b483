import { useAppDispatch } from '@core/features/store/hooks';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { WebView } from '@platform/web-view';
import { StyleSheet } from 'react-native';

const TITLE = 'Report a problem';

/** The token is posted, so that it stays out of addresses and logs. */
export default function DisputeWebViewScreen({ route: { params } }: ScreenProps<'DisputeWebView'>) {
  const dispatch = useAppDispatch();
  return (
    <PageFrame title={TITLE} leave="close" keepsBottomInset>
      <WebView
        source={{ uri: params.webviewUrl, form: { token: params.jwt } }}
        accessibilityLabel={TITLE}
        style={styles.page}
        // Each step may have opened the dispute. The page beneath would go on offering to report the problem.
        onLoad={() => dispatch(zelkCardServicingApi.util.invalidateTags(['cardTransactions']))}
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

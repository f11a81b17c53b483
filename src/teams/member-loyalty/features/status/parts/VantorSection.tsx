import { useRecordSheet } from '@app/shared/loyalty/use-record-sheet';
import { getStaticZelkHost, resolveFullUrl } from '@core/services/config/hosts';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { WebView } from '@platform/web-view';
import { StyleSheet, View } from 'react-native';
import { useVantorStatus } from '../content';
import { VantorCard } from './VantorCard';

export function VantorSection() {
  const vantor = useVantorStatus();
  const { sheet, openSheet } = useRecordSheet();
  if (!vantor?.sheet) return null;
  const url = vantor.splineUrl && resolveFullUrl(getStaticZelkHost(), vantor.splineUrl);
  return (
    <>
      <VantorCard sheet={vantor.sheet} onPress={() => openSheet(vantor.sheet)}>
        {url ? (
          <View style={styles.artwork}>
            <VantorCardWebView url={url} />
          </View>
        ) : null}
      </VantorCard>
      {sheet}
    </>
  );
}

export function VantorCardWebView({ url }: { url: string }) {
  const { backgroundPrimary } = useZelkTheme();
  return (
    <WebView
      source={{ uri: url }}
      accessibilityLabel="The Vantor card"
      renderError={() => null}
      style={{ flex: 1, backgroundColor: backgroundPrimary }}
    />
  );
}

const styles = StyleSheet.create({
  /** The page must not take the touches that scroll the screen. */
  artwork: { height: 200, pointerEvents: 'none' },
});

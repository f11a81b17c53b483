import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { type CheckDevice, type IssuerPageProps, PAGE_ENDED } from './types';

/** The issuer's script needs a page to run in; a phone without one lets the issuer ask the member instead. */
export const checkDevice: CheckDevice = async () => 'UNAVAILABLE';

/** The issuer's own page, on which the member proves that the card is theirs. */
export const IssuerPage = ({ acsUrl, encodedCReq, onEnd }: IssuerPageProps) => (
  <WebView
    source={{
      uri: acsUrl,
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: `creq=${encodeURIComponent(encodedCReq)}`,
    }}
    originWhitelist={['https://*', 'http://*']}
    onMessage={({ nativeEvent }) => nativeEvent.data === PAGE_ENDED && onEnd()}
    style={styles.page}
  />
);

const styles = StyleSheet.create({ page: { flex: 1 } });

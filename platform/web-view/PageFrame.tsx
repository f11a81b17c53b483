import { useImperativeHandle, useRef } from 'react';
import { WebView } from 'react-native-webview';
import type { PageFrameProps, WebViewSource } from './types';

const toRequest = ({ uri, form }: WebViewSource) =>
  form
    ? {
        uri,
        method: 'POST',
        headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
        body: new URLSearchParams(form).toString(),
      }
    : { uri };

export function PageFrame({
  ref,
  source,
  accessibilityLabel,
  sharesCookies = false,
  shouldNavigate,
  onUrlChange,
  onMessage,
  onLoad,
  onError,
}: PageFrameProps) {
  const view = useRef<WebView<object>>(null);
  // iOS fails on a script whose last value it can't serialize.
  const injectScript = (script: string) => view.current?.injectJavaScript(`${script}\n;true;`);
  useImperativeHandle(ref, () => ({
    injectScript,
    navigate: (url) => injectScript(`location.assign(${JSON.stringify(url)})`),
  }));

  return (
    <WebView<object>
      ref={view}
      source={toRequest(source)}
      accessibilityLabel={accessibilityLabel}
      sharedCookiesEnabled={sharesCookies}
      thirdPartyCookiesEnabled={sharesCookies}
      // The library hands addresses outside this list to other apps without asking `shouldNavigate`.
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => isTopFrame === false || shouldNavigate(url)}
      onNavigationStateChange={({ url }) => onUrlChange(url)}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data, nativeEvent.url)}
      onLoad={({ nativeEvent }) => onLoad(nativeEvent.url)}
      onError={({ nativeEvent }) => onError({ url: nativeEvent.url })}
      onHttpError={({ nativeEvent }) => onError({ url: nativeEvent.url, status: nativeEvent.statusCode })}
    />
  );
}

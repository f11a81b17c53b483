import { useImperativeHandle, useRef, useState } from 'react';
import { WebView } from 'react-native-webview';
import { useCloseRequest } from '../close-request/use-close-request';
import { inAppBrowser } from '../in-app-browser';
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
  const shown = useRef(source);
  const [opened, setOpened] = useState({ source, count: 0 });
  const [canGoBack, setCanGoBack] = useState(false);
  // As in a browser, a member who corrects an earlier page of a form doesn't lose the whole of it. A page that was posted to
  // can't be shown again: going back to it would fail the check of a card's issuer.
  useCloseRequest(canGoBack && !source.form, () => view.current?.goBack());
  // iOS fails on a script whose last value it can't serialize.
  const injectScript = (script: string) => view.current?.injectJavaScript(`${script}\n;true;`);
  useImperativeHandle(ref, () => ({
    injectScript,
    navigate: (url) => injectScript(`location.assign(${JSON.stringify(url)})`),
  }));

  function followUrl(url: string) {
    shown.current = url === source.uri ? source : { uri: url };
    onUrlChange(url);
  }

  return (
    <WebView<object>
      key={opened.count}
      ref={view}
      source={toRequest(opened.source)}
      accessibilityLabel={accessibilityLabel}
      sharedCookiesEnabled={sharesCookies}
      thirdPartyCookiesEnabled={sharesCookies}
      // The library hands addresses outside this list to other apps without asking `shouldNavigate`.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => isTopFrame === false || shouldNavigate(url)}
      // A store's terms, for instance. In this view they would take the place of what the member is filling in.
      onOpenWindow={({ nativeEvent: { targetUrl } }) => {
        if (shouldNavigate(targetUrl)) inAppBrowser.open(targetUrl).catch(() => {});
      }}
      onNavigationStateChange={(page) => {
        setCanGoBack(page.canGoBack);
        followUrl(page.url);
      }}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data, nativeEvent.url)}
      onLoad={({ nativeEvent }) => onLoad(nativeEvent.url)}
      onError={({ nativeEvent }) => onError({ url: nativeEvent.url })}
      // The system ends pages to save memory while the member is in another app, for instance to look up a code. An
      // iPhone's view goes on with a new page; Android's is of no more use.
      onContentProcessDidTerminate={() => view.current?.reload()}
      onRenderProcessGone={({ nativeEvent }) => {
        if (nativeEvent.didCrash) onError({ url: shown.current.uri });
        else setOpened({ source: shown.current, count: opened.count + 1 });
      }}
      onHttpError={({ nativeEvent }) => onError({ url: nativeEvent.url, status: nativeEvent.statusCode })}
    />
  );
}

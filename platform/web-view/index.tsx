import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, Linking, StyleSheet, View } from 'react-native';
import { hasOrigin, webOriginOf } from './origins';
import { PageFrame } from './PageFrame';
import type { PageFrameHandle, WebViewError, WebViewProps } from './types';

const spinner = () => <ActivityIndicator aria-label="Loading" />;

/** A partner's page inside a screen. */
export function WebView({ onClose, ...props }: WebViewProps) {
  const [attempt, setAttempt] = useState(0);
  const close = useEffectEvent(() => onClose?.());
  useEffect(() => () => close(), []);

  return <Page key={`${attempt} ${JSON.stringify(props.source)}`} {...props} reload={() => setAttempt(attempt + 1)} />;
}

function Page({
  ref,
  source,
  accessibilityLabel,
  shouldNavigate,
  onUrlChange,
  onMessage,
  trustedOrigins = [],
  injectedScript,
  sharesCookies,
  onLoad,
  onError,
  renderLoading = spinner,
  renderError,
  style,
  testID,
  reload,
}: WebViewProps & { reload: () => void }) {
  const frame = useRef<PageFrameHandle>(null);
  const lastUrl = useRef('');
  const canLoad = webOriginOf(source.uri) !== undefined;
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const isTrusted = (url: string) => trustedOrigins === 'any' || hasOrigin(url, [source.uri, ...trustedOrigins]);

  useImperativeHandle(ref, () => ({
    navigate: (url) => {
      if (webOriginOf(url)) frame.current?.navigate(url);
    },
    injectScript: (script) => frame.current?.injectScript(script),
    reload,
  }));

  function fail(error: WebViewError) {
    // A later page says itself what was refused, such as a mistyped password, and the member goes on from there.
    const isRefusal = error.status !== undefined && error.status < 500;
    if (isRefusal && status === 'loaded') return;
    setStatus('failed');
    onError?.(error);
  }

  const refuseSource = useEffectEvent(() => fail({ url: source.uri }));
  useEffect(() => {
    if (!canLoad) refuseSource();
  }, [canLoad]);

  function decide(url: string) {
    if (shouldNavigate?.(url) === false) return false;
    if (/^(mailto|tel|sms):/.test(url)) Linking.openURL(url).catch(() => {});
    return webOriginOf(url) !== undefined;
  }

  function reportUrl(url: string) {
    if (url === lastUrl.current) return;
    lastUrl.current = url;
    onUrlChange?.(url);
  }

  function finishLoading(url: string) {
    setStatus((current) => (current === 'failed' ? current : 'loaded'));
    if (injectedScript && isTrusted(url)) frame.current?.injectScript(injectedScript);
    onLoad?.();
  }

  return (
    <View testID={testID} style={[styles.fill, style]}>
      {canLoad && status !== 'failed' && (
        <View style={[styles.fill, status === 'loading' && styles.hidden]}>
          <PageFrame
            ref={frame}
            source={source}
            accessibilityLabel={accessibilityLabel}
            sharesCookies={sharesCookies}
            shouldNavigate={decide}
            onUrlChange={reportUrl}
            onMessage={(message, senderUrl) => isTrusted(senderUrl) && onMessage?.(message)}
            onLoad={finishLoading}
            onError={fail}
          />
        </View>
      )}
      {status === 'loading' && <View style={styles.cover}>{renderLoading()}</View>}
      {status === 'failed' && <View style={styles.cover}>{renderError?.(reload)}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { opacity: 0 },
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});

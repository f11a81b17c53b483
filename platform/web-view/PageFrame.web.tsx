import { useEffect, useEffectEvent, useId, useImperativeHandle, useRef, useState } from 'react';
import { hasOrigin } from './origins';
import { passOverFrames } from './pass-over-frames.web';
import type { PageFrameProps } from './types';

interface NavigateEvent extends Event {
  destination: { url: string };
}

type PageWindow = Window & { eval(script: string): unknown; navigation?: EventTarget };

/** Gives pages and injected scripts the same way to send a message as on phones. */
const MESSAGE_BRIDGE = 'window.ReactNativeWebView ??= { postMessage: (text) => parent.postMessage(text, origin) }';

/** Null for a page of another origin, and for the browser's own error page. */
const accessibleWindow = (frame: HTMLIFrameElement | null) =>
  frame?.contentDocument ? (frame.contentWindow as PageWindow) : null;

function responseStatus(page: Window): number {
  const [timing] = page.performance.getEntriesByType('navigation' as never);
  return (timing as { responseStatus?: number } | undefined)?.responseStatus ?? 200;
}

export function PageFrame({ ref, source, accessibilityLabel, ...events }: PageFrameProps) {
  const name = useId();
  const frame = useRef<HTMLIFrameElement>(null);
  const form = useRef<HTMLFormElement>(null);
  const expectedUrl = useRef(source.uri);
  const [isVetoed, setVetoed] = useState(false);

  const mayNavigate = (url: string) => {
    if (!events.shouldNavigate(url)) return false;
    expectedUrl.current = url;
    return true;
  };

  useImperativeHandle(ref, () => ({
    injectScript: (script) => void accessibleWindow(frame.current)?.eval(script),
    navigate: (url) => {
      if (mayNavigate(url)) frame.current?.contentWindow?.location.replace(url);
    },
  }));

  const onNavigate = useEffectEvent((event: Event) => {
    if (!mayNavigate((event as NavigateEvent).destination.url)) event.preventDefault();
  });
  const onUrlChange = useEffectEvent((url: string) => events.onUrlChange(url));
  const onMessage = useEffectEvent(({ source: sender, origin, data }: MessageEvent) => {
    if (sender !== frame.current?.contentWindow) return;
    events.onMessage(typeof data === 'string' ? data : JSON.stringify(data), origin);
  });

  const onLoad = useEffectEvent(() => {
    const page = accessibleWindow(frame.current);
    if (!page) {
      if (hasOrigin(expectedUrl.current, [location.origin])) events.onError({ url: expectedUrl.current });
      else events.onLoad(expectedUrl.current);
      return;
    }
    const url = page.location.href;
    if (url === 'about:blank') return;

    // An HTTP redirect fires no event, so its target can only be vetoed now.
    const isAllowed = url === expectedUrl.current || mayNavigate(url);
    setVetoed(!isAllowed);
    if (!isAllowed) return;

    events.onUrlChange(url);
    const status = responseStatus(page);
    if (status >= 400) events.onError({ url, status });
    page.navigation?.addEventListener('navigate', (event) => onNavigate(event));
    page.navigation?.addEventListener('currententrychange', () => onUrlChange(page.location.href));
    page.eval(MESSAGE_BRIDGE);
    events.onLoad(url);
  });

  useEffect(() => {
    const listening = new AbortController();
    addEventListener('message', (event) => onMessage(event), listening);
    frame.current?.addEventListener('load', () => onLoad(), listening);
    form.current?.submit();
    return () => {
      listening.abort();
      passOverFrames();
    };
  }, []);

  return (
    <>
      {source.form && (
        <form ref={form} action={source.uri} method="post" target={name} hidden>
          {Object.entries(source.form).map(([field, value]) => (
            <input key={field} type="hidden" name={field} value={value} />
          ))}
        </form>
      )}
      <iframe
        ref={frame}
        name={name}
        title={accessibilityLabel}
        src={source.form ? undefined : source.uri}
        // Keeps another site's page from navigating the app itself.
        sandbox="allow-scripts allow-forms allow-same-origin allow-popups"
        referrerPolicy="origin"
        style={{ flex: 1, width: '100%', minHeight: 0, border: 0, visibility: isVetoed ? 'hidden' : undefined }}
      />
    </>
  );
}

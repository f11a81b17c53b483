import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface WebViewSource {
  /** Only http and https addresses load. */
  uri: string;
  /** Opens the page with a POST of these fields. */
  form?: Record<string, string>;
}

export interface WebViewHandle {
  /** Sends the view to another address. */
  navigate(url: string): void;
  /** Write values into the script with `JSON.stringify`. */
  injectScript(script: string): void;
  /** Starts over at `source`. */
  reload(): void;
}

export interface WebViewError {
  url: string;
  /** Absent when no response came. */
  status?: number;
}

/**
 * A browser only lets the app watch and script pages of its own origin, which includes the local service's. There, a
 * link, form or script is vetoed before its request is sent, but an HTTP redirect only after its target has loaded.
 */
export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebViewSource;
  accessibilityLabel: string;
  /** Return false to keep the view from going to `url`. May be called more than once for one address. */
  shouldNavigate?: (url: string) => boolean;
  onUrlChange?: (url: string) => void;
  /** What the page sends with `window.ReactNativeWebView.postMessage`, or in a browser `parent.postMessage`. */
  onMessage?: (message: string) => void;
  /**
   * Origins besides that of `source` whose messages are accepted and whose pages get `injectedScript`. "any" is for
   * messages that anybody may send.
   */
  trustedOrigins?: string[] | 'any';
  /** Runs after each trusted page has loaded. */
  injectedScript?: string;
  /** Uses the phone's shared cookie store and allows third-party cookies. A browser always uses its own. */
  sharesCookies?: boolean;
  onLoad?: () => void;
  /** The page couldn't be shown. One that refuses what the member has sent, after the first, stays and says so itself. */
  onError?: (error: WebViewError) => void;
  /** Called once, when the view is removed. */
  onClose?: () => void;
  /** Covers the view until the first page has loaded. Default: a spinner. */
  renderLoading?: () => ReactNode;
  /** Takes the page's place after a failure. */
  renderError?: (retry: () => void) => ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** What each platform supplies; `WebView` adds the rules that both share. */
export interface PageFrameProps extends Pick<WebViewProps, 'source' | 'accessibilityLabel' | 'sharesCookies'> {
  ref: Ref<PageFrameHandle>;
  shouldNavigate: (url: string) => boolean;
  onUrlChange: (url: string) => void;
  onMessage: (message: string, senderUrl: string) => void;
  onLoad: (url: string) => void;
  onError: (error: WebViewError) => void;
}

export type PageFrameHandle = Pick<WebViewHandle, 'navigate' | 'injectScript'>;

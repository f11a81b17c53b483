import { openLink } from '@core/services/links/open-link';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { CommonActions } from '@react-navigation/native';
import { createContext, use } from 'react';
import { isSafeLink } from '../utilities/links';
import type { ConciergeLinking } from './callbacks';

export type ConciergeToastType = 'error' | 'success' | 'warning' | 'info';

export interface PickedAsset {
  uri: string;
  fileName?: string;
  mimeType?: string;
  fileSize?: number;
}

export type PickerResult =
  { kind: 'denied'; canAskAgain: boolean } | { kind: 'cancelled' } | { kind: 'assets'; assets: PickedAsset[] };

export interface ConciergeHostServices {
  /** Sends a custom event to session replay. `name` is sent as it is given. */
  analytics: { track: (name: string, properties?: Record<string, unknown>) => void };
  attachments: {
    openCameraPicker?: () => Promise<PickerResult>;
    openPhotoLibraryPicker?: () => Promise<PickerResult>;
  };
  clipboard: { copy?: (text: string) => Promise<void> };
  toast: { show: (message: string, type: ConciergeToastType) => void };
  merchantShadow: { enabled: boolean };
  navigation: { openConcierge: () => void };
}

export const NOOP_ANALYTICS: ConciergeHostServices['analytics'] = { track: () => {} };
export const DEFAULT_MERCHANT_SHADOW = { enabled: false };

export const DEFAULT_LINKING: ConciergeLinking = {
  onLinkPress(url) {
    if (isSafeLink(url)) openLink(url);
  },
  async openLink(url) {
    if (!isSafeLink(url)) throw new Error('This address cannot be opened');
    await openLink(url);
  },
};

const UNWIRED_TOAST: ConciergeHostServices['toast'] = {
  show: (message, type) => console.warn(`[concierge-mobile] toast not wired (${type}): ${message}`),
};
const NONE = {};

const hostContext = <Name extends keyof ConciergeHostServices>() =>
  createContext<ConciergeHostServices[Name] | undefined>(undefined);

export const ConciergeAnalyticsContext = hostContext<'analytics'>();
export const ConciergeAttachmentsContext = hostContext<'attachments'>();
export const ConciergeClipboardContext = hostContext<'clipboard'>();
export const ConciergeToastContext = hostContext<'toast'>();
export const ConciergeMerchantShadowContext = createContext(DEFAULT_MERCHANT_SHADOW);
export const ConciergeNavigationContext = hostContext<'navigation'>();

export const useConciergeAnalytics = () => use(ConciergeAnalyticsContext) ?? NOOP_ANALYTICS;
export const useConciergeAttachments = (): ConciergeHostServices['attachments'] =>
  use(ConciergeAttachmentsContext) ?? NONE;
export const useConciergeClipboard = (): ConciergeHostServices['clipboard'] => use(ConciergeClipboardContext) ?? NONE;
export const useConciergeToast = () => use(ConciergeToastContext) ?? UNWIRED_TOAST;

/**
 * Leads back to a chat that is open beneath the screen, such as under a place that it found. A browser's history can't
 * follow one that is brought to the front.
 */
export const DEFAULT_NAVIGATION: ConciergeHostServices['navigation'] = {
  openConcierge: () => navigationRef.dispatch(CommonActions.navigate('Concierge', undefined, { pop: true })),
};

/** Works on any screen: the host wraps only those that show the concierge, so that the others don't load it. */
export const useConciergeNavigation = () => use(ConciergeNavigationContext) ?? DEFAULT_NAVIGATION;

import type { ConciergeSearchResult } from '@core/features/concierge/types';
import { createContext, use, useMemo } from 'react';
import type { ConciergeFeatureName } from '../types';
import { useConciergeConfig } from './config';

export interface SearchResultContext {
  searchQuery: string;
  merchantIndex: number;
  category?: string;
  resultType: string;
  contextualDescription?: string;
  extractiveDescription?: string;
}

type OnResultClick = (result: ConciergeSearchResult, context: SearchResultContext) => void;

export interface ConciergeLinking {
  /** For a link in a message. */
  onLinkPress: (url: string) => void;
  /** For a card under an answer. Default: `onLinkPress`. */
  onCardPress?: (url: string) => void;
  /** For a document. Rejects when the address can't be opened. */
  openLink: (url: string) => Promise<void>;
}

export interface ConciergeCallbacks {
  search?: { onMerchantClick: OnResultClick; onRouteClick?: OnResultClick };
  interstitial?: { onOpen?: () => void };
  settings?: Record<string, unknown>;
  linking?: Partial<ConciergeLinking>;
  messageRendering?: { transformMessageText?: (text: string) => string };
}

export const FEATURE_CALLBACK_REQUIRED: Record<ConciergeFeatureName, boolean> = {
  search: true,
  interstitial: true,
  thinkingTimeout: false,
  unreadTracking: false,
  closeConversation: false,
  privacyPolicy: false,
  deeplinks: false,
  attachments: false,
  settings: true,
};

export const FEATURE_CALLBACK_OPTIONAL: Partial<Record<ConciergeFeatureName, boolean>> = { interstitial: true };

export const ConciergeCallbacksContext = createContext<ConciergeCallbacks | null>(null);

export function useConciergeCallbacks(): ConciergeCallbacks {
  const callbacks = use(ConciergeCallbacksContext);
  if (!callbacks) throw new Error('useConciergeCallbacks must be called inside <ConciergeProvider>.');
  return callbacks;
}

type FeatureCallbacks<Name> = Name extends keyof ConciergeCallbacks ? ConciergeCallbacks[Name] : undefined;

export function useConciergeFeature<Name extends ConciergeFeatureName>(name: Name) {
  const config = useConciergeConfig((stored) => stored?.features[name]);
  const callbacks = (useConciergeCallbacks() as Record<string, unknown>)[name] as FeatureCallbacks<Name>;
  return useMemo(() => ({ config, callbacks }), [config, callbacks]);
}

export const useConciergeLinking = () => useConciergeCallbacks().linking;

const unchanged = (text: string) => text;

export function useConciergeMessageRendering() {
  const transformMessageText = useConciergeCallbacks().messageRendering?.transformMessageText ?? unchanged;
  return useMemo(() => ({ transformMessageText }), [transformMessageText]);
}

export const useConciergeSettingsHostData = () => use(ConciergeCallbacksContext)?.settings ?? null;

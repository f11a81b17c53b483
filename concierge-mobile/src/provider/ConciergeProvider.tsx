import { useAppDispatch } from '@core/features/store/hooks';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { memberKeyOf, retainChannel, updateChannelToken } from '../channel/session';
import { useBootstrapConciergeQuery } from '../service/assistant-api';
import { CONVERSATIONS_CACHE_ARGS, useGetConversationsQuery } from '../service/conversations-api';
import { conciergeStarted } from '../state';
import { captureException } from '../tracing';
import type { ConciergeAuth, ConciergeConfig, ConciergeFeatureName } from '../types';
import { safeLogger } from '../utilities/log';
import { useSubscribeSuggestedPrompts } from '../welcome/prompts';
import {
  type ConciergeCallbacks,
  ConciergeCallbacksContext,
  FEATURE_CALLBACK_OPTIONAL,
  FEATURE_CALLBACK_REQUIRED,
} from './callbacks';
import { useIsConciergeConfigured, useStoreConciergeConfig } from './config';

export interface ConciergeProviderProps {
  /** Absent while signed out. */
  auth?: ConciergeAuth | null;
  config: ConciergeConfig;
  callbacks?: ConciergeCallbacks;
  isEnabled?: boolean;
  children?: ReactNode;
  /** Rendered only once the concierge is configured. */
  gatedChildren?: ReactNode;
}

const NO_CALLBACKS: ConciergeCallbacks = {};
const IGNORE_RESULT = { selectFromResult: () => ({}) };

export function useConciergeProviderState({
  isAuthenticated,
  config,
  callbacks = NO_CALLBACKS,
}: Pick<ConciergeProviderProps, 'config' | 'callbacks'> & { isAuthenticated: boolean }): ConciergeCallbacks {
  useStoreConciergeConfig(isAuthenticated ? config : null);
  useEffect(() => {
    for (const name of Object.keys(config.features) as ConciergeFeatureName[]) {
      const isNeeded = FEATURE_CALLBACK_REQUIRED[name] && !FEATURE_CALLBACK_OPTIONAL[name];
      if (isNeeded && config.features[name]?.enabled && !callbacks[name as keyof ConciergeCallbacks]) {
        safeLogger.error(`[ConciergeProvider] The feature "${name}" is enabled without its callbacks`);
      }
    }
  }, [config, callbacks]);
  return callbacks;
}

function SideEffects({ auth }: { auth: ConciergeAuth }) {
  const dispatch = useAppDispatch();
  useBootstrapConciergeQuery(undefined, IGNORE_RESULT);
  // Keeps the history cached: its rows say which conversations the unread count includes.
  useGetConversationsQuery(CONVERSATIONS_CACHE_ARGS, IGNORE_RESULT);
  useSubscribeSuggestedPrompts();

  const connect = useEffectEvent(() => {
    dispatch(conciergeStarted());
    try {
      return retainChannel(dispatch, auth);
    } catch (error) {
      captureException(error, { tags: { 'concierge.component': 'provider', 'concierge.action': 'connect' } });
    }
  });
  useEffect(() => connect(), []);
  useEffect(() => void updateChannelToken(auth.accessToken), [auth.accessToken]);
  return null;
}

export function ConciergeProvider({
  auth,
  config,
  callbacks,
  isEnabled = true,
  children,
  gatedChildren,
}: ConciergeProviderProps) {
  const effectiveAuth = isEnabled ? auth : null;
  const value = useConciergeProviderState({ isAuthenticated: Boolean(effectiveAuth), config, callbacks });
  const isConfigured = useIsConciergeConfigured();
  return (
    <ConciergeCallbacksContext value={value}>
      {effectiveAuth && isConfigured && <SideEffects key={memberKeyOf(effectiveAuth)} auth={effectiveAuth} />}
      {children}
      {isConfigured && gatedChildren}
    </ConciergeCallbacksContext>
  );
}

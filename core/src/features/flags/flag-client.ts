import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { wait } from '@core/services/utilities/wait';
import type { FlagClient, FlagContext } from '@platform/flags';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { getUnleashConfig } from './config';
import { useFlagClient, useIsFlagClientReady } from './live-client';
import { toStoreName } from './rules';
import { featureFlagSelector } from './state';
import type { FlagToggle, FlagVariant } from './types';
import { useFeatureFlags } from './use-feature-flags';

interface EnabledVariant {
  name: string;
  enabled: boolean;
  payload?: unknown;
}

export interface FlagClientResult {
  ready: boolean;
  enabled: boolean;
  error?: ZelkErrorDetails;
  name: string;
  variant: 'disabled' | EnabledVariant;
}

const EVALUATION_MS = 600;
const CONTEXT_MS = 500;

export function safelyParseJSON(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export const processVariantPayload = (payload?: { type?: string; value?: unknown }): unknown =>
  payload?.type === 'json' && typeof payload.value === 'string' ? safelyParseJSON(payload.value) : undefined;

export const isVariantEnabled = (result: FlagClientResult): result is FlagClientResult & { variant: EnabledVariant } =>
  result.variant !== 'disabled';

const unanswered = (name: string): FlagClientResult => ({ ready: false, enabled: false, name, variant: 'disabled' });

/** A client for one call's context: given to the shared one, it would count for every later question. */
async function startClientFor(shared: FlagClient, overrides: FlagContext): Promise<FlagClient> {
  const { createFlagClient } = await import('@platform/flags');
  const { userId, sessionId, properties } = shared.getContext();
  const client = createFlagClient({
    ...getUnleashConfig(),
    context: { userId, sessionId, ...overrides, properties: { ...properties, ...overrides.properties } },
    bootstrap: shared.getAllToggles(),
    storageProvider: { save: async () => {}, get: async () => undefined },
    disableRefresh: true,
    disableMetrics: true,
  });
  await client.start();
  return client;
}

async function ask(shared: FlagClient, name: string, overrides: FlagContext | undefined): Promise<FlagClientResult> {
  const [client] = overrides ? await Promise.all([startClientFor(shared, overrides), wait(CONTEXT_MS)]) : [shared];
  await wait(EVALUATION_MS);
  const variant = client.getVariant(name);
  return {
    ready: true,
    enabled: client.isEnabled(name),
    name,
    variant: variant.enabled
      ? { name: variant.name, enabled: true, payload: processVariantPayload(variant.payload) }
      : 'disabled',
  };
}

/**
 * Asks the live flag client for one flag by the service's own name (`app.passkey-auth-killswitch`), if need be in a
 * context of the caller's, such as a merchant. The answer takes a moment; most screens read the store's flags instead.
 */
export function useFeatureFlag(name: string, contextOverrides?: FlagContext): FlagClientResult {
  const client = useFlagClient();
  const isReady = useIsFlagClientReady();
  const override = useSelector(featureFlagSelector).overrides[toStoreName(name)];
  const [result, setResult] = useState(() => unanswered(name));
  // Callers write the context in place; only another content is another question.
  const overrides = contextOverrides && JSON.stringify(contextOverrides);

  useEffect(() => {
    if (!client || !isReady) return;
    const context = overrides ? JSON.parse(overrides) : undefined;
    let latest = 0;

    const evaluate = async () => {
      latest += 1;
      const question = latest;
      setResult(unanswered(name));
      const answer = await ask(client, name, context).catch((failure) => ({
        ...unanswered(name),
        ready: true,
        error: format(failure),
      }));
      if (question === latest) setResult(answer);
    };

    evaluate();
    client.on('update', evaluate);
    return () => {
      latest = 0;
      client.off('update', evaluate);
    };
  }, [client, isReady, name, overrides]);

  const answer = result.name === name ? result : unanswered(name);
  return override === undefined ? answer : { ...answer, enabled: override };
}

const NO_VARIANT: Partial<FlagVariant> = {};

/** Whether a flag is on, by the service's own name and at once. */
export const useFlag = (name: string) => useFeatureFlags()[toStoreName(name)] ?? false;

/** The flag's variant as the service sends it; an empty record when it has none. */
export function useVariant(name: string): Partial<FlagVariant> {
  const flag = useSelector(featureFlagSelector)[toStoreName(name)] as FlagToggle | boolean | undefined;
  return (typeof flag === 'object' && flag.variant) || NO_VARIANT;
}

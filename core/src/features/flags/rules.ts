import type { FeatureVariant, FlagToggle, FlagVariant } from './types';

/** `app.passkey-auth-killswitch` is `appPasskeyAuthKillswitch` in the store; a single word stays as it is. */
export function toStoreName(serviceName: string) {
  const [first = '', ...others] = serviceName.split(/[.-]+/);
  if (others.length === 0) return serviceName;
  return (
    first.charAt(0).toLowerCase() +
    first.slice(1) +
    others.map((word) => word.charAt(0).toUpperCase() + word.slice(1)).join('')
  );
}

/** By service name; the last toggle of a name counts. */
export function transformFlags(list: FlagToggle[]): Record<string, FlagToggle> {
  try {
    return Object.fromEntries(list.map((toggle) => [toggle.name, toggle]));
  } catch {
    return {};
  }
}

/** The toggles of a text from storage or from the flag client; nothing unless it holds some. */
export function parseToggles(text: string | undefined): FlagToggle[] | undefined {
  if (!text) return undefined;
  try {
    const list: unknown = JSON.parse(text);
    return Array.isArray(list) && list.length > 0 ? list : undefined;
  } catch {
    return undefined;
  }
}

/** The parsed JSON or the text of an enabled variant's payload; null for everything else. */
export function getFlagVariantValue(variant: FlagVariant | undefined): unknown {
  const { type, value } = variant?.payload ?? {};
  if (!variant?.enabled || value === undefined) return null;
  if (type === 'string') return value;
  if (type !== 'json') return null;
  try {
    return JSON.parse(value);
  } catch {
    return null;
  }
}

export function toFeatureVariant(variant: FlagVariant, impressionData: boolean | undefined): FeatureVariant {
  return {
    name: variant.name,
    enabled: variant.enabled,
    payload: {
      type: variant.payload?.type || 'string',
      value: variant.payload ? getFlagVariantValue(variant) : undefined,
    },
    impressionData,
  };
}

import { toStoreName } from '@core/features/flags/rules';
import type { FeatureFlagsState } from '@core/features/flags/state';

export interface ListedFlag {
  key: string;
  isOn: boolean;
  hasOverride: boolean;
}

const NO_FLAGS = new Set(['initialFlagsFetched', 'initialCompleteContextFlagsFetched', 'overrides']);

/** The flag that somebody means who types a name in the store's form or in the service's. */
export const namedFlag = (typed: string) => toStoreName(typed.trim());

/**
 * Overridden flags first, each group by name. The service doesn't send flags that are off, so an override also
 * stands for a flag that it never sent.
 */
export function listFlags(flags: FeatureFlagsState, search = ''): ListedFlag[] {
  const { overrides } = flags;
  const wanted = namedFlag(search).toLowerCase();
  const isOn = (key: string) => {
    const flag = flags[key];
    return overrides[key] ?? (typeof flag === 'object' ? flag.enabled === true : flag === true);
  };
  return [...new Set([...Object.keys(flags), ...Object.keys(overrides)])]
    .filter((key) => !NO_FLAGS.has(key) && key.toLowerCase().includes(wanted))
    .map((key) => ({ key, isOn: isOn(key), hasOverride: Object.hasOwn(overrides, key) }))
    .sort((one, other) => Number(other.hasOverride) - Number(one.hasOverride) || one.key.localeCompare(other.key));
}

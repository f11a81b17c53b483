import { getFlagVariantValue } from '@core/features/flags/rules';
import type { FlagToggle } from '@core/features/flags/types';
import { getApiHosts } from '@core/services/config/hosts';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { type DatoConfig, prodDatoConfig } from './dato-configs';

const FLAG = 'app.cms-tokens';

/** The override that the content service refused. Only in memory: the next run tries it again. */
let rejected: string | undefined;

export const getRejectedDatoConfigs = () => rejected;

export function setRejectedDatoConfigs(text: string | undefined) {
  rejected = text;
}

/** Takes over the content configuration that a flag may carry. Called with each list of remote toggles. */
export function storeContentOverride(toggles: FlagToggle[]): void {
  try {
    const variant = toggles.find(({ name }) => name === FLAG)?.variant;
    const env = (getFlagVariantValue(variant) as { env?: unknown } | null)?.env;
    if (!env) return;
    const text = JSON.stringify(env);
    if (text === rejected || text === zelkStorage.getString(appKeys.DATO_CONFIGS)) return;
    setRejectedDatoConfigs(undefined);
    zelkStorage.setString(appKeys.DATO_CONFIGS, text);
  } catch {
    // The configuration that was there before still serves.
  }
}

export interface ContentSource {
  config: DatoConfig;
  /** The stored override that the configuration comes from. */
  override?: string;
}

const choose = (configs: Readonly<Record<string, Partial<DatoConfig>>>, apiHost: string) =>
  configs[apiHost] ?? configs.default;

function isComplete(config: Partial<DatoConfig> | undefined): config is DatoConfig {
  return /^https?:\/\//.test(config?.url ?? '') && /^[\da-f]{30}$/.test(config?.token ?? '');
}

function readOverride(apiHost: string): ContentSource | undefined {
  const override = zelkStorage.getString(appKeys.DATO_CONFIGS);
  if (!override || override === rejected) return undefined;
  const configs = zelkStorage.getObject<Record<string, Partial<DatoConfig>>>(appKeys.DATO_CONFIGS);
  const config = configs && choose(configs, apiHost);
  if (isComplete(config)) return { config, override };
  setRejectedDatoConfigs(override);
  return undefined;
}

/** Where content comes from now: the override when there is a good one, else what the build knows. */
export function getContentSource(): ContentSource {
  const { apiHost } = getApiHosts();
  return readOverride(apiHost) ?? { config: choose(prodDatoConfig, apiHost) as DatoConfig };
}

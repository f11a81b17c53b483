import type { DeviceFacts } from './types';

const versions = [
  [/Edg\/([\d.]+)/, 'Edge'],
  [/Firefox\/([\d.]+)/, 'Firefox'],
  [/Chrom(?:e|ium)\/([\d.]+)/, 'Chrome'],
  [/Version\/([\d.]+).*Safari/, 'Safari'],
] as const;

export function getDeviceFacts(): DeviceFacts {
  const agent = globalThis.navigator?.userAgent ?? '';
  for (const [pattern, model] of versions) {
    const version = pattern.exec(agent)?.[1];
    if (version) return { appVersion: undefined, systemName: 'Web', systemVersion: version, model, name: model };
  }
  return { appVersion: undefined, systemName: 'Web', systemVersion: '', model: 'browser', name: 'browser' };
}

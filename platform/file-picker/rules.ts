import type { LocalFile, PickOptions, PickResult, RejectedFile } from './types';

const TYPES_BY_EXTENSION: Record<string, string> = {
  gif: 'image/gif',
  heic: 'image/heic',
  heif: 'image/heif',
  jpeg: 'image/jpeg',
  jpg: 'image/jpeg',
  pdf: 'application/pdf',
  png: 'image/png',
  webp: 'image/webp',
};

export const typeFromName = (name: string) => TYPES_BY_EXTENSION[name.split('.').pop()?.toLowerCase() ?? ''] ?? '';

const matchesType = (type: string, pattern: string) =>
  pattern === '*/*' || (pattern.endsWith('/*') ? type.startsWith(pattern.slice(0, -1)) : type === pattern);

/** System pickers treat types and limits as hints, so they are enforced here. */
export function applyPickRules(picked: LocalFile[], { types, limit = 1, maxBytes }: PickOptions): PickResult {
  const files: LocalFile[] = [];
  const rejected: RejectedFile[] = [];
  for (const file of picked) {
    if (types && !types.some((pattern) => matchesType(file.type, pattern))) rejected.push({ file, reason: 'type' });
    else if (maxBytes !== undefined && file.size > maxBytes) rejected.push({ file, reason: 'size' });
    else if (files.length >= limit) rejected.push({ file, reason: 'limit' });
    else files.push(file);
  }
  return { status: 'picked', files, rejected };
}

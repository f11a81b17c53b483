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

/** System pickers treat types and limits as hints, so they are enforced here. An empty file is of no use to anybody. */
export function applyPickRules(picked: LocalFile[], { types, limit = 1, maxBytes }: PickOptions): PickResult {
  const files: LocalFile[] = [];
  const rejected: RejectedFile[] = [];
  for (const file of picked) {
    if (types && !types.some((pattern) => matchesType(file.type, pattern))) rejected.push({ file, reason: 'type' });
    else if (file.size === 0) rejected.push({ file, reason: 'empty' });
    else if (maxBytes !== undefined && file.size > maxBytes) rejected.push({ file, reason: 'size' });
    else if (files.length >= limit) rejected.push({ file, reason: 'limit' });
    else files.push(file);
  }
  return { status: 'picked', files, rejected };
}

/** Names the first file that was left out, and says what to choose instead. Pass the options of the pick. */
export function describeRejection(
  [first]: RejectedFile[],
  { types = [], limit = 1, maxBytes = 0 }: PickOptions,
): string | undefined {
  if (!first) return undefined;
  const name = first.file.name ? `“${first.file.name}”` : 'This file';
  const formats = types.filter((type) => !type.endsWith('/*')).map((type) => type.replace(/^.*\//, '').toUpperCase());
  const messages = {
    empty: `${name} is empty. Choose another file.`,
    type: `${name} can’t be added. ${formats.length > 0 ? `Use one of these formats: ${formats.join(', ')}.` : 'Choose a photo.'}`,
    size: `${name} is too large. Choose a file of up to ${Math.floor(maxBytes / 2 ** 20)} MB.`,
    limit: `You can add up to ${limit} files at a time.`,
  };
  return messages[first.reason];
}

import { typeFromName } from '@platform/file-picker/rules';

export function splitFileName(name: string) {
  const dot = name.lastIndexOf('.');
  if (dot <= 0) return { stem: name, extension: '' };
  return { stem: name.slice(0, dot), extension: name.slice(dot + 1).toUpperCase() };
}

export const resolveConciergeMimeFromFilename = (name: string): string | undefined => typeFromName(name) || undefined;

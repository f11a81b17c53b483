import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

export const ROOT = join(__dirname, '..', '..');

const FEATURES = ['src', 'core', 'travel-core', 'concierge-mobile'];

/** The app's source files whose path from the project's root matches, without tests. */
export const findSourceFiles = (pattern: RegExp, folders = FEATURES): string[] =>
  folders
    .filter((folder) => existsSync(join(ROOT, folder)))
    .flatMap((folder) =>
      readdirSync(join(ROOT, folder), { recursive: true, encoding: 'utf8' }).map((file) => `${folder}/${file}`),
    )
    .map((file) => file.replaceAll('\\', '/'))
    .filter((file) => /\.tsx?$/.test(file) && !/[.-]test\.tsx?$/.test(file) && pattern.test(file));

export const loadSourceFile = (file: string) => require(join(ROOT, file));

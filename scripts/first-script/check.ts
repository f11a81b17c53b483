/*
 * Finds what static imports pull into the first script although it isn't on the allowed lists.
 * `checkFirstScript` goes through the modules reachable from `index.ts`, each with its chain of
 * imports, and `describeIntruder` judges them by path or, for state, by source text. Each intruder
 * becomes one message that shows its chain; an empty list means that nothing has to move.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import * as allowed from './allowed.ts';
import { findStaticImports } from './imports.ts';

const PACKAGE = /^npm:((?:@[^/]+\/)?[^/]+)/;
const KIT = /^platform\/([^/]+)\//;
const FEATURE =
  /^(?:src\/teams\/[^/]+\/features|core\/src\/features)\/[^/]+|^(?:travel-core|concierge-mobile)\/src\/[^/.]+/;
const ROUTES = /[/-]routes(\.web)?\.ts$/;
const DEFINES_STATE = /\b(createSlice|createApi|injectEndpoints|createRailwayEndpoints)[(<]/;

/** What a module is, if it doesn't belong in the first script. */
function describeIntruder(name: string, root: string): string | undefined {
  const packageName = PACKAGE.exec(name)?.[1];
  if (packageName) return allowed.PACKAGES.includes(packageName) ? undefined : `The package ${packageName}`;

  const kit = KIT.exec(name)?.[1];
  if (kit) return allowed.KITS.includes(kit) ? undefined : `The kit platform/${kit}`;

  if (name === 'design-system/index.ts') return 'The whole design system (@kit)';
  if (name.includes('/screens/') && !allowed.SCREENS.includes(name)) return 'A screen';
  // Only project files get this far. Packages have returned above, and their `npm:` names couldn't
  // be read from disk.
  if (DEFINES_STATE.test(readFileSync(join(root, name), 'utf8')) && !allowed.STATE.includes(name)) {
    return 'A slice or a set of endpoints';
  }
  const feature = FEATURE.exec(name)?.[0];
  if (feature && !ROUTES.test(name) && !allowed.FEATURES.includes(feature)) return `Code of ${feature}`;
  return undefined;
}

/** One message for each import that pulls something into the first script that should load later. */
export async function checkFirstScript(root: string): Promise<string[]> {
  const intruders = new Set<string>();
  const problems: string[] = [];
  // Importers come before what they import, so an intruder is already in the set when its own
  // imports are reached.
  for (const [name, chain] of await findStaticImports(root)) {
    // What an intruder imports leaves with it.
    if (chain.some((importer) => intruders.has(importer))) continue;
    const intruder = describeIntruder(name, root);
    if (!intruder) continue;
    intruders.add(name);
    problems.push(`${intruder} loads before the first screen:\n  ${chain.join('\n  → ')}`);
  }
  return problems;
}

export const ADVICE = `Break the chain with \`import type\`, \`import()\`, \`lazyScreen\` or \`lazyPart\`, or move the work to
src/start-up/AfterStart.tsx. Only what the first screen can't do without belongs in scripts/first-script/allowed.ts.`;

import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { JourneyResult } from '../../journeys/lib/run.ts';
import { ROOT } from '../lib/prepare.mjs';
import { startNode } from '../lib/run.ts';

/** The journey files whose path contains one of the given words, or all of them when no word is given. */
export function findJourneys(words: string[] = []): string[] {
  return readdirSync(join(ROOT, 'journeys'), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.journey.ts'))
    .filter((file) => words.length === 0 || words.some((word) => file.includes(word)))
    .sort();
}

/** Runs the journeys of one file in a process of their own, on a service and a browser of their own. */
export function runJourneyFile(file: string, browser: string, app: string, service: string): Promise<JourneyResult[]> {
  const results: JourneyResult[] = [];
  const child = startNode(['--import', 'tsx', 'journeys/lib/run.ts', join('journeys', file), browser, app, service]);
  let written = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream?.on('data', (chunk) => {
      written += chunk;
    });
  }
  child.on('message', (result) => results.push(result as JourneyResult));
  return new Promise((resolve) => {
    child.on('close', (code) => {
      if (code !== 0 || results.length === 0) {
        results.push({ name: file, problems: [written || 'It held no journey.'], seconds: 0 });
      }
      resolve(results);
    });
  });
}

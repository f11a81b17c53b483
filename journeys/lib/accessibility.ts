import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import type { Page } from 'playwright-core';

const source = readFileSync(createRequire(__filename).resolve('axe-core/axe.min.js'), 'utf8');
const STANDARDS = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

/** What a person who can't see, hear or hit well would stumble over on the screen as it is now, one line each. */
export async function findBarriers(page: Page): Promise<string[]> {
  // Its word grows faint while it fades.
  await page.locator('#splash').waitFor({ state: 'detached' });
  if (!(await page.evaluate('typeof axe === "object"'))) await page.evaluate(source);
  const results = (await page.evaluate(
    `axe.run(document, { runOnly: ${JSON.stringify(STANDARDS)}, resultTypes: ['violations'] })`,
  )) as AxeResults;
  return results.violations.flatMap((violation) =>
    violation.nodes.map((node) => {
      const reason = node.any[0]?.message ?? node.all[0]?.message ?? node.none[0]?.message ?? violation.help;
      return `${violation.id}: ${reason}\n      ${node.html.slice(0, 300)}`;
    }),
  );
}

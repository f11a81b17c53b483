import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from '../jest/source-files.ts';

/** A member of a type in a source file: `alias?: string;` */
const MEMBER = /^ +(?:readonly )?(\w+)(\??): .*[;{]$/gm;

/** Further ones on the same line: `refund: { eligible: boolean; amount: number };` */
const INNER_MEMBER = /[{;] (\w+)(\??): /g;

const readMembers = () =>
  findSourceFiles(/\.ts$/)
    .flatMap((file) => [...readFileSync(join(ROOT, file), 'utf8').matchAll(MEMBER)])
    .flatMap((member) => [member, ...member[0].matchAll(INNER_MEMBER)]);

/** The names of the fields to which the service may add values. A plain `type` also says what a record is. */
export const findOpenFields = (): string[] => [
  ...new Set(
    readMembers()
      .map(([, name = '']) => name)
      .filter((name) => /^status$|(Status|State|Type|Kind|Strategy)$/.test(name)),
  ),
];

/** The names that the app's types declare as optional somewhere, and nowhere as required. */
export function findOptionalFields(): string[] {
  const members = readMembers();
  const required = new Set(members.filter(([, , mark]) => !mark).map(([, name]) => name));
  return [...new Set(members.map(([, name = '']) => name))].filter((name) => !required.has(name));
}

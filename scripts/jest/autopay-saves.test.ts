import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// A save replaces the whole autopay, also one that another device has set up or changed since the form began.

const SAVE = /\buse(?:Create|Save|Update)\w*Autopay\w*Mutation\(|\bdispatch\(createAutopaymentByUser\(/;

const isUnchecked = (source: string) => SAVE.test(source) && !source.includes('hasAutopayChanged(');

test('whatever saves an autopay asks `hasAutopayChanged` first', () => {
  expect(findSourceFiles(/./).filter((file) => isUnchecked(readFileSync(join(ROOT, file), 'utf8')))).toEqual([]);
});

test.each([
  ['const [save] = useSaveGymAutopayMutation();', true],
  ['if (hasAutopayChanged(now)) return;\nawait dispatch(createAutopaymentByUser(request));', false],
  ['const [turnOff] = useDeleteGymAutopayMutation();', false],
])('%j', (source, expected) => expect(isUnchecked(source)).toBe(expected));

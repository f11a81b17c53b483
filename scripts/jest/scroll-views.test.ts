import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

const SCROLL_VIEW = /(?<![\w.])<(?:Animated\.)?(?:ScrollView|FlatList|FlashList|SectionList)(?=[\s>])/g;

// Otherwise the first press below a field only closes a phone's keyboard. That goes for rows and sheets inside, too.
test('every scroll view lets a press through while the keyboard is open', () => {
  const countIn = (file: string, pattern: RegExp) => readFileSync(join(ROOT, file), 'utf8').match(pattern)?.length ?? 0;
  const files = findSourceFiles(/\.tsx$/, ['src', 'concierge-mobile', 'design-system']);
  const eating = files.filter(
    (file) => countIn(file, SCROLL_VIEW) > countIn(file, /keyboardShouldPersistTaps="handled"/g),
  );
  expect(eating.filter((file) => !file.includes('/gallery/'))).toEqual([]);
});

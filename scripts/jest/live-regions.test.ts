import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

const SILENT = /<(?:Animated\.)?View\b(?:=>|[^>])*?\s(?:aria-live=|role="(?:alert|status)")/g;

// An iPhone says nothing of a plain view's role or `aria-live`, and Android says it twice beside an `Announcement`.
test('what a screen reader is to say at once is said by phones, too: use a `Box` or text with a role, or an `Announcement` with `liveRegion`', () => {
  const files = findSourceFiles(/\.tsx$/, ['src', 'concierge-mobile', 'design-system']);
  expect(files.filter((file) => readFileSync(join(ROOT, file), 'utf8').match(SILENT))).toEqual([]);
});

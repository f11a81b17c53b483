import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// What an effect loads into a slice stays away for as long as the screen is open if the request fails once.

/** From `useEffect(() => …` to a `dispatch(getSomething(` in its body. */
const BY_HAND = /^( +)useEffect\(\(\) => (?:\{\n(?:\1 .*\n)*?\1 .*)?void dispatch\((?:fetch|find|get|load|read)\w*\(/gm;

const findLoads = (source: string) => (source.includes('useRetryFailed(') ? [] : [...source.matchAll(BY_HAND)]);

test('what an effect loads is asked for again after a failure: use `useLoad`, or join by `useRetryFailed`', () => {
  const files = findSourceFiles(/./).filter((file) => findLoads(readFileSync(join(ROOT, file), 'utf8')).length > 0);
  expect(files).toEqual([]);
});

test.each([
  ['  useEffect(() => void dispatch(getHome()), [dispatch]);\n', 1],
  ['  useEffect(() => {\n    if (isOpen) void dispatch(loadHome());\n  }, [isOpen]);\n', 1],
  ['  useEffect(() => {\n    dispatch(homeOpened());\n  }, []);\n  const reload = () => dispatch(getHome());\n', 0],
  ['  useEffect(() => void dispatch(getHome()), []);\n  useRetryFailed(hasFailed, reload);\n', 0],
])('%j', (source, count) => expect(findLoads(source)).toHaveLength(count));

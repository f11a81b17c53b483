import type { AnyRouteEntry } from '@core/services/navigation/route-entry';
import { allScreenNames, isHomeTab } from '@core/services/navigation/route-names';
import { allScreenPaths } from '@core/services/navigation/screen-paths';
import { loadDemoParams } from '../../scripts/jest/demo-params';
import { findSourceFiles, loadSourceFile } from '../../scripts/jest/source-files';
import { builtScreens } from './screens';
import { TAKEN_OVER } from './taken-over';

const names = builtScreens.map(({ name }) => name);
const paths = allScreenPaths();

const duplicatesIn = (keys: string[]) => keys.filter((key, index) => keys.indexOf(key) !== index);

test('every name leads to exactly one screen', () => {
  expect(duplicatesIn(names)).toEqual([]);
  const leadsNowhere = (name: string) => !isHomeTab(name) && !names.includes(name);
  expect([...allScreenNames].filter((name) => leadsNowhere(TAKEN_OVER[name]?.[0] ?? name))).toEqual([]);
  expect(names.filter((name) => TAKEN_OVER[name])).toEqual([]);
  expect(builtScreens.filter(({ component, getComponent }) => !component && !getComponent)).toEqual([]);
});

test('no two screens share a path', () => {
  const shapes = Object.values(paths)
    .flatMap((path) => (path.endsWith('?') ? [path, path.replace(/\/:\w+\?$/, '')] : [path]))
    .map((path) => path.replace(/:\w+\??/g, ':'));
  expect(duplicatesIn(shapes)).toEqual([]);
});

test("a screen with a reserved path has it in its entry, where the compiler checks it against the screen's parameters", () => {
  expect(builtScreens.filter(({ name, path }) => path !== paths[name]).map(({ name }) => name)).toEqual([]);
});

test("every feature's screens are joined to its team's routes", () => {
  const listed = findSourceFiles(/^src\/teams\/.+\/features\/.+\/routes\.ts$/)
    .flatMap((file) => Object.values(loadSourceFile(file)).flat() as Partial<AnyRouteEntry>[])
    .filter((entry) => entry.getComponent ?? entry.component)
    .map(({ name }) => name as string);
  expect(listed).toContain('RenameAccount');
  expect(listed.filter((name) => !names.includes(name))).toEqual([]);
});

test('a screen whose path needs an id has demo parameters', () => {
  const demoParams = loadDemoParams();
  const needingAnId = builtScreens.filter(({ path = '' }) => /:\w+(\/|$)/.test(path)).map(({ name }) => name);
  expect(needingAnId.filter((name) => !demoParams[name])).toEqual([]);
});

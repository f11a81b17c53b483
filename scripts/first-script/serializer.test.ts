/** @jest-environment node */
import { runInNewContext } from 'node:vm';
import { optimizeFirstScript } from './serializer';

const chunk = (name: string) => `/_expo/static/js/web/${name}.js`;
const paths = { 7: [chunk('Gift'), chunk('shared')], 8: [chunk('Trip'), chunk('shared')], 9: chunk('worker') };

const SCRIPT = [
  '__d(function(){return "plain"},1,[2,null]);',
  '__d(function(){return `two\nlines`},2,[]);',
  `__d(function(){return "routes"},3,${JSON.stringify({ 0: 7, 1: 8, paths })});`,
  '__d(function(){return "unknown form"},"4",[],"name");',
  '__r(1);',
  '//# sourceMappingURL=index.js.map',
].join('\n');

function run(script: string) {
  const calls: unknown[] = [];
  const __d = (factory: () => string, id: number, dependencies: object) => calls.push([factory(), id, dependencies]);
  runInNewContext(script, { __d, __r: (id: number) => calls.push(id) });
  return JSON.stringify(calls);
}

test('the optimized script defines the same modules with the same chunks', () => {
  expect(run(optimizeFirstScript(SCRIPT))).toBe(run(SCRIPT));
});

test('it names a chunk once, wraps the modules and keeps their code where the source map expects it', () => {
  const optimized = optimizeFirstScript(SCRIPT);
  const positions = (script: string) => script.split('\n', 6).map((line) => line.indexOf('function'));
  expect(optimized.match(/shared\.js/g)).toHaveLength(1);
  expect(optimized.match(/\(\(function/g)).toHaveLength(3);
  expect(positions(optimized)).toEqual(positions(SCRIPT));
  expect(optimized).toMatch(/\n\/\/# sourceMappingURL=index\.js\.map$/);
});

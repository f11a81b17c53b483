/** @jest-environment node */
import { runInNewContext } from 'node:vm';
import { withPlainExports } from './plain-exports';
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

describe('exports', () => {
  const getter = (name: string, variable: string) =>
    `Object.defineProperty(e,"${name}",{enumerable:!0,get:function(){return ${variable}}})`;
  const script = [
    `__d(function(r,e){${getter('limit', 'l')},${getter('count', 'c')},${getter('up', 'up')},${getter('top', 't')},e.add=()=>{const c=0;up()};const l=5,{top:t}={top:7};let c=0;function up(){c++}},1,[]);`,
    // 2 and 3 import each other, and 3 reads the constant before 2 has finished.
    `__d(function(r,e){${getter('name', 'n')};const n="early";e.seen=r(3).seen},2,[3]);`,
    '__d(function(r,e){e.seen=r(2).name},3,[2]);',
    `__d(function(r,e){${getter('limit', 'l')};Object.prototype.hasOwnProperty.call(e,"limit")||Object.defineProperty(e,"limit",{get:()=>r(1).limit});const l=9},4,[1]);`,
  ];
  // A cycle can lead through several files.
  const scripts = [script.slice(0, 2).join('\n'), script.slice(2).join('\n')];

  function load(id: number) {
    type Exports = Record<string, unknown>;
    const factories = new Map<number, (require: unknown, exports: Exports) => void>();
    const loaded = new Map<number, Exports>();
    function requireModule(wanted: number) {
      const exports = loaded.get(wanted) ?? {};
      if (loaded.has(wanted)) return exports;
      loaded.set(wanted, exports);
      factories.get(wanted)?.(requireModule, exports);
      return exports;
    }
    runInNewContext(withPlainExports(scripts).join('\n'), {
      __d: (factory: never, at: number) => factories.set(at, factory),
    });
    return requireModule(id);
  }

  test('what never changes becomes a plain value, and a variable stays live', () => {
    const exports = load(1);
    (exports.add as () => void)();
    const plain = (name: string) => Object.getOwnPropertyDescriptor(exports, name)?.value;
    expect([plain('limit'), plain('top'), typeof plain('up')]).toEqual([5, 7, 'function']);
    expect(exports.count).toBe(1);
  });

  test('a module’s own constant still wins over one from `export *`', () => {
    expect(load(4).limit).toBe(9);
  });

  test('a module in an import cycle keeps its getters', () => {
    expect(load(2).seen).toBe('early');
  });
});

import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type NodePath, parseSync, traverse, type types } from '@babel/core';
import { findSourceFiles, ROOT } from './source-files';

// The React compiler keeps what a component has worked out until its props or state change. A time that is read while
// drawing stands still with it: a home tab that stays open for days shows yesterday's "Due today".

const READ =
  /new Date\(\)|Date\.now\(\)|timeService\.(unixTimestamp|isoTime)|\b(?!use)\w*(Today|Now|CurrentTimestamp|CurrentIsoTime)\w*\(\)/;

const READ_ALONE = new RegExp(`^(?:${READ.source})$`);

const isComponentOrHook = (name = '') => /^(use)?[A-Z]/.test(name) && !/^[A-Z_]+$/.test(name);

function nameOf({ node, parent }: NodePath<types.Function>): string | undefined {
  if ('id' in node && node.id?.type === 'Identifier') return node.id.name;
  return parent.type === 'VariableDeclarator' && parent.id.type === 'Identifier' ? parent.id.name : undefined;
}

/** A state that is set while drawing, because another one has changed, is as good as set by an event. */
const isInSetter = (path: NodePath) =>
  path.findParent(({ node }) => node.type === 'CallExpression' && /^set[A-Z]/.test(String(Object(node.callee).name)));

const isCompiled = ({ node: { body } }: NodePath<types.Function>) =>
  !(body.type === 'BlockStatement' && body.directives.some(({ value }) => value.value === 'use no memo'));

function parse(source: string): types.File {
  const plugins = ['typescript', 'jsx'] as const;
  const tree = parseSync(source, { configFile: false, babelrc: false, parserOpts: { plugins: [...plugins] } });
  return tree as types.File;
}

/** Rules that read the clock unless they are handed the time, with the place of that argument. */
type ClockRules = Map<string, number>;

/** `const isLate = (dueAt: string, now = new Date()) => …` */
const DEFAULT = new RegExp(`= (${READ.source})[,)]`);

function findClockRules(source: string): [name: string, place: number][] {
  const found: [string, number][] = [];
  const isRead = ({ start, end }: types.Node) => READ_ALONE.test(source.slice(start ?? 0, end ?? 0));
  traverse(parse(source), {
    noScope: true,
    Function(path: NodePath<types.Function>) {
      const place = path.node.params.findIndex((param) => param.type === 'AssignmentPattern' && isRead(param.right));
      const name = nameOf(path);
      if (name && place !== -1) found.push([name, place]);
    },
  });
  return found;
}

/** Reads in the body itself: what a component hands to `useState`, an effect or a handler runs at its own time. */
function findReads(source: string, rules: ClockRules = new Map()): string[] {
  const found: string[] = [];
  function lacksTime(node: types.Node) {
    if (node.type !== 'CallExpression' || node.callee.type !== 'Identifier') return false;
    return node.arguments.length <= (rules.get(node.callee.name) ?? -1);
  }
  traverse(parse(source), {
    noScope: true,
    'NewExpression|CallExpression|MemberExpression'(path: NodePath) {
      const text = source.slice(path.node.start ?? 0, path.node.end ?? 0);
      const owner = (READ_ALONE.test(text) || lacksTime(path.node)) && path.getFunctionParent();
      if (owner && isComponentOrHook(nameOf(owner)) && isCompiled(owner) && !isInSetter(path)) found.push(text);
    },
  });
  return found;
}

test('no component reads the clock while it draws: use `useToday`, `useTimestamp` or `useClock`', () => {
  const sources = findSourceFiles(/./).map((file) => ({ file, source: readFileSync(join(ROOT, file), 'utf8') }));
  const rules = new Map(sources.flatMap(({ source }) => (DEFAULT.test(source) ? findClockRules(source) : [])));
  const reads = new RegExp(`${READ.source}|\\b(${[...rules.keys()].join('|')})\\(`);
  const found = sources.flatMap(({ file, source }) =>
    reads.test(source) ? findReads(source, rules).map((text) => `${file}: ${text}`) : [],
  );
  expect(found).toEqual([]);
});

test.each([
  ['const Row = ({ due }) => <Text>{due === toCalendarDate(new Date()) ? "Due today" : due}</Text>', 1],
  ['function useDue(due) { return isBefore(due, getTodayInET()) }', 1],
  ['function useDue(due) { return isBefore(due, useToday()) }', 0],
  [
    'function Row() { const [openedAt] = useState(() => Date.now()); return <Button onPress={() => book(new Date())} /> }',
    0,
  ],
  ['const getToday = () => toCalendarDate(new Date())', 0],
  ['const Row = ({ due }) => <Text>{describeDue(due)}</Text>', 1],
  ['const Row = ({ due }) => <Text>{describeDue(due, toLocalDay(useToday()))}</Text>', 0],
  ['const Row = ({ due }) => <Text>{useClock(() => describeDue(due))}</Text>', 0],
])('%s', (source, count) => {
  const rules = new Map(findClockRules('const describeDue = (due, now = new Date()) => due < now'));
  expect(findReads(source, rules)).toHaveLength(count);
});

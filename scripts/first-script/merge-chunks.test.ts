/** @jest-environment node */
import { runInNewContext } from 'node:vm';
import { mergeChunks } from './merge-chunks';

const FOLDER = '_expo/static/js/web';
const COMPLETION =
  '\n(function(){var s=typeof document!=="undefined"&&document.currentScript;var k="__expo_chunk_completion__";done(s)})();';
const hashed = (name: string) => `${FOLDER}/${name}-${Buffer.from(name.padEnd(16, '.')).toString('hex')}.js`;

interface Script {
  filename: string;
  type: string;
  source: string;
  metadata: { entryChunks?: Record<string, string[]>; requires: string[] };
}

/** The files that the screens of a small app need, by the module that an `import()` asks for. */
const NEEDS = {
  1: ['Gift', '__shared-1', '__shared-2', '__shared-3'],
  2: ['Trip', '__shared-1', '__shared-2'],
  3: ['Map', '__shared-4'],
};

function createArtifacts(): Script[] {
  const files = [...new Set(Object.values(NEEDS).flat())];
  const lists = Object.fromEntries(Object.entries(NEEDS).map(([id, names]) => [id, names.map(hashed)]));
  const paths = Object.fromEntries(Object.entries(lists).map(([id, list]) => [id, list.map((file) => `/${file}`)]));
  const script = (name: string, source: string) => ({
    filename: hashed(name),
    type: 'js',
    source,
    metadata: { requires: [] },
  });
  // Gift's own file opens the map, so that not only the first script lists files.
  const own = (name: string) => (name === 'Gift' ? JSON.stringify({ 0: 3, paths: { 3: paths[3] } }) : '[]');
  return [
    {
      ...script('index', `__d(function(){},"index",${JSON.stringify({ 0: 1, paths })});`),
      metadata: { entryChunks: lists, requires: [] },
    },
    ...files.map((name) => script(name, `__d(function(){},"${name}",${own(name)});${COMPLETION}`)),
  ];
}

/** Runs a file, and gives what it defines with the files that its imports need. */
function run(scripts: Script[], path: string) {
  const script = scripts.find(({ filename }) => `/${filename}` === path);
  const modules: string[] = [];
  const imports: Record<string, string[]> = {};
  let completed = 0;
  const define = (_: unknown, id: string, { paths = {} }: { paths?: object }) => {
    modules.push(id);
    Object.assign(imports, paths);
  };
  runInNewContext(script?.source ?? '', { __d: define, done: () => completed++, document: {} });
  return { modules, imports, completed };
}

test('files that are needed together become one, and every import still finds its modules', () => {
  const scripts = mergeChunks(createArtifacts()) as Script[];
  expect(scripts.filter(({ filename }) => filename.includes('__shared'))).toHaveLength(2);
  const entry = scripts.find(({ metadata }) => metadata.entryChunks) as Script;
  const { imports } = run(scripts, `/${entry.filename}`);
  for (const [id, names] of Object.entries(NEEDS)) {
    const files = (imports[id] ?? []).map((path) => run(scripts, path));
    expect(files.flatMap(({ modules }) => modules)).toEqual(expect.arrayContaining(names));
    expect(files.map(({ completed }) => completed)).toEqual(files.map(() => 1));
    expect(entry.metadata.entryChunks?.[id]?.map((file) => `/${file}`)).toEqual(imports[id]);
  }
  const gift = scripts.find(({ filename }) => filename.includes('Gift')) as Script;
  expect(run(scripts, `/${gift.filename}`).imports[3]).toEqual(imports[3]);
});

test('a file that lists others gets a new name when they are grouped anew', () => {
  const nameOf = (artifacts: Script[]) =>
    (mergeChunks(artifacts) as Script[]).map(({ filename }) => filename).find((name) => name.includes('Gift'));
  const changed = createArtifacts().map((script) => ({
    ...script,
    filename: script.filename.replace(hashed('__shared-4'), hashed('__shared-5')),
  }));
  expect(nameOf(changed)).not.toBe(nameOf(createArtifacts()));
});

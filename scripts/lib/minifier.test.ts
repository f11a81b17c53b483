/** @jest-environment node */
import { execFileSync } from 'node:child_process';
import { SourceMap } from 'node:module';
import { transformSync } from 'esbuild';

/** In a process of its own: Jest can't load the library, which is a native ES module. */
function minify(input: object) {
  // `-p` prints the value of this expression, so the result comes back as JSON on standard output.
  // The relative `require` resolves from `cwd`.
  const script = `JSON.stringify(require('./minifier')(${JSON.stringify(input)}))`;
  return JSON.parse(
    execFileSync(process.execPath, ['--no-warnings', '-p', script], { cwd: __dirname, encoding: 'utf8' }),
  );
}

test('a minified script leads back to its source and keeps to one byte a character', () => {
  // The ë and the curly apostrophe lie outside ASCII, so they have to come out escaped.
  const source = `type Name = string;\n\nexport const greet = (name: Name) => show('Zoë’s ' + name);\n`;
  const compiled = transformSync(source, {
    loader: 'ts',
    format: 'cjs',
    sourcemap: 'external',
    sourcefile: 'greet.ts',
  });
  const { code, map } = minify({ code: compiled.code, map: JSON.parse(compiled.map), filename: 'greet.ts' });

  expect(code).toMatch(/^[\x20-\x7e\n]+$/);
  const called = new SourceMap(map).findEntry(0, code.indexOf('show('));
  // Lines count from 0 here: `show` stands in the third line of the source, after the type and an
  // empty line.
  expect(called).toMatchObject({ originalSource: 'greet.ts', originalLine: 2 });
});

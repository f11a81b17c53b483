const remapping = require('@jridgewell/remapping');
const { minifySync } = require('oxc-minify');

/** Metro's minifier, in place of Terser: it takes a tenth of the processor time, and its scripts are a little smaller. */
module.exports = function minify({ code, map, filename, reserved = [] }) {
  // Named as a plain script, whatever the source was: it is no longer TypeScript.
  const result = minifySync('script.js', code, {
    compress: { target: 'es2022' },
    mangle: { reserved },
    // A single character beyond Latin-1 would double what the browser keeps in memory for the whole script.
    codegen: { asciiOnly: true },
    sourcemap: Boolean(map),
  });
  if (result.errors.length > 0) throw new Error(`${filename}: ${result.errors[0].message}`);
  return { code: result.code, map: map && remapping([result.map, map], () => null) };
};

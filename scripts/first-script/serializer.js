const MODULE_START = /^(?=__d\()/m;
/** The end of a module as Metro writes it, `__d(function(…){…},id,dependencies);`, from the brace that closes it. */
const MODULE_END = /\},(\d+,(?:\[[\d,nul]*\]|\{"0":[^()\n]*\}))\);$/m;
const CHUNK_LISTS = /"paths":(\{[^{}]*\})/;

/**
 * Makes two changes to the browser's first script. Neither moves code that the source map points at, and a module in
 * an unknown form stays as it is.
 *
 * - Metro lists the full URL of every chunk that an `import()` needs, about 3 kB for each route. The URLs move to one
 *   table, and the lists are built when an `import()` runs.
 * - Every module of this script runs at once. Browsers compile a function in parentheses during the download, off the
 *   main thread; any other they parse a second time, on the main thread, when it is called.
 */
function optimizeFirstScript(source) {
  const chunks = new Map();
  function indexOf(url) {
    if (!chunks.has(url)) chunks.set(url, chunks.size);
    return chunks.get(url);
  }
  function toGetter(_, lists) {
    const entries = Object.entries(JSON.parse(lists)).map(([id, urls]) =>
      Array.isArray(urls) ? `${id}:__chunks([${urls.map(indexOf)}])` : `${id}:${JSON.stringify(urls)}`,
    );
    return `get paths(){return{${entries}}}`;
  }
  function rewrite(module) {
    if (!module.startsWith('__d(function') || !MODULE_END.test(module)) return module;
    const closed = module.replace(MODULE_END, (_, rest) => `}),${rest.replace(CHUNK_LISTS, toGetter)});`);
    // `$d((` is as long as `__d(`.
    return `$d((${closed.slice('__d('.length)}`;
  }

  const modules = source.split(MODULE_START).map(rewrite);
  // Function declarations are hoisted, so they can come after the modules.
  const table = `function __chunks(l){const urls=${JSON.stringify([...chunks.keys()])};return l.map(i=>urls[i])}`;
  const helpers = `function $d(f,i,d){__d(f,i,d)}${table}`;
  return modules.join('').replace(/^(?=\/\/# )|(?![\s\S])/m, () => `\n${helpers}\n`);
}

/** Wraps Metro's serializer. Only a production export for the browser is changed. */
const withOptimizedScripts = (serialize) => async (entryPoint, preModules, graph, options) => {
  const result = await serialize(entryPoint, preModules, graph, options);
  const { platform, dev } = graph.transformOptions;
  if (platform !== 'web' || dev || !result.artifacts) return result;
  const first = result.artifacts.find(
    ({ type, metadata }) => type === 'js' && metadata.modulePaths?.includes(entryPoint),
  );
  if (first) first.source = optimizeFirstScript(first.source);
  return result;
};

module.exports = { optimizeFirstScript, withOptimizedScripts };

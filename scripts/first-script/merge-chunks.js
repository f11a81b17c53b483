const { createHash } = require('node:crypto');
const { basename } = require('node:path/posix');

/**
 * What one more request costs, in bytes that could be loaded instead: the browser asks for six files at a time, and
 * inserts and starts a script for each.
 */
const REQUEST_COST = 20_000;
/** Tells the loader that a file has run. */
const COMPLETION = /\n\(function\(\)\{var s=typeof document[^\n]*__expo_chunk_completion__[^\n]*/;
/** The files that each `import()` of a module needs, as Metro writes them at the module's end. */
const CHUNK_LISTS = /"paths":(\{(?:"\d+":(?:"[^"]*"|\[[^\]]*\]),?)+\})/g;

/** Which places hold a file, as bits. */
function bitsOf(places, count) {
  const bits = new Uint32Array(Math.ceil(count / 32));
  for (const place of places) bits[place >> 5] |= 1 << (place & 31);
  return bits;
}

function countBits(value) {
  let rest = value - ((value >>> 1) & 0x55555555);
  rest = (rest & 0x33333333) + ((rest >>> 2) & 0x33333333);
  return (((rest + (rest >>> 4)) & 0x0f0f0f0f) * 0x01010101) >>> 24;
}

/** What it saves to load two groups as one: a request wherever both are needed, less the bytes that nobody asked for. */
function gainOf(one, other) {
  let both = 0;
  let onlyOne = 0;
  let onlyOther = 0;
  for (let index = 0; index < one.users.length; index += 1) {
    const [left, right] = [one.users[index], other.users[index]];
    both += countBits(left & right);
    onlyOne += countBits(left & ~right);
    onlyOther += countBits(right & ~left);
  }
  return REQUEST_COST * both - one.size * onlyOther - other.size * onlyOne;
}

/**
 * Groups files that are mostly needed together.
 * @param {Map<string, number>} sizes by file
 * @param {string[][]} lists the files that each `import()` needs
 * @returns {string[][]}
 */
function groupChunks(sizes, lists) {
  const places = new Map([...sizes.keys()].map((file) => [file, []]));
  lists.forEach((files, place) => {
    for (const file of files) places.get(file)?.push(place);
  });
  const groups = new Set(
    [...sizes].map(([file, size]) => ({ files: [file], size, users: bitsOf(places.get(file), lists.length), gain: 0 })),
  );
  const findPartner = (group) => {
    group.gain = 0;
    group.partner = undefined;
    for (const other of groups) if (other !== group) consider(group, other);
  };
  const consider = (group, other) => {
    const gain = gainOf(group, other);
    if (gain > group.gain) Object.assign(group, { gain, partner: other });
  };
  for (const group of groups) findPartner(group);
  for (;;) {
    const best = [...groups].reduce((top, group) => (group.gain > top.gain ? group : top), { gain: 0 });
    const { partner } = best;
    if (!partner) return [...groups].map(({ files }) => files);
    groups.delete(best);
    groups.delete(partner);
    const merged = {
      files: [...best.files, ...partner.files],
      size: best.size + partner.size,
      users: best.users.map((bits, index) => bits | partner.users[index]),
    };
    for (const group of groups) {
      if (group.partner === best || group.partner === partner) findPartner(group);
      consider(group, merged);
    }
    groups.add(merged);
    findPartner(merged);
  }
}

const hash = (texts) => createHash('sha256').update(texts.join('\n')).digest('hex').slice(0, 32);

/**
 * Metro writes one file for every set of screens that share a module, most of them tiny, and a screen then waits for
 * up to three hundred. Files that are mostly needed together become one.
 */
function mergeChunks(artifacts) {
  const scripts = artifacts.filter(({ type }) => type === 'js');
  const entry = scripts.find(({ metadata }) => metadata.entryChunks);
  // Merged files would need merged source maps.
  if (!entry || artifacts.some(({ type }) => type === 'map')) return artifacts;

  const shared = new Map(
    scripts
      .filter(({ filename, source }) => basename(filename).startsWith('__shared-') && COMPLETION.test(source))
      .map((script) => [script.filename, script]),
  );
  const sizes = new Map([...shared].map(([filename, { source }]) => [filename, source.length]));
  const groups = groupChunks(sizes, Object.values(entry.metadata.entryChunks));

  // What a file lists changes with the grouping, and a browser may hold the old list under the old name.
  const grouping = hash([...shared.keys()].sort());
  const nameFor = (files, source) => hash(source.search(CHUNK_LISTS) < 0 ? files : [...files, grouping]);

  const renamed = new Map();
  const whole = scripts.filter(({ filename }) => !shared.has(filename));
  for (const { filename, source } of whole) {
    if (source.search(CHUNK_LISTS) < 0) continue;
    renamed.set(basename(filename), basename(filename).replace(/[0-9a-f]{32}(?=\.js$)/, nameFor([filename], source)));
  }
  const merged = groups.map((files) => {
    const parts = files.sort().map((file) => shared.get(file));
    const [{ source: first, metadata }] = parts;
    const source = parts.map((part) => part.source.replace(COMPLETION, '')).join('\n') + COMPLETION.exec(first)[0];
    const name = `__shared-${nameFor(files, source)}.js`;
    for (const file of files) renamed.set(basename(file), name);
    const all = (key) => [...new Set(parts.flatMap((part) => part.metadata[key] ?? []))].sort();
    const lists = { entryPaths: all('entryPaths'), modulePaths: all('modulePaths'), requires: all('requires') };
    return { ...parts[0], source, metadata: { ...metadata, ...lists } };
  });

  const rename = (path) => path.replace(/[^/]+$/, (name) => renamed.get(name) ?? name);
  const renameAll = (paths) => [...new Set(paths.map(rename))];
  const renameLists = (_, lists) => {
    const entries = Object.entries(JSON.parse(lists));
    const changed = entries.map(([id, paths]) => [id, Array.isArray(paths) ? renameAll(paths) : rename(paths)]);
    return `"paths":${JSON.stringify(Object.fromEntries(changed))}`;
  };
  for (const script of [...whole, ...merged]) {
    const { metadata } = script;
    script.filename = rename(script.filename);
    script.source = script.source.replace(CHUNK_LISTS, renameLists);
    if (metadata.requires) metadata.requires = renameAll(metadata.requires);
    if (!metadata.entryChunks) continue;
    const entries = Object.entries(metadata.entryChunks).map(([path, files]) => [path, renameAll(files)]);
    metadata.entryChunks = Object.fromEntries(entries);
  }
  return [...artifacts.filter(({ filename }) => !shared.has(filename)), ...merged];
}

/** Wraps Metro's serializer. Only a production export for the browser is changed. */
const withMergedChunks = (serialize) => async (entryPoint, preModules, graph, options) => {
  const result = await serialize(entryPoint, preModules, graph, options);
  const { platform, dev } = graph.transformOptions;
  if (platform !== 'web' || dev || !result.artifacts) return result;
  return { ...result, artifacts: mergeChunks(result.artifacts) };
};

module.exports = { mergeChunks, withMergedChunks };

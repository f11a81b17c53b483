const { parseSync, types } = require('@babel/core');

const MODULE_START = /^(?=__d\()/m;

/** How Metro exports a variable, after minifying. */
const EXPORT_GETTER =
  /Object\.defineProperty\(([\w$]+),"([\w$]+)",\{enumerable:!0,get:function\(\)\{return ([\w$]+)\}\}\)/g;

/** How `import * as` copies a module that isn't an ES module, such as React with its 44 exports. */
const COPIED_GETTER = /get:function\(\)\{return ([\w$]+\[[\w$]+\])\}(?=\}\)\}\}\))/g;

const ASSIGNMENTS = ['AssignmentExpression', 'UpdateExpression', 'ForInStatement', 'ForOfStatement'];

/**
 * Every name that is assigned to anywhere in a module. One that only shares its name with a variable that changes counts
 * too: telling them apart takes Babel a minute for all scripts, and few do.
 */
function findAssigned(body) {
  const names = new Set();
  types.traverseFast(body, (node) => {
    if (!ASSIGNMENTS.includes(node.type)) return;
    for (const name of Object.keys(types.getBindingIdentifiers(node))) names.add(name);
  });
  return names;
}

/** Reads `__d(function(…){…},id,dependencies)`; undefined for any other form. */
function readModule(source) {
  if (!source.startsWith('__d(function')) return undefined;
  const file = parseSync(source, { babelrc: false, configFile: false, sourceType: 'script' });
  const [factory, id, dependencies] = file.program.body[0].expression.arguments;
  const ids = dependencies.elements ?? dependencies.properties.map(({ value }) => value);
  const expressions = factory.body.body.flatMap(({ expression }) => expression?.expressions ?? expression ?? []);
  return {
    id: id.value,
    dependencies: ids.map((node) => node?.value),
    assigned: findAssigned(factory.body),
    /** Where the expressions outside of nested functions begin: a getter in one may name another variable. */
    topLevel: new Set(expressions.map(({ start }) => start)),
    bodyEnd: factory.body.end - 1,
  };
}

/** The modules that import themselves by way of others, by Tarjan's algorithm. */
function findCyclic(modules) {
  const modulesById = new Map(modules.map((module) => [module.id, module]));
  const cyclic = new Set();
  const open = [];
  /** A module's place among the open ones. */
  const places = new Map();
  function visit(id) {
    const place = open.push(id) - 1;
    places.set(id, place);
    const { dependencies = [] } = modulesById.get(id) ?? {};
    const lowest = dependencies.reduce((low, next) => Math.min(low, places.get(next) ?? visit(next)), place);
    if (lowest < place) return lowest;
    const group = open.splice(place);
    for (const member of group) {
      places.set(member, Number.POSITIVE_INFINITY);
      if (group.length > 1) cyclic.add(member);
    }
    return Number.POSITIVE_INFINITY;
  }
  for (const { id } of modules) if (!places.has(id)) visit(id);
  return cyclic;
}

function assignConstants(source, { assigned, topLevel, bodyEnd }) {
  let assignments = '';
  const body = source.slice(0, bodyEnd).replace(EXPORT_GETTER, (getter, exports, name, variable, index) => {
    // `export *` looks at the module's own exports to see which names are taken.
    const isReadByModule = source.includes(`${exports}.${name}`) || source.includes(`hasOwnProperty.call(${exports},`);
    if (isReadByModule || assigned.has(variable) || !topLevel.has(index)) return getter;
    assignments += `;${exports}.${name}=${variable}`;
    // As long as before, so that the source map still fits.
    return '0'.padEnd(getter.length);
  });
  const copied = body.replace(COPIED_GETTER, (getter, member) => `value:${member}`.padEnd(getter.length));
  return copied + assignments + source.slice(bodyEnd);
}

/**
 * Metro exports everything through getters, and each getter is a function that stays in memory. Outside an import
 * cycle nobody sees a module's exports before it has run, so assigning what never changes at its end gives the same
 * result. Takes all scripts of a build, since a cycle can lead through several.
 */
function withPlainExports(scripts) {
  const sources = scripts.map((script) => script.split(MODULE_START));
  const modules = sources.map((parts) => parts.map(readModule));
  const cyclic = findCyclic(modules.flat().filter(Boolean));
  return sources.map((parts, script) =>
    parts
      .map((source, index) => {
        const module = modules[script][index];
        return module && !cyclic.has(module.id) ? assignConstants(source, module) : source;
      })
      .join(''),
  );
}

module.exports = { MODULE_START, withPlainExports };

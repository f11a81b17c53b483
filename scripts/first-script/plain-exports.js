const { parseSync, traverse } = require('@babel/core');

/** How Metro exports a variable, after minifying. */
const EXPORT_GETTER =
  /Object\.defineProperty\(([\w$]+),"([\w$]+)",\{enumerable:!0,get:function\(\)\{return ([\w$]+)\}\}\)/g;

/** How `import * as` copies a module that isn't an ES module, such as React with its 44 exports. */
const COPIED_GETTER = /get:function\(\)\{return ([\w$]+\[[\w$]+\])\}(?=\}\)\}\}\))/g;

/** Reads `__d(function(…){…},id,dependencies)`; undefined for any other form. */
function readModule(source) {
  if (!source.startsWith('__d(function')) return undefined;
  const file = parseSync(source, { babelrc: false, configFile: false, sourceType: 'script' });
  const [factory, id, dependencies] = file.program.body[0].expression.arguments;
  const ids = dependencies.elements ?? dependencies.properties.map(({ value }) => value);
  const statements = factory.body.body;
  let variables;
  traverse(file, {
    Function(path) {
      variables = path.scope.bindings;
      path.stop();
    },
  });
  return {
    id: id.value,
    dependencies: ids.map((node) => node?.value),
    isConstant: (name) => variables[name]?.constant,
    /** A getter inside a nested function may name another variable. */
    isTopLevel: (index) =>
      statements.some(
        ({ expression }) => expression && (expression.expressions ?? [expression]).some(({ start }) => start === index),
      ),
    bodyEnd: factory.body.end - 1,
  };
}

function isInCycle({ id, dependencies }, modulesById) {
  const reached = new Set(dependencies);
  for (const next of reached) for (const further of modulesById.get(next)?.dependencies ?? []) reached.add(further);
  return reached.has(id);
}

function assignConstants(source, { isConstant, isTopLevel, bodyEnd }) {
  let assignments = '';
  const body = source.slice(0, bodyEnd).replace(EXPORT_GETTER, (getter, exports, name, variable, index) => {
    // `export *` looks at the module's own exports to see which names are taken.
    const isReadByModule = source.includes(`${exports}.${name}`) || source.includes(`hasOwnProperty.call(${exports},`);
    if (isReadByModule || !isConstant(variable) || !isTopLevel(index)) return getter;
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
 * result.
 */
function withPlainExports(sources) {
  const modules = sources.map(readModule);
  const modulesById = new Map(modules.filter(Boolean).map((module) => [module.id, module]));
  return sources.map((source, index) => {
    const module = modules[index];
    return module && !isInCycle(module, modulesById) ? assignConstants(source, module) : source;
  });
}

module.exports = { withPlainExports };

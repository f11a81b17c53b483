/** A table in which every name stands for itself: `enumOf('OPEN', 'CLOSED').OPEN` is 'OPEN'. */
export const enumOf = <const Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Key in Name]: Key };

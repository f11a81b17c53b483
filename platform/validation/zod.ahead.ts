// Import zod from here: `import * as z from '@platform/validation/zod.ahead'`. Metro would ship the whole package, with
// every locale, so the browser build bundles only these names ahead of time (see metro.config.js). Add one when needed.
export type { infer, input, ZodType } from 'zod';
export {
  array,
  boolean,
  discriminatedUnion,
  email,
  enum,
  literal,
  looseObject,
  number,
  object,
  string,
  union,
  unknown,
} from 'zod';

// Import zod from here: `import * as z from '@kit/screen/zod.ahead'`. Metro would ship the whole package, with every
// locale, so the browser build bundles only these names ahead of time (see metro.config.js). Add one when you need it.
export type { infer, input } from 'zod';
export { array, boolean, discriminatedUnion, email, enum, literal, number, object, string, union } from 'zod';

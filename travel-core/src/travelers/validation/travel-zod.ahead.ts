// The parts of zod that these rules use, bundled ahead of time so that the browser doesn't get the whole package (see
// metro.config.js). The design system has such a file too, but this layer may not import it.
export type { ZodType } from 'zod';
export { array, looseObject, object, string, unknown } from 'zod';

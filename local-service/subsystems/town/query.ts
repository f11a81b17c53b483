import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';

/** A number in a query string; the empty text is not zero. */
export const queryNumber = (schema: z.ZodNumber) => z.string().min(1).transform(Number).pipe(schema);

export const coordinatesQuery = {
  latitude: queryNumber(z.number().min(-90).max(90)),
  longitude: queryNumber(z.number().min(-180).max(180)),
};

/** Refuses a query that doesn't fit the schema, as the service does with a wrong body. */
export function parseQuery<Query>(schema: z.ZodType<Query>, query: URLSearchParams): Query {
  const checked = schema.safeParse(Object.fromEntries(query));
  if (checked.success) return checked.data;
  throw refuse({ status: 400, code: 'INVALID_REQUEST', message: z.prettifyError(checked.error) });
}

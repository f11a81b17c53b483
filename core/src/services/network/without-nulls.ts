const isPlainObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/**
 * Removes the members of a response that are null, at any depth. Services leave an empty field out or send null for it,
 * and a default such as `= []` only catches the former. An endpoint that has to tell null from missing sets `keepsNulls`.
 * Changes the response itself.
 */
export function withoutNulls<Response>(response: Response): Response {
  if (Array.isArray(response)) {
    for (const entry of response) withoutNulls(entry);
  } else if (isPlainObject(response)) {
    for (const [key, value] of Object.entries(response)) {
      if (value === null) delete response[key];
      else withoutNulls(value);
    }
  }
  return response;
}

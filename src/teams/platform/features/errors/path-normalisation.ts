const UUID = /[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}/gi;
const DATE = /\d{4}-\d{2}-\d{2}(?:T[\d:.]+(?:Z|[+-]\d{2}:?\d{2})?)?/g;
/** A whole segment of digits, or a longer one that mixes letters and digits. */
const ID_SEGMENT = /\/(?:\d+|(?=[\w-]*\d)(?=[\w-]*[a-z])[\w-]{8,})(?=\/|$)/gi;

/** Makes the paths of one endpoint equal, so that its failures fall into one group. */
export function normalizePath(address: string): string {
  const path = (address.split(/[?#]/)[0] ?? '').replace(/^[a-z][\w+.-]*:\/\/[^/]*/i, '');
  return path.replace(UUID, ':uuid').replace(DATE, ':date').replace(ID_SEGMENT, '/:id');
}

export function normalizeTransaction(transaction: string): string {
  const request = transaction.match(/^(GET|POST|PUT|DELETE|PATCH)\s+(.*)$/s);
  return request ? `${request[1]} ${normalizePath(request[2] ?? '')}` : normalizePath(transaction);
}

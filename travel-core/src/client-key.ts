const JSON_WEB_TOKEN = /^[\w-]+\.[\w-]+\.[\w-]+$/;

const PAYLOAD_FIELDS = [
  'exp',
  'user_id',
  'live_mode',
  'organisation_id',
  'order_id',
  'booking_id',
  'cars_booking_id',
] as const;

type ClientKeyPayload = Partial<Record<(typeof PAYLOAD_FIELDS)[number], unknown>>;

export const hasJsonWebTokenFormat = (value: unknown): value is string =>
  typeof value === 'string' && JSON_WEB_TOKEN.test(value);

/** What a client key of the ancillaries component says about itself; null when it can't be read. */
export function getClientKeyPayload(value: unknown): ClientKeyPayload | null {
  if (typeof value !== 'string') return null;
  const [, encoded] = value.split('.');
  if (!encoded) {
    throw new Error('Malformed client key. Make sure the client key given to props has a valid JWT format.');
  }
  try {
    const bytes = atob(encoded.replace(/-/g, '+').replace(/_/g, '/'));
    const text = bytes.replace(/[\s\S]/g, (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`);
    const payload = JSON.parse(decodeURIComponent(text));
    return Object.fromEntries(PAYLOAD_FIELDS.flatMap((field) => (payload[field] ? [[field, payload[field]]] : [])));
  } catch {
    return null;
  }
}

/** Reads a JWT's payload. The signature is not verified: the token comes from the app's own storage or a sign-in answer. */
export function decodeTokenPayload(token: string): Record<string, unknown> {
  const payload = token.split('.')[1];
  if (!payload) throw new Error('Not a JWT');
  const binary = atob(payload.replace(/-/g, '+').replace(/_/g, '/'));
  // Names are not always ASCII: the bytes are read as UTF-8.
  const escaped = Array.from(binary, (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`).join('');
  const claims: unknown = JSON.parse(decodeURIComponent(escaped));
  if (typeof claims !== 'object' || claims === null) throw new Error('Not a JWT');
  return claims as Record<string, unknown>;
}

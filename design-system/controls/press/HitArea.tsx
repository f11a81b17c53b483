/** Phones widen the touch area of the pressable itself. */
export function HitArea(_: { reach: number }) {
  return null;
}

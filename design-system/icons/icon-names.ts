import type { IconToken } from './icon-token';

/** Names from before tokens had weights, and those that content records still carry. */
const olderNames: Record<string, IconToken> = {
  'chevron-right': 'caret-right-regular',
  'close-x': 'x-regular',
  'helicopter-line-2': 'helicopter-regular',
  'house-account-check': 'receipt-regular',
  'lock-2-line': 'lock-regular',
  'time-line': 'clock-regular',
  zelk: 'logo-regular',
  'zelk-logo': 'logo-regular',
  'zelk-points-inverse': 'zelk-points-fill',
};

const hasWeight = /-(regular|bold|fill)$/;

/**
 * The token of a drawing, also when its name comes without a weight. A highlighted drawing is the filled one. Services
 * name icons too, so a name may be missing, which draws nothing.
 */
export function toIconToken(name = ''): IconToken {
  if (hasWeight.test(name)) return name;
  if (name.endsWith('-highlight')) return name.replace(/highlight$/, 'fill');
  return olderNames[name] ?? `${name.replace(/-line$/, '')}-regular`;
}

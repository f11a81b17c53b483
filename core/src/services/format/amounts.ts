import type { PointAmount } from './money';
import { formatNumber } from './shared-formatters';

export { formatCents as formatDollars } from './money';

/** "24,180" */
export const formatPoints = (points: PointAmount): string => formatNumber(points);

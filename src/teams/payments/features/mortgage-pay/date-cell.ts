import type { DayStatus } from '@core/features/mortgage/dates';
import type { ColorToken } from '@kit/theme/color-tokens';

export interface DateCell extends DayStatus {
  isAutopay: boolean;
  isSelectedDateInvalid: boolean;
  isPressed?: boolean;
}

type CellColor = ColorToken | 'transparent';

const PRIMARY = 'action/foreground/content/primary';
const ERROR = 'validation/foreground/content/error';
const BLOCKED_FILL = 'element/background/container-high';
export const UNAVAILABLE = 'action/fixed/secondary-fixed-bright';

const showsNext = (cell: DateCell) => cell.isNextPayment && !cell.isSelectedDateInvalid;
const activeFill = ({ isLate }: DateCell) => (isLate ? 'validation/background/error' : 'action/background/primary');

export function getDateCellBorderColor(cell: DateCell): CellColor {
  if (cell.isPastDate || cell.isAutopayDisabledDate) return 'transparent';
  if (showsNext(cell)) return PRIMARY;
  if (cell.isSelected && cell.isBlockedByRestrictions) return 'element/foreground/contour/outline-alternate';
  if (cell.isSelected) return cell.isLate ? ERROR : PRIMARY;
  if (cell.isDue && !cell.isAutopay) return PRIMARY;
  return cell.isExactLateDate ? ERROR : 'transparent';
}

export function getDateCellTextColor(cell: DateCell): ColorToken {
  const isFilled = cell.isPressed && !cell.isDisabled && !cell.isBlockedByRestrictions;
  if (showsNext(cell) && !isFilled) return PRIMARY;
  if (cell.isBlockedByRestrictions) return UNAVAILABLE;
  if (cell.isSelected || isFilled) return 'element/foreground/content/inverse/inverse-on-surface';
  if (cell.isDisabled) return UNAVAILABLE;
  if (cell.isDue) return PRIMARY;
  return cell.isLate ? ERROR : 'element/foreground/content/on-surface-alternate';
}

export function getDateCellBackgroundColor(cell: DateCell): CellColor {
  if (cell.isAutopayDisabledDate) return 'transparent';
  if (cell.isBlockedByRestrictions) return BLOCKED_FILL;
  return cell.isSelected ? activeFill(cell) : 'transparent';
}

export function getDateCellHoverBackgroundColor(cell: DateCell): CellColor {
  if (cell.isPastDate || cell.isAutopayDisabledDate || cell.isDisabled) return 'transparent';
  return cell.isBlockedByRestrictions ? BLOCKED_FILL : activeFill(cell);
}

export function getDateCellLabel(cell: DateCell): { text: string; color: ColorToken } | undefined {
  if (!cell.isAutopay) return cell.isDue ? { text: 'Due', color: PRIMARY } : undefined;
  if (cell.isStartPayment && !cell.isBlockedByRestrictions) return { text: 'Start', color: PRIMARY };
  return showsNext(cell) ? { text: 'Next', color: PRIMARY } : undefined;
}

export function getDateCellStyles(cell: DateCell, palette: Record<ColorToken, string>) {
  const resolve = (color: CellColor) => (color === 'transparent' ? color : palette[color]);
  return {
    borderColor: resolve(getDateCellBorderColor(cell)),
    backgroundColor: resolve(cell.isPressed ? getDateCellHoverBackgroundColor(cell) : getDateCellBackgroundColor(cell)),
  };
}

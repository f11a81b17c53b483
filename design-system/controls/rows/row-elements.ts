import { cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { Checkbox } from '../selection/Checkbox';
import { Radio } from '../selection/Radio';
import { Thumbnail, type ThumbnailProps } from '../thumbnails/Thumbnail';

type SelectionProps = { isSelected?: boolean; removePadding?: boolean };

interface ControlProps {
  onPress?: () => void;
  onValueChange?: (value: never) => void;
  button?: ReactNode;
  children?: ReactNode;
}

const isSelectionControl = (value: ReactNode): value is ReactElement<SelectionProps> =>
  isValidElement(value) && (value.type === Radio || value.type === Checkbox);

/** A check box or radio in a row sits flush with the row's own padding. */
export function processInteractiveRowElements<Value extends ReactNode>(value: Value): Value | ReactElement {
  return isSelectionControl(value) ? cloneElement(value, { removePadding: true }) : value;
}

/** An icon in a tile, which says nothing that the row's words don't. */
export const isPlainIcon = (value: ReactNode): boolean =>
  isValidElement<ThumbnailProps>(value) &&
  (value.type === Thumbnail ? value.props.icon !== undefined : isPlainIcon(value.props.children));

/** What a row is called that shows a choice: the row is then the check box or radio. */
export function selectionOf(...slots: ReactNode[]) {
  const control = slots.find(isSelectionControl);
  if (!control) return undefined;
  return {
    role: control.type === Radio ? 'radio' : 'checkbox',
    isSelected: Boolean(control.props.isSelected),
  } as const;
}

/** A control that takes its own presses stands beside the row's press target, never inside it. */
export function takesPresses(value: ReactNode): boolean {
  if (Array.isArray(value)) return value.some(takesPresses);
  if (!isValidElement<ControlProps>(value)) return false;
  const { onPress, onValueChange, button, children } = value.props;
  return Boolean(onPress ?? onValueChange) || takesPresses(button) || takesPresses(children);
}

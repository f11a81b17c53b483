import type { FocusEvent, MouseEvent } from 'react';

/** The field that was pressed since it got the focus. */
let pressed: HTMLInputElement | undefined;

const isAllSelected = ({ selectionStart, selectionEnd, value }: HTMLInputElement) =>
  selectionStart === 0 && selectionEnd === value.length;

/**
 * The library's `selectTextOnFocus` selects in a timer, and the next key would replace what was typed since the press.
 * A press also places the caret, in the middle of an amount that is about to be replaced. So the first one only selects,
 * also in a field that the screen has given the focus.
 */
export const SELECTS_ON_FOCUS = {
  onFocus({ currentTarget }: FocusEvent<HTMLInputElement>) {
    pressed = undefined;
    currentTarget.select();
  },
  onMouseDown(event: MouseEvent<HTMLInputElement>) {
    const field = event.currentTarget;
    if (document.activeElement === field && (pressed === field || !isAllSelected(field))) return;
    event.preventDefault();
    field.focus();
    pressed = field;
  },
};

import type { FocusEvent, MouseEvent } from 'react';

/** The field that was pressed since it got the focus. */
let pressed: HTMLInputElement | undefined;

/** Where the member was when they left the window. That field gets the focus again when they return, to go on with it. */
let left: Element | null = null;
window.addEventListener('blur', () => {
  left = document.activeElement;
});

const isAllSelected = ({ selectionStart, selectionEnd, value }: HTMLInputElement) =>
  selectionStart === 0 && selectionEnd === value.length;

/**
 * The library's `selectTextOnFocus` selects in a timer, and the next key would replace what was typed since the press.
 * A press also places the caret, in the middle of an amount that is about to be replaced. So the first one only selects,
 * also in a field that the screen has given the focus.
 */
export const SELECTS_ON_FOCUS = {
  onFocus({ currentTarget }: FocusEvent<HTMLInputElement>) {
    const isReturn = currentTarget === left;
    left = null;
    if (isReturn) return;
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

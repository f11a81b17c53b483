import type { FocusEvent, MouseEvent } from 'react';

/**
 * The library's `selectTextOnFocus` selects in a timer, and the next key would replace what was typed since the press.
 * A press also places the caret after the focus, so here it only brings the focus.
 */
export const SELECTS_ON_FOCUS = {
  onFocus: ({ currentTarget }: FocusEvent<HTMLInputElement>) => currentTarget.select(),
  onMouseDown(event: MouseEvent<HTMLInputElement>) {
    if (document.activeElement === event.currentTarget) return;
    event.preventDefault();
    event.currentTarget.focus();
  },
};

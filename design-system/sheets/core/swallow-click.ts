/** On phones a drag takes the touch away from the button under it. */
export function swallowClick() {}

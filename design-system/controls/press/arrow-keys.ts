/** Arrow keys are a matter of the browser; phones move between controls by themselves. */
export function moveFocusByArrows(): object {
  return {};
}

export function focusChosen(_container: unknown) {}

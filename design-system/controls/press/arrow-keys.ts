/** Arrow keys are a matter of the browser; phones move between controls by themselves. */
export function moveFocusByArrows(): object {
  return {};
}

export function moveByKey(_container: unknown, _event: unknown) {}

export function focusChosen(_container: unknown) {}

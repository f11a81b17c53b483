/** A phone's own keyboard support already presses with Enter and the space bar. */
export function pressOnKeys(_role?: string, _onPress?: () => void): object {
  return {};
}

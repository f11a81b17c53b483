/** A phone's own keyboard support already presses with the space bar. */
export function pressOnSpace(_role?: string, _onPress?: () => void): object {
  return {};
}

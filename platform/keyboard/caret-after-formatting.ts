const isTyped = (character: string | undefined) => character !== undefined && /[\p{L}\p{Nd}.+]/u.test(character);

/**
 * Formatting in the middle of a text throws the caret to its end.
 * It belongs behind as many typed characters as it was behind before.
 */
export function caretAfterFormatting(typed: string, caret: number, shown: string) {
  if (caret === typed.length) return shown.length;
  let ahead = [...typed.slice(0, caret)].filter(isTyped).length;
  let position = 0;
  while (position < shown.length && ahead > 0) {
    if (isTyped(shown[position])) ahead -= 1;
    position += 1;
  }
  return position;
}

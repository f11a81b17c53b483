/**
 * What a view hands to React for an effect that it doesn't need. There are hundreds of views on a screen and hardly one
 * listens to its layout or takes part in gestures, so they share these instead of making their own.
 */
export const doNothing = () => undefined;
export const NO_VALUE: [undefined] = [undefined];
export const YES: [boolean] = [true];
export const NO: [boolean] = [false];

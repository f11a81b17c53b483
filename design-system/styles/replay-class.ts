/** Session recordings show an element only when it says so. Spread onto a text or an image. */
export const replayClass = (isPrivate = false): object => ({ fsClass: isPrivate ? 'fs-mask' : 'fs-unmask' });

/** An iPhone has no such thing apart from the recording mode. */
export const holdAudioFocus = async (_isHeld: boolean): Promise<unknown> => undefined;

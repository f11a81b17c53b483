import type { TextInputInstance } from 'react-native';

export const placeCaret = (input: TextInputInstance, position: number) =>
  (input as unknown as HTMLInputElement).setSelectionRange(position, position);

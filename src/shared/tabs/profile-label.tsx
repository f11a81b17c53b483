import type { ButtonProfileProps } from '@kit/controls/buttons/ButtonProfile';

/** Shows a short text and says a longer one. */
export const labelled = (shown: string | undefined, spoken: string): Partial<ButtonProfileProps> => ({
  content: shown,
  accessibilityLabel: spoken,
});

import type { LegacyColors } from '../../theme/legacy-colors';

export type Intent = 'primary' | 'secondary' | 'tertiary';

/** Surface and content of the older text and pill buttons. */
export function intentColors(intent: Intent, theme: LegacyColors) {
  if (intent === 'secondary') return { surface: theme.backgroundTertiary, content: theme.contentPrimary };
  if (intent === 'tertiary') return { surface: 'transparent', content: theme.contentPrimary };
  return { surface: theme.contentPrimary, content: theme.backgroundPrimary };
}

import type { LegacyColours } from '../../theme/legacy-colours';

export type Intent = 'primary' | 'secondary' | 'tertiary';

/** Surface and content of the older text and pill buttons. */
export function intentColours(intent: Intent, theme: LegacyColours) {
  if (intent === 'secondary') return { surface: theme.backgroundTertiary, content: theme.contentPrimary };
  if (intent === 'tertiary') return { surface: 'transparent', content: theme.contentPrimary };
  return { surface: theme.contentPrimary, content: theme.backgroundPrimary };
}

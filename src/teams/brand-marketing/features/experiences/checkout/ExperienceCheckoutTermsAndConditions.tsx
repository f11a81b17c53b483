/*
 * Shows the checkout terms as Markdown in the theme's secondary colour, and renders nothing when
 * the terms are null, undefined or empty.
 */
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';

export function ExperienceCheckoutTermsAndConditions({ checkoutTerms }: { checkoutTerms?: string | null }) {
  const { color } = useZelkTheme().newTheme;
  if (!checkoutTerms) return null;
  return <Markdown color={color[SECONDARY_COLOR]}>{checkoutTerms}</Markdown>;
}

/*
 * Renders the footnotes that go with the benefits of an authorized user, as a row of links and as
 * a marker behind a description. Both get their links from the same card details through the
 * rules, so a marker in the text and its entry in the row lead to the same disclosure.
 */
import type { AuthorizedUserDetails } from '@core/features/zelk-card/types';
import { openLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { getAdjustedFontSize, getAdjustedLineHeight } from '@kit/typography/text-scale';
import { getAuthorizedUserDisclosureLinkByMarker, getAuthorizedUserDisclosureLinks } from '../rules';

/**
 * Worked out once when the module loads and shared by both components, so that the markers look
 * alike.
 */
const MARKER = { fontSize: getAdjustedFontSize(10), lineHeight: getAdjustedLineHeight(14) };

interface Props {
  authorizedUserDetails?: AuthorizedUserDetails;
}

export function AuthorizedUserDisclosureInfo({ authorizedUserDetails }: Props) {
  const links = getAuthorizedUserDisclosureLinks(authorizedUserDetails);
  // Returning nothing avoids an empty box, for instance while the details haven't been loaded.
  if (links.length === 0) return null;
  return (
    <Box flexDirection="row" flexWrap="wrap" gap="between-lg">
      {links.map(({ marker, label, url }) => (
        <PressTarget key={marker} role="link" onPress={() => void openLink(url)}>
          <Box flexDirection="row" gap="between-3xs" py="padding-xs">
            <Secondary.Xs style={MARKER}>{marker}</Secondary.Xs>
            <Secondary.Xs underline>{label}</Secondary.Xs>
          </Box>
        </PressTarget>
      ))}
    </Box>
  );
}

export function EmptyStateBenefitDescription({
  description,
  footnote,
  authorizedUserDetails,
}: Props & { description: string; footnote?: string }) {
  // A description without a footnote skips the lookup. A footnote without a matching link still
  // shows its marker, but with no underline, label or press.
  const link = footnote ? getAuthorizedUserDisclosureLinkByMarker(authorizedUserDetails, footnote) : undefined;
  // The marker is nested in the text of the description, so it flows on behind the last word when
  // the line wraps.
  return (
    <Secondary.Xs>
      {description}
      {footnote && ' '}
      <Secondary.Xs
        style={MARKER}
        underline={link !== undefined}
        accessibilityLabel={link && `${footnote} ${link.label}`}
        onPress={link && (() => void openLink(link.url))}
      >
        {footnote}
      </Secondary.Xs>
    </Secondary.Xs>
  );
}

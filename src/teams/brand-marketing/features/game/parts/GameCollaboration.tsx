import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import type { SundrelStaticContent } from '@core/features/game/types';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useThemeType } from '@kit/theme/use-theme-type';
import { Heading } from '@kit/typography/families';
import { getSectionContent } from '../rules';

/** The brand that the game is played with, and its offers. */
export function GameCollaboration({ content }: { content?: SundrelStaticContent }) {
  const mode = useThemeType();
  const header = getSectionContent(content, 'collaboration');
  const placementId = getSectionContent(content, 'collaboration_placement_id');
  const { data } = usePLXScreenPlacements(getSectionContent(content, 'collaboration_screen_id'));
  const placement = data?.placements.find(({ id }) => id === placementId);
  if (!header?.title && !placement) return null;
  return (
    <Box gap="between-lg">
      {header?.title && (
        <Box gap="between-3xs">
          <Heading.Md>{header.title}</Heading.Md>
          {header.subtitle && <Secondary.Md>{header.subtitle}</Secondary.Md>}
        </Box>
      )}
      {placement && (
        // The cards have the surfaces of the app's own mode, so their texts must not be the game's.
        <ThemeProvider colorOptions={{ mode }}>
          <PlxPlacementRenderer item={placement} source="plx" showHeader={false} />
        </ThemeProvider>
      )}
      <PLXDisclaimers />
    </Box>
  );
}

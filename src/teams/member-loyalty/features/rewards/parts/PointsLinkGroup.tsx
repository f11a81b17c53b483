import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { PointsLink } from '../points-links';

export function PointsLinkGroup({ title, links }: { title: string; links: PointsLink[] }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup title={title}>
      {links.map(({ screen, icon, context, ...texts }) => (
        <LinkRow
          key={screen}
          {...texts}
          leading={
            <ThemeProvider colorOptions={{ context }}>
              <Thumbnail
                icon={icon}
                backgroundColor="action/background/context-container"
                iconColor="action/foreground/content/on-context-container"
              />
            </ThemeProvider>
          }
          onPress={() => navigateTo(screen)}
        />
      ))}
    </RowGroup>
  );
}

import { openableLink } from '@app/teams/platform/features/content/cms-route';
import {
  RentCreditTrackingEvents,
  RentCreditTrackingScreens,
} from '@core/constants/analytics-events/rent-credit-events';
import { trackTileClick } from '@core/services/analytics/product-analytics';
import { openLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { type EverydayRewardsTile, useEverydayRewardsTiles } from './use-everyday-rewards-tiles';

function open(title: string, link: string) {
  void trackTileClick(RentCreditTrackingEvents.EVERYDAY_REWARDS_TILE_CLICKED, {
    screenName: RentCreditTrackingScreens.EVERYDAY_REWARDS_TAB,
    title,
  });
  void openLink(link);
}

/** The content team's icons are line drawings, so they are tinted to show in both color modes. */
function TileIcon({ icon, iconName }: Pick<EverydayRewardsTile, 'icon' | 'iconName'>) {
  const styles = useThemedStyles(themedStyles);
  const { contentPrimary } = useZelkTheme();
  if (iconName || !icon) return <Icon token={iconName ?? 'sparkle-regular'} size="content-md" />;
  return <CoreImage source={{ uri: icon.url }} resizeMode="contain" tintColor={contentPrimary} style={styles.icon} />;
}

/** Columns of two tiles that scroll sideways. */
function TileScroller({ tiles }: { tiles: ReactElement[] }) {
  const styles = useThemedStyles(themedStyles);
  const width = useCardWidth(TILE_WIDTH);
  const columns = tiles.flatMap((tile, index) => (index % 2 === 0 ? [[tile, tiles[index + 1]]] : []));
  return (
    <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
      {columns.map((column) => (
        <View key={column[0]?.key} style={[styles.column, { width }]}>
          {column}
        </View>
      ))}
    </HorizontalScroller>
  );
}

function LoadingTiles() {
  const styles = useThemedStyles(themedStyles);
  return (
    <LoadingState>
      <TileScroller
        tiles={[1, 2, 3, 4, 5, 6].map((tile) => (
          <View key={tile} style={styles.tile}>
            <Skeleton width={24} height={24} borderRadius={12} />
            <View style={styles.bars}>
              <Skeleton width={80} height={12} />
              <Skeleton width={60} height={12} />
            </View>
          </View>
        ))}
      />
    </LoadingState>
  );
}

/** The everyday ways to use points. One whose screen this version doesn't have is left out. */
export function EverydayRewardsTiles() {
  const styles = useThemedStyles(themedStyles);
  const { tiles, loading, error, refetch } = useEverydayRewardsTiles();
  const openable = tiles.flatMap((tile) => {
    const [title, link] = [tile.title ?? tile.cmsTitle, openableLink(tile.link)];
    return title && link ? { ...tile, title, link } : [];
  });
  return (
    <Box gap="between-md">
      <SectionHeading title="Use your points" />
      <QueryView
        query={{ currentData: loading ? undefined : openable, isError: Boolean(error), error, refetch }}
        errorTitle="We couldn’t load everyday rewards"
        loading={<LoadingTiles />}
        empty={
          <EmptyState icon="gift-regular" title="Nothing here right now" text="Check back soon for new rewards." />
        }
      >
        {(items) => (
          <TileScroller
            tiles={items.map(({ title, link, icon, iconName }) => (
              <PressTarget
                key={link}
                role="link"
                onPress={() => open(title, link)}
                style={styles.tile}
                pressedStyle={styles.pressed}
              >
                <TileIcon icon={icon} iconName={iconName} />
                <Strong.Xxs numberOfLines={2} style={styles.title}>
                  {title}
                </Strong.Xxs>
              </PressTarget>
            ))}
          />
        )}
      </QueryView>
    </Box>
  );
}

const MARGIN = LAYOUT.body['margin-standard'];
const TILE_WIDTH = 165;

const themedStyles = createThemedStyleSheet({
  bleed: { marginHorizontal: -MARGIN, marginVertical: -4 },
  row: { gap: 12, paddingHorizontal: MARGIN, paddingVertical: 4 },
  column: { gap: 12 },
  tile: {
    minHeight: 100,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.8 },
  icon: { width: 24, height: 24 },
  title: { textAlign: 'center' },
  bars: { alignItems: 'center', gap: 6 },
});

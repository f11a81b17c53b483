import { withKeys } from '@app/shared/offers/ScrollRow';
import type { PlxLayoutProps } from '@app/shared/offers/types';
import { calculateCardCollectionWidth, usePlxDimensions } from '@core/features/placements/dimensions';
import { Rows } from '@kit/screen/rows';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { LAYOUT } from '@kit/tokens/sizes';
import { Fragment } from 'react';
import { View } from 'react-native';
import { SnapCarousel } from './SnapCarousel';

export const BORDER_RADIUS = 20;
export const MARGIN_LEFT = 20;
export const itemListCardShadowStyle = { elevation: 8, shadowColor: 'rgba(0, 0, 0, 0.5)' };

const ROWS_PER_CARD = 3;
const MAX_WIDTH = calculateCardCollectionWidth(LAYOUT.maxWidth.compact, 'LIST');

interface ColumnProps extends Pick<PlxLayoutProps, 'renderBlock'> {
  blocks: ReturnType<typeof withKeys>;
}

/** The column of merchant rows inside one card. */
export const RenderOffers = ({ blocks, renderBlock }: ColumnProps) => (
  <Rows>
    {blocks.map(({ offer, index, key }) => (
      <Fragment key={key}>{renderBlock(offer, index)}</Fragment>
    ))}
  </Rows>
);

/** Rows in groups of three, one group a card. */
export default function ItemListCarousel({ offers, renderHeader, renderBlock, onScrolledTo }: PlxLayoutProps) {
  const styles = useThemedStyles(themedStyles);
  const width = Math.min(usePlxDimensions({ displayType: 'LIST' }).cardCollectionWidth, MAX_WIDTH);
  const blocks = withKeys(offers);
  const groups = Array.from({ length: Math.ceil(blocks.length / ROWS_PER_CARD) }, (_, page) =>
    blocks.slice(page * ROWS_PER_CARD, (page + 1) * ROWS_PER_CARD),
  );

  function report(page: number) {
    const first = groups[page]?.[0];
    if (first) onScrolledTo(first.offer, page);
  }

  return (
    <SnapCarousel pageWidth={width} renderHeader={renderHeader} onPageChange={report}>
      {groups.map((group) => (
        <View key={group[0]?.key} style={[styles.container, { width }]}>
          <RenderOffers blocks={group} renderBlock={renderBlock} />
        </View>
      ))}
    </SnapCarousel>
  );
}

export const themedStyles = createThemedStyleSheet({
  container: {
    paddingHorizontal: 15,
    paddingVertical: 4,
    borderRadius: BORDER_RADIUS,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
});

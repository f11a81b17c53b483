import { OfferImage } from '@app/shared/offers/card-content';
import { PAGE_MARGIN, withKeys } from '@app/shared/offers/ScrollRow';
import { CARD_WIDTH } from '@app/shared/offers/springs';
import type { PlxLayoutProps } from '@app/shared/offers/types';
import type { PlxOffer } from '@core/features/placements/types';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import RewardTabCarousel from '../stack/RewardTabCarousel';

/** A stack to swipe through. The cards behind the front are only pictures, so they count as neither seen nor pressable. */
export default function CardStack({ offers, renderHeader, renderBlock, onScrolledTo }: PlxLayoutProps) {
  const [front, setFront] = useState<PlxOffer>();
  const { baseTitle, title } = front?.displayConfig ?? {};
  return (
    <>
      {renderHeader()}
      <SpokenMessage text={baseTitle ?? title} />
      <View style={styles.bleed}>
        <RewardTabCarousel
          items={withKeys(offers)}
          keyExtractor={({ key }) => key}
          onActiveIndexChange={(index) => {
            setFront(offers[index]);
            if (offers[index]) onScrolledTo(offers[index], index);
          }}
          renderItem={({ item: { offer }, index, isFront }) => (
            <>
              <OfferImage
                url={offer.displayConfig?.tallImageUrl || offer.displayConfig?.coverImageUrl}
                width={CARD_WIDTH}
                style={StyleSheet.absoluteFill}
              />
              {isFront && renderBlock(offer, index)}
            </>
          )}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ bleed: { marginHorizontal: -PAGE_MARGIN, marginTop: -16, overflow: 'hidden' } });

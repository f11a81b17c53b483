import { PlxEmphasisCard } from '@app/shared/offers/PlxEmphasisCard';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { CmsModelApiKeys } from '@travel/hotels/content';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DVRA_HIGHLIGHTS_QUERY, type HighlightBenefit, type HotelSection } from '../content';
import { DVRALogo } from './DVRALogo';

const CONTEXT_COLOR = 'action/foreground/content/context';

const Benefit = ({ title, iconLink }: HighlightBenefit) => (
  <Box borderColor="element/foreground/contour/divider" radius="radius-md" style={styles.benefit}>
    {iconLink?.derizName && <Icon token={iconLink.derizName} size="content-sm" color={CONTEXT_COLOR} />}
    <Heading.Xxs isHeading={false} color={CONTEXT_COLOR} style={styles.fill}>
      {title}
    </Heading.Xxs>
  </Box>
);

interface CitySelectorProps {
  cities: string[];
  selectedCityIndex: number;
  onCitySelect: (index: number) => void;
}

const CitySelector = ({ cities, selectedCityIndex, onCitySelect }: CitySelectorProps) => (
  <HorizontalScroller contentContainerStyle={styles.chips}>
    {cities.map((city, index) => (
      <ChipSelection
        key={city}
        size="small"
        content={city}
        isSelected={index === selectedCityIndex}
        onPress={() => onCitySelect(index)}
      />
    ))}
  </HorizontalScroller>
);

function DVRAFeaturedCarousel({ sections }: { sections: HotelSection[] }) {
  const [selected, select] = useState(0);
  const { navigateTo } = useZelkNavigation();
  const named = sections.filter(({ title }) => title);
  const hotels = named[selected]?.featuredProperties ?? [];
  return (
    <Box gap="between-md">
      <CitySelector cities={named.map(({ title }) => title ?? '')} selectedCityIndex={selected} onCitySelect={select} />
      <SearchCount search={String(selected)} count={hotels.length} />
      <HorizontalScroller key={selected} contentContainerStyle={styles.hotels}>
        {hotels.map(({ propertyCode, image, ...hotel }) => (
          <PlxEmphasisCard
            key={propertyCode}
            title={hotel.dvraCoverTitle ?? hotel.cmsTitle ?? ''}
            description={hotel.dvraCoverSubtitle ?? hotel.description ?? ''}
            imageUrl={image?.responsiveImage?.src ?? image?.url}
            overlay={
              <ThemeProvider colorOptions={{ mode: 'dark' }}>
                <LinearGradient colors={['#000000B3', '#000000A1', '#00000000']} style={styles.scrim} />
                <View style={styles.logo}>
                  <DVRALogo color="element/foreground/content/on-surface" />
                </View>
              </ThemeProvider>
            }
            onPress={() => navigateTo('Hotel', { hotelId: propertyCode })}
            style={styles.hotel}
          />
        ))}
      </HorizontalScroller>
    </Box>
  );
}

/** Presents the curated hotel program: its benefits, and featured hotels by city. */
export default function DVRAHighlights() {
  const { data } = useContentQuery(DVRA_HIGHLIGHTS_QUERY, { useCache: true });
  const highlights = data?.dvraHighlights;
  if (!highlights) return null;
  const sections = (highlights.content ?? [])
    .filter(({ _modelApiKey }) => _modelApiKey === CmsModelApiKeys.HOTEL_SECTION_GROUP)
    .flatMap(({ hotelSection }) => hotelSection ?? []);
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Box
        bg="element/background/surface"
        borderColor="element/foreground/contour/divider"
        radius="radius-xl"
        style={styles.card}
      >
        <Box px="padding-3xl" gap="between-md">
          <DVRALogo size="large" />
          <Box gap="between-3xs">
            <Heading.Md>{highlights.title}</Heading.Md>
            <Secondary.Sm>{highlights.subtitle}</Secondary.Sm>
          </Box>
          {highlights.benefits?.map((benefit) => (
            <Benefit key={benefit.id} {...benefit} />
          ))}
        </Box>
        {sections.length > 0 && <DVRAFeaturedCarousel sections={sections} />}
      </Box>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  card: { gap: 20, paddingVertical: 20, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12, borderWidth: StyleSheet.hairlineWidth },
  fill: { flex: 1 },
  chips: { gap: 8, paddingHorizontal: 16 },
  hotels: { gap: 12, paddingHorizontal: 16 },
  hotel: { width: 272 },
  scrim: { position: 'absolute', top: 0, left: 0, right: 0, height: 100, pointerEvents: 'none' },
  logo: { position: 'absolute', top: 20, left: 20 },
});

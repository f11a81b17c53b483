import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page, PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { skipToken } from '@reduxjs/toolkit/query';
import type { ListRenderItemInfo } from '@shopify/flash-list';
import { groupByTerminal, type LoungeListItem } from '@travel/lounges/rules';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type NearbyAirport, useGetAirportLoungesQuery } from '../../travel-search/requests';
import { LoungeCard } from '../parts/cards';
import { LoungesError, LoungesLoading } from '../parts/list-states';

const renderItem = ({ item, target }: ListRenderItemInfo<LoungeListItem>) =>
  item.type === 'terminal' ? (
    <Box bg="element/background/section" style={[styles.terminal, target === 'StickyHeader' && styles.stuck]}>
      <Heading.Sm>{item.terminal}</Heading.Sm>
    </Box>
  ) : (
    <View style={styles.lounge}>
      <LoungeCard lounge={item.lounge} />
    </View>
  );

/** A link may have been typed in lowercase. */
const codeOf = (airport?: NearbyAirport | string) =>
  typeof airport === 'string' ? airport.toUpperCase() : airport?.iataCode;

/** A link to another airport opens it in the place of this one. */
export default function AvailableLoungesScreen(screen: ScreenProps<'AvailableLounges'>) {
  return <AirportLounges key={codeOf(screen.route.params?.airport)} {...screen} />;
}

function AirportLounges({ route }: ScreenProps<'AvailableLounges'>) {
  const { navigation, navigateTo } = useZelkNavigation();
  const [given] = useState(route.params?.airport);
  const iataCode = codeOf(given);
  const { currentData, error, isError, isFetching, refetch } = useGetAirportLoungesQuery(
    iataCode ? { iataCode } : skipToken,
  );

  // The address has room for the code only, with which a reload finds the airport again.
  const keepInAddress = useEffectEvent(() => navigation.setParams({ airport: iataCode }));
  useEffect(() => keepInAddress(), []);

  const title = iataCode ? `Lounges at ${iataCode}` : 'Airport lounges';
  const airportName = typeof given === 'object' ? given.name : currentData?.airport?.name;
  if (!currentData || currentData.lounges.length === 0) {
    const isMissing = !iataCode || currentData || isNotFound(error);
    return (
      <Page title={title}>
        {isMissing && (
          <EmptyState
            icon="armchair-regular"
            title={iataCode ? 'No lounges at this airport yet' : 'Which airport are you flying from?'}
            text="Search for another airport to see its lounges."
            action={{ label: 'Search airports', onPress: () => navigateTo('PriorityPass') }}
          />
        )}
        {!isMissing && isError && !isFetching && <LoungesError onRetry={() => void refetch()} />}
        {!isMissing && (!isError || isFetching) && <LoungesLoading />}
      </Page>
    );
  }

  const items = groupByTerminal(currentData.lounges);
  return (
    <PageFrame title={title}>
      <PageList
        data={items}
        renderItem={renderItem}
        keyExtractor={(item) => (item.type === 'terminal' ? item.terminal : (item.lounge.id ?? item.lounge.name))}
        getItemType={({ type }) => type}
        stickyHeaderIndices={items.flatMap(({ type }, index) => (type === 'terminal' ? [index] : []))}
        ItemSeparatorComponent={null}
        ListHeaderComponent={
          // A terminal's heading brings its own space.
          <Box pt="padding-md" pb={items[0]?.type === 'lounge' ? 'padding-xl' : undefined}>
            <Secondary.Md>{airportName}</Secondary.Md>
          </Box>
        }
        onRefresh={refetch}
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({
  terminal: { paddingTop: 16, paddingBottom: 10 },
  /** The list draws a stuck header outside its margins. */
  stuck: { paddingHorizontal: LAYOUT.body['margin-standard'] },
  lounge: { paddingBottom: 12 },
});

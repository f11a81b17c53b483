import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageContent } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import { View } from 'react-native';
import { SearchBarContainer, SearchBarTextInput } from '../parts/SearchBar';

const screens: { name: PlainRouteName; title: string; note: string }[] = [
  { name: 'Playground', title: 'Playground', note: 'Open a link as if it came from outside the app' },
  { name: 'InlineSheetSpike', title: 'Inline sheet', note: 'A sheet over the home tabs' },
  { name: 'PlaceSearchDemo', title: 'Place search', note: 'The shared address and place field' },
  { name: 'PlacementTest', title: 'Placements', note: 'Offers for any screen ID' },
  { name: 'test', title: 'Failures', note: 'What a member sees when something breaks' },
];

export function PlatformRoute() {
  const { navigateTo } = useZelkNavigation();
  const [search, setSearch] = useState('');
  const found = screens.filter(({ title }) => title.toLowerCase().includes(search.trim().toLowerCase()));
  return (
    <View style={{ flex: 1 }}>
      <SearchBarContainer>
        <SearchBarTextInput
          accessibilityLabel="Search screens"
          placeholder="Search"
          value={search}
          onChangeText={setSearch}
        />
      </SearchBarContainer>
      <PageContent>
        {found.length > 0 ? (
          <RowGroup>
            {found.map(({ name, title, note }) => (
              <LinkRow key={name} title={title} note={note} onPress={() => navigateTo(name)} />
            ))}
          </RowGroup>
        ) : (
          <Secondary.Sm>No screens match.</Secondary.Sm>
        )}
      </PageContent>
    </View>
  );
}

import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageContent } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import { View } from 'react-native';
import { SearchBarContainer, SearchBarTextInput } from '../parts/SearchBar';

const screens: { name: PlainRouteName; title: string; note: string }[] = [
  { name: 'Playground', title: 'Playground', note: 'Follow a link as if it came from outside' },
  { name: 'InlineSheetSpike', title: 'Inline sheet', note: 'A sheet over the home tabs' },
  { name: 'PlaceSearchDemo', title: 'Place search', note: 'The shared field for addresses and places' },
  { name: 'PlacementTest', title: 'Placements', note: 'The offers of any screen id' },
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
          <Secondary.Sm>No screen is called that.</Secondary.Sm>
        )}
      </PageContent>
    </View>
  );
}

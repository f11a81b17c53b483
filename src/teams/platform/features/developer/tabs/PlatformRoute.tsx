import { LinkRow } from '@app/teams/operations/features/account/parts/LinkRow';
import { RowGroup } from '@app/teams/operations/features/account/parts/RowGroup';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Body } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { Column } from '../parts/Column';
import { SearchBarContainer, SearchBarTextInput } from '../parts/SearchBar';

const screens: { name: PlainRouteName; title: string; note: string }[] = [
  { name: 'Playground', title: 'Playground', note: 'Follow a link as if it came from outside' },
  { name: 'InlineSheetSpike', title: 'Inline sheet', note: 'A sheet over the home tabs' },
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
      <Column>
        {found.length > 0 ? (
          <RowGroup>
            {found.map(({ name, title, note }) => (
              <LinkRow key={name} title={title} note={note} onPress={() => navigateTo(name)} />
            ))}
          </RowGroup>
        ) : (
          <Body.Sm color="element/foreground/content/on-surface-alternate">No screen is called that.</Body.Sm>
        )}
      </Column>
    </View>
  );
}

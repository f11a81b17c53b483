import { allCountries, type Country, matchingCountries } from '@core/services/format/countries';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Radio } from '@kit/controls/selection/Radio';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { pageColumn } from '@kit/screen/page-layout';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

export default function SelectCountry({ route }: ScreenProps<'SelectCountry'>) {
  const { onChangeCountry, selectedCountry } = route.params ?? {};
  const goBack = useNavigationGoBack();
  const [countries] = useState(allCountries);
  const [search, setSearch] = useState('');
  const found = matchingCountries(countries, search);

  function choose(country: Country) {
    onChangeCountry?.(country);
    goBack();
  }

  return (
    <PageFrame title="Country" testID="select-country">
      <Box style={styles.search}>
        <TextEntrySearch
          accessibilityLabel="Search countries"
          placeholder="Search"
          value={search}
          onChangeText={setSearch}
        />
        <SearchCount search={search} count={found.length} />
      </Box>
      <PageList
        contentKey={search}
        data={found}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <InteractiveRow
            middle={<Body.Md>{item.label}</Body.Md>}
            trailing={<Radio isSelected={item.id === selectedCountry?.id} />}
            onPress={() => choose(item)}
          />
        )}
        ListEmptyComponent={<Secondary.Md style={styles.none}>No countries match “{search.trim()}”.</Secondary.Md>}
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({
  search: { ...pageColumn, paddingBottom: 8 },
  none: { paddingVertical: 24 },
});

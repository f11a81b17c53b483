import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { LeaveButton } from '@kit/controls/navigation-buttons/LeaveButton';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { LAYOUT } from '@kit/tokens/sizes';
import { Body, Heading, Paragraph } from '@kit/typography/families';
import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { allCountries, type Country, matchingCountries } from '../countries';

const chosenMark = <Icon token="check-bold" size="content-xs-h" />;

export default function SelectCountry({ route }: ScreenProps<'SelectCountry'>) {
  const { onChangeCountry, selectedCountry } = route.params ?? {};
  const goBack = useNavigationGoBack();
  const [countries] = useState(allCountries);
  const [search, setSearch] = useState('');

  function choose(country: Country) {
    onChangeCountry?.(country);
    goBack();
  }

  return (
    <Box flex={1} bg="element/background/section" testID="select-country">
      <SafeArea>
        <ToolbarElevated
          style={styles.toolbar}
          mainContent={<Heading.Xs>Country</Heading.Xs>}
          actionLeft={<LeaveButton onPress={goBack} />}
        />
        <Box style={styles.search}>
          <TextEntrySearch
            accessibilityLabel="Search countries"
            placeholder="Search"
            value={search}
            onChangeText={setSearch}
          />
        </Box>
        <FlashList
          data={matchingCountries(countries, search)}
          keyExtractor={({ id }) => id}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
          renderItem={({ item }) => (
            <InteractiveRow
              middle={<Body.Md>{item.label}</Body.Md>}
              trailing={item.id === selectedCountry?.id ? chosenMark : undefined}
              onPress={() => choose(item)}
            />
          )}
          ListEmptyComponent={
            <Paragraph.Md color="element/foreground/content/on-surface-alternate" style={styles.none}>
              No country is called “{search.trim()}”.
            </Paragraph.Md>
          }
        />
      </SafeArea>
    </Box>
  );
}

const styles = StyleSheet.create({
  toolbar: { position: 'relative' },
  search: { paddingHorizontal: LAYOUT.body['margin-standard'], paddingBottom: 8 },
  list: { paddingHorizontal: LAYOUT.body['margin-standard'] },
  none: { paddingVertical: 24 },
});

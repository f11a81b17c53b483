import { SEARCH_ALL_TEXTS } from '@core/features/categories/texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { pageColumn } from '@kit/screen/page-layout';
import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import CategorySearchInput from '../CategorySearchInput';
import { OmnisearchResults } from '../OmnisearchResults';
import { ALL_CATEGORIES, MAX_QUERY_LENGTH, normalizeSearchQuery } from '../rules';
import { useCategorySearchHistory } from '../use-search-history';

/** Searches every category as the member types. A place opens its page; a submitted text opens the full results. */
export default function SearchScreen() {
  const { navigateTo } = useZelkNavigation();
  const { recentSearches, addSearch } = useCategorySearchHistory(ALL_CATEGORIES);
  const [text, setText] = useState('');

  function submit(typed: string) {
    const query = normalizeSearchQuery(typed);
    if (!query) return;
    Keyboard.dismiss();
    addSearch(query);
    navigateTo('PlxSearchResults', { query });
  }

  return (
    <PageFrame title="Search" leave="close">
      <View style={pageColumn}>
        <CategorySearchInput
          autoFocus
          label="Search"
          placeholder={SEARCH_ALL_TEXTS.placeholder}
          maxLength={MAX_QUERY_LENGTH}
          value={text}
          onChangeText={setText}
          onSubmitEditing={() => submit(text)}
          onClear={() => setText('')}
        />
      </View>
      <PageContent>
        <OmnisearchResults
          searchText={text}
          texts={SEARCH_ALL_TEXTS}
          recentSearches={recentSearches}
          onSubmit={submit}
          onSelectMerchant={({ id }) => {
            Keyboard.dismiss();
            addSearch(text);
            navigateTo('Merchant', { merchantId: id });
          }}
        />
      </PageContent>
    </PageFrame>
  );
}

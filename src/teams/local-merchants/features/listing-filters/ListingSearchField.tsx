import { SIDE_MARGIN } from '@app/shared/listing-filters/styles';
import CategorySearchInput from '@app/teams/local-merchants/features/omnisearch/CategorySearchInput';
import { OmnisearchResults } from '@app/teams/local-merchants/features/omnisearch/OmnisearchResults';
import { ALL_CATEGORIES, MAX_QUERY_LENGTH } from '@app/teams/local-merchants/features/omnisearch/rules';
import { useCategorySearchHistory } from '@app/teams/local-merchants/features/omnisearch/use-search-history';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { SearchTexts } from '@core/features/categories/texts';
import type { ListingSearch } from '@core/features/categories/use-listing-search';
import type { OmnisearchMerchantViewModel } from '@core/features/placements/omnisearch-merchant';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Divider } from '@kit/layout/Divider';
import { NestedScroll } from '@kit/sheets/NestedScroll';
import { observeFocusLeaving } from '@platform/focus';
import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, type TextInputInstance, useWindowDimensions, View } from 'react-native';

/** Long enough for a keyboard that is only being swapped for another to come back. */
const KEYBOARD_GONE_MS = 250;
/** The share of the window that results may take; they scroll within it, since the field sticks to its list. */
const RESULTS_HEIGHT = 0.55;

/** The member is editing until they submit or cancel, or the keyboard goes. A blur alone may be a press on a row. */
function useEditing() {
  const [isEditing, setEditing] = useState(false);
  useEffect(() => {
    if (!isEditing) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => clearTimeout(timer)),
      Keyboard.addListener('keyboardDidHide', () => {
        clearTimeout(timer);
        timer = setTimeout(() => setEditing(false), KEYBOARD_GONE_MS);
      }),
    ];
    return () => {
      clearTimeout(timer);
      for (const listener of listeners) listener.remove();
    };
  }, [isEditing]);
  return [isEditing, setEditing] as const;
}

interface Props {
  /** Without one, every category is searched. */
  category?: string;
  texts: SearchTexts;
  search: ListingSearch;
  /** What stands under the field while the member isn't editing. */
  children: ReactNode;
}

export function ListingSearchField({ category, texts, search, children }: Props) {
  const { searchState, selectedOmnisearchMerchantName } = usePlxPlacementFilteredContext();
  const { navigateTo } = useZelkNavigation();
  const { recentSearches, addSearch } = useCategorySearchHistory(category ?? ALL_CATEGORIES);
  const maxHeight = useWindowDimensions().height * RESULTS_HEIGHT;
  const field = useRef<TextInputInstance>(null);
  const editor = useRef<ComponentRef<typeof View>>(null);
  const [isEditing, setEditing] = useEditing();
  // Tab goes on to the listing, which the suggestions would cover.
  useEffect(() => {
    if (isEditing && editor.current) return observeFocusLeaving(editor.current, () => setEditing(false));
  }, [isEditing, setEditing]);
  // Kept here so that a keystroke doesn't redraw the listing.
  const [typed, setTyped] = useState('');
  const committed = selectedOmnisearchMerchantName ?? searchState.rawSearchQuery ?? '';
  const text = isEditing ? typed : committed;

  function stopEditing() {
    field.current?.blur();
    setEditing(false);
  }

  function submit(query: string) {
    stopEditing();
    addSearch(query);
    search.submit(query);
  }

  function selectMerchant({ id, name, latitude }: OmnisearchMerchantViewModel) {
    stopEditing();
    addSearch(text);
    // A transfer partner has no place, so no listing has it.
    if (latitude === undefined) return navigateTo('Merchant', { merchantId: id });
    search.narrowTo({ id, name });
  }

  return (
    <>
      <View style={styles.inset} ref={editor}>
        <CategorySearchInput
          ref={field}
          label="Search"
          placeholder={texts.placeholder}
          maxLength={MAX_QUERY_LENGTH}
          value={text}
          onFocus={() => {
            setTyped(text);
            setEditing(true);
          }}
          onChangeText={(next) => {
            setTyped(next);
            setEditing(true);
          }}
          onSubmitEditing={() => submit(text)}
          onClear={() => {
            setTyped('');
            search.clear();
          }}
          onCancel={isEditing ? stopEditing : undefined}
        />
        {isEditing && (
          <NestedScroll>
            <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={{ maxHeight }}>
              <OmnisearchResults
                searchText={text}
                near={search.near}
                category={category}
                texts={texts}
                recentSearches={recentSearches}
                onSubmit={submit}
                onSelectMerchant={selectMerchant}
              />
            </ScrollView>
          </NestedScroll>
        )}
        {/* Without a keyboard on the screen, the listing shows below. */}
        {isEditing && <Divider />}
      </View>
      {!isEditing && children}
    </>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SIDE_MARGIN },
});

import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { SearchTexts } from '@core/features/categories/texts';
import type { ListingSearch } from '@core/features/categories/use-listing-search';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Body } from '@kit/typography/families';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInputInstance, View } from 'react-native';
import CategorySearchInput from './CategorySearchInput';
import { SIDE_MARGIN } from './styles';

/** Long enough for a keyboard that is only being swapped for another to come back. */
const KEYBOARD_GONE_MS = 250;
const MAX_QUERY_LENGTH = 200;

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

interface PhrasesProps {
  title: string;
  icon: IconToken;
  phrases: readonly string[];
  onPress: (phrase: string) => void;
}

function Phrases({ title, icon, phrases, onPress }: PhrasesProps) {
  if (phrases.length === 0) return null;
  return (
    <View role="group" aria-label={title}>
      <Secondary.Xs style={styles.title}>{title}</Secondary.Xs>
      {phrases.map((phrase) => (
        <PressTarget key={phrase} style={styles.phrase} onPress={() => onPress(phrase)}>
          <Icon token={icon} size="content-xs-h" color={SECONDARY_COLOR} />
          <Body.Sm style={styles.phraseText}>{phrase}</Body.Sm>
        </PressTarget>
      ))}
    </View>
  );
}

interface Props {
  texts: SearchTexts;
  search: ListingSearch;
  /** What stands under the field while the member isn't editing. */
  children: ReactNode;
}

export function ListingSearchField({ texts, search, children }: Props) {
  const { searchState, selectedOmnisearchMerchantName } = usePlxPlacementFilteredContext();
  const field = useRef<TextInputInstance>(null);
  const [isEditing, setEditing] = useEditing();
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
    search.submit(query);
  }

  return (
    <>
      <View style={styles.inset}>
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
        {isEditing && !text.trim() && (
          <Phrases title={texts.suggestionsTitle} icon="sparkle-regular" phrases={texts.suggestions} onPress={submit} />
        )}
      </View>
      {!isEditing && children}
    </>
  );
}

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SIDE_MARGIN },
  title: { paddingTop: 12 },
  phrase: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  phraseText: { flex: 1 },
});

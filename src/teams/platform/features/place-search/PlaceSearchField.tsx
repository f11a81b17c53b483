import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { liveRegion } from '@kit/toasts/live-region';
import { Fragment, type ReactNode } from 'react';
import { Keyboard, type StyleProp, View, type ViewStyle } from 'react-native';
import { SaidResults } from './SaidResults';
import { type PlaceSearchOptions, usePlaceSearch } from './use-place-search';

export interface PlaceDescription {
  id: string;
  title: string;
  subtitle?: string;
  icon?: IconToken;
}

export interface PlaceSearchFieldProps<Place> extends PlaceSearchOptions<Place> {
  /** Names the field for a screen reader. */
  label: string;
  placeholder?: string;
  autoFocus?: boolean;
  describe: (place: Place) => PlaceDescription;
  /** Pass the `sessionToken` on to the details look-up. What was `typed` may name an apartment, which the place doesn't. */
  onSelect: (place: Place, sessionToken: string, typed: string) => void;
  /** The member changed the text, so a place chosen earlier no longer applies. */
  onEdit?: (text: string) => void;
  /** Replaces the standard row. */
  renderPlace?: (place: Place, select: () => void) => ReactNode;
  /** Shown while nothing is being searched: recent places, "My location". */
  idleContent?: ReactNode;
  /** Replaces the standard message for a search without results. */
  emptyContent?: ReactNode;
  /** Under the results: the provider's attribution. */
  footer?: ReactNode;
  resultsStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

const NO_MATCHES = (
  <EmptyState icon="map-pin-regular" title="No places found" text="Check the spelling or try a nearby address." />
);

/** A text field with matching places listed below it. Only the results for the current text ever show. */
export function PlaceSearchField<Place>({
  label,
  placeholder = 'Search...',
  autoFocus,
  describe,
  onSelect,
  onEdit,
  renderPlace,
  idleContent,
  emptyContent = NO_MATCHES,
  footer,
  resultsStyle,
  testID,
  ...options
}: PlaceSearchFieldProps<Place>) {
  const { text, results, setText, retry, finish } = usePlaceSearch(options);

  function edit(typed: string) {
    setText(typed);
    onEdit?.(typed);
  }

  function renderRow(place: Place) {
    const { id, title, subtitle, icon = 'map-pin-regular' } = describe(place);
    const select = () => {
      Keyboard.dismiss();
      onSelect(place, finish(title), text);
    };
    if (renderPlace) return <Fragment key={id}>{renderPlace(place, select)}</Fragment>;
    return <ItemRow key={id} icon={icon} title={title} note={subtitle || undefined} mask onPress={select} />;
  }

  function renderResults() {
    switch (results.status) {
      case 'idle':
        return idleContent;
      case 'searching':
        return <LoadingRows count={3} />;
      case 'failed':
        return (
          <ErrorState
            title="Search isn’t working"
            text="Check your connection and try again."
            onRetry={retry}
            error={results.error}
          />
        );
      case 'done':
        if (results.places.length === 0) return emptyContent;
        return (
          <>
            <Rows>{results.places.map(renderRow)}</Rows>
            {footer}
          </>
        );
    }
  }

  return (
    <View testID={testID}>
      <TextEntry
        label={label}
        variant="simple"
        placeholder={placeholder}
        value={text}
        onChangeText={edit}
        autoFocus={autoFocus}
        autoCorrect={false}
        autoComplete="off"
        returnKeyType="search"
        hasLeadingContent
        leadingContentIcon="magnifying-glass-regular"
        actionRight={
          text === ''
            ? undefined
            : { icon: 'x-regular', accessibilityButtonLabel: 'Clear search', isClear: true, onPress: () => edit('') }
        }
      />
      <View {...liveRegion} style={[{ marginTop: 4 }, resultsStyle]}>
        {renderResults()}
      </View>
      <SaidResults results={results} />
    </View>
  );
}

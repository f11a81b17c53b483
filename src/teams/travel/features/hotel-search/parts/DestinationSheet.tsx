import { useAuth } from '@core/features/auth/selectors';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { LocationSearchType } from '@travel/hotels/enums';
import { getLocationLabel, getSearchResultName, groupHotelLocationAutocompleteResults } from '@travel/hotels/labels';
import type { LocationSearchResult } from '@travel/hotels/types';
import { type RefObject, useState } from 'react';
import { useTravelSearchHistory } from '../../travel-search/history';
import { SearchSheet } from '../../travel-search/parts/SearchSheet';
import { useLocationSearch } from '../use-location-search';
import { DVRALogo } from './DVRALogo';

interface IconAvatarProps {
  icon: IconToken;
  iconColor?: ColorToken;
}

const IconAvatar = ({ icon, iconColor = 'action/foreground/content/context' }: IconAvatarProps) => (
  <Box radius="radius-max" p="padding-lg" bg="element/background/container-high">
    <Icon token={icon} size="content-sm" color={iconColor} />
  </Box>
);

interface ItemProps {
  item: LocationSearchResult;
  onPress: (item: LocationSearchResult) => void;
  onRemove?: (item: LocationSearchResult) => void;
}

function LocationSearchItem({ item, onPress, onRemove }: ItemProps) {
  const name = getSearchResultName(item);
  return (
    <ItemRow
      leading={<IconAvatar icon={item.searchType === LocationSearchType.hotel ? 'hotel-bed-fill' : 'map-pin-fill'} />}
      title={name}
      note={getLocationLabel(item)}
      onPress={() => onPress(item)}
      trailing={
        onRemove ? (
          <ButtonIcon
            icon="x-regular"
            size="XS"
            treatment="ghost"
            color="secondary"
            accessibilityLabel={`Remove ${name} from recent searches`}
            onPress={() => onRemove(item)}
          />
        ) : (
          item.hotelSuggestion?.isDvra && <DVRALogo />
        )
      }
    />
  );
}

interface Props {
  ref: RefObject<SheetHandle | null>;
  onSelect: (destination: LocationSearchResult) => void;
}

/** Finds a city, a landmark or one hotel. Before the member types, it offers what they chose before. */
export function DestinationSheet({ ref, onSelect }: Props) {
  const [query, setQuery] = useState('');
  const { isAuthenticated } = useAuth();
  const search = useLocationSearch({ query, isAuthenticated });
  const history = useTravelSearchHistory<LocationSearchResult>({ type: 'hotels' });
  const isTyping = query.trim().length > 0;
  const close = () => ref.current?.close();

  function select(destination: LocationSearchResult) {
    history.saveToRecentHistory(destination);
    onSelect(destination);
    close();
  }

  const results = () => {
    if (search.isError)
      return <ErrorState title="We couldn’t load destinations" onRetry={search.refetch} error={search.error} />;
    if (search.numResults > 0) {
      return (
        <Rows>
          {groupHotelLocationAutocompleteResults(search.results).map((item) => (
            <LocationSearchItem key={item.id} item={item} onPress={select} />
          ))}
        </Rows>
      );
    }
    if (search.isLoading || !search.isSuccess) return query.length > 1 ? <LoadingRows /> : null;
    return (
      <EmptyState
        icon="magnifying-glass-regular"
        title="No destinations found"
        text="Try a city, a landmark or a hotel’s name."
      />
    );
  };

  return (
    <SearchSheet
      ref={ref}
      title="Where to?"
      placeholder="City, landmark or hotel"
      query={query}
      onQueryChange={setQuery}
      count={search.count}
      onClose={close}
    >
      {isTyping && results()}
      {!isTyping && history.hasRecentSearches && (
        <Box gap="between-xs">
          <SectionHeading title="Recent" />
          <Rows>
            {history.recentSearches.map((item) => (
              <LocationSearchItem
                key={item.id}
                item={item}
                onPress={select}
                onRemove={({ id }) => history.removeFromRecentHistory(id)}
              />
            ))}
          </Rows>
        </Box>
      )}
    </SearchSheet>
  );
}

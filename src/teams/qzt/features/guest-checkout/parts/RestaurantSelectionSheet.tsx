import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { fetchNearbyRestaurants } from '@core/features/restaurants/search-requests';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useLatestData } from '@core/services-query/use-latest-data';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';

interface ContentProps {
  caption: string;
  onChoose: (merchantId: string) => void;
}

interface Props extends ContentProps {
  show: boolean;
  close: () => void;
}

const MOST_SHOWN = 6;

/** Mounted only while the sheet is open, so that each search starts anew. */
function Restaurants({ caption, onChoose }: ContentProps) {
  const [query, setQuery] = useState('');
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  const place = useSearchPlace(effectiveLocationCoordinates);
  const { answer, isAsking, error, retry } = useLatestAnswer(
    !isLocating && { query, ...place },
    async (search) => (await fetchNearbyRestaurants({ query: search, numOfItems: MOST_SHOWN })).data.restaurants,
  );
  const latest = useLatestData({ data: answer, isFetching: isAsking });
  // That nothing has one name says nothing about the next one.
  const found = isAsking && latest?.length === 0 ? undefined : latest;
  return (
    <Box pt="padding-4xl" gap="between-md">
      <Heading.Md>{caption}</Heading.Md>
      <TextEntrySearch
        label="Search restaurants"
        variant="simple"
        placeholder="Restaurant name"
        value={query}
        onChangeText={setQuery}
      />
      <SearchCount search={query} count={isAsking || error !== undefined ? undefined : answer?.length} />
      {error !== undefined && <ErrorState title="We couldn’t load restaurants" onRetry={retry} error={error} />}
      {!found && error === undefined && <LoadingRows count={MOST_SHOWN} />}
      {found?.length === 0 && <Secondary.Sm>No restaurants found. Check the name.</Secondary.Sm>}
      <Rows>
        {found?.map(({ id, name, neighborhood, cuisine }) => (
          <ItemRow
            key={id}
            icon="fork-knife-regular"
            title={name}
            note={[cuisine, neighborhood].filter(Boolean).join(' · ')}
            onPress={() => onChoose(id)}
          />
        ))}
      </Rows>
    </Box>
  );
}

/** The restaurants nearby, or those of a name. */
export const RestaurantSelectionSheet = ({ caption, show, close, onChoose }: Props) => (
  <SheetDialog show={show} close={close} accessibilityLabel={caption}>
    <Restaurants
      caption={caption}
      onChoose={(merchantId) => {
        onChoose(merchantId);
        close();
      }}
    />
  </SheetDialog>
);

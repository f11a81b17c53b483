import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { fetchNearbyRestaurants } from '@core/features/restaurants/search-requests';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';

interface Props {
  caption: string;
  show: boolean;
  close: () => void;
  onChoose: (merchantId: string) => void;
}

const MOST_SHOWN = 6;

/** The restaurants nearby, or those of a name. */
export function RestaurantSelectionSheet({ caption, show, close, onChoose }: Props) {
  const [query, setQuery] = useState('');
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  const [attempt, setAttempt] = useState(0);
  const { answer, error } = useLatestAnswer(
    show && !isLocating && { search: { query, ...effectiveLocationCoordinates }, attempt },
    async ({ search }) => (await fetchNearbyRestaurants({ query: search, numOfItems: MOST_SHOWN })).data.restaurants,
  );
  const retry = () => setAttempt(attempt + 1);
  useRetryFailed(error !== undefined, retry);
  return (
    <SheetDialog show={show} close={close} accessibilityLabel={caption}>
      <Box pt="padding-4xl" gap="between-md">
        <Heading.Md>{caption}</Heading.Md>
        <TextEntrySearch
          label="Search restaurants"
          variant="simple"
          placeholder="Restaurant name"
          value={query}
          onChangeText={setQuery}
        />
        {error !== undefined && <ErrorState title="We couldn’t load restaurants" onRetry={retry} error={error} />}
        {!answer && error === undefined && <LoadingRows count={MOST_SHOWN} />}
        {answer?.length === 0 && <Secondary.Sm>No restaurants found. Check the name.</Secondary.Sm>}
        <Rows>
          {answer?.map(({ id, name, neighborhood, cuisine }) => (
            <ItemRow
              key={id}
              icon="fork-knife-regular"
              title={name}
              note={[cuisine, neighborhood].filter(Boolean).join(' · ')}
              onPress={() => {
                onChoose(id);
                close();
              }}
            />
          ))}
        </Rows>
      </Box>
    </SheetDialog>
  );
}

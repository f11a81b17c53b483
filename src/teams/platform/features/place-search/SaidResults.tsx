import { pluralizeUnit } from '@core/services/text/words';
import { Announcement } from '@kit/typography/Announcement';
import type { usePlaceSearch } from './use-place-search';

interface Props {
  results: ReturnType<typeof usePlaceSearch>['results'];
}

/** Draws nothing, but has a phone's screen reader say what a search has found while its field has the focus. */
export function SaidResults({ results }: Props) {
  if (results.status !== 'done') return null;
  const found = pluralizeUnit({ count: results.places.length, singularUnitName: 'place', showCount: true });
  return <Announcement isNews>{`${found} found`}</Announcement>;
}

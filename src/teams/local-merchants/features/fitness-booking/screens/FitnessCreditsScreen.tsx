/*
 * Lists the member's fitness credits, each with its description and expiry. The heading and its
 * description come from the shared credit texts for the fitness category, and QueryView picks
 * between the loading, error, empty and filled views.
 */
import { CreditRowItem } from '@app/shared/loyalty/CreditRows';
import { formatExpiration } from '@core/features/loyalty-credits/credit-configs';
import { useGetCreditsQuery } from '@core/features/loyalty-credits/requests';
import { creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';

/**
 * Read once when the module loads, as the texts are constants of the category.
 */
const { sheetHeading, sheetDescription } = creditsContent[CreditCategory.Fitness];

export default function FitnessCreditsScreen() {
  // The credits are fetched anew each time the screen opens, because a booking may have used one
  // since the last visit and a cached list would still show it.
  const query = useGetCreditsQuery({ category: CreditCategory.Fitness }, { refetchOnMountOrArgChange: true });
  // The answer is an object around instances, so isEmpty has to look at the length of that list. A
  // credit without a description is titled "Class Credit", and one without an expiry date gets an
  // empty line instead of a date.
  return (
    <Page leave="close" heading={sheetHeading} description={sheetDescription} testID="fitness-credits">
      <QueryView
        query={query}
        errorTitle="We couldn’t load your credits"
        loading={<LoadingRowGroup />}
        isEmpty={({ instances }) => instances.length === 0}
        empty={
          <EmptyState
            icon="ticket-regular"
            title="No class credits right now"
            text="Credits you earn will show up here."
          />
        }
      >
        {({ instances }) => (
          <RowGroup>
            {instances.map(({ id, typeDetails, expirationDate }) => (
              <CreditRowItem
                key={id}
                icon="dumbell-regular"
                title={typeDetails?.description || 'Class Credit'}
                description={expirationDate ? formatExpiration(expirationDate, 'Expires') : ''}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}

/*
 * Lists the saved travelers, each with a name and a short note on what is on file. A row passes on
 * only the profile's id, and the editor finds the details in the same cached list. Pulling to
 * refresh reads that list again.
 */
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { getFullName } from '@travel/travelers/names';
import type { TravelerProfile } from '@travel/travelers/types';
import { useGetTravelerProfilesQuery } from '../requests';

/**
 * Missing names become empty text, and if nothing is left of both, the row still gets a title.
 */
const getName = ({ firstName, lastName }: TravelerProfile) =>
  getFullName({ firstName: firstName ?? '', lastName: lastName ?? '' }) || 'Traveler';

/** Says what is on file, never the numbers. */
function describe({ identityDocuments, loyaltyPrograms }: TravelerProfile): string {
  const hasPassport = identityDocuments?.some(({ documentType }) => documentType === 'passport');
  // Programs without a number don't count, and a missing list counts as zero.
  const numbers = loyaltyPrograms?.filter(({ frequentFlyerNumber }) => frequentFlyerNumber).length ?? 0;
  const parts = [
    hasPassport && 'Passport saved',
    numbers > 0 && `${numbers} frequent flyer ${numbers === 1 ? 'number' : 'numbers'}`,
  ];
  // Parts that don't apply are false or undefined and drop out. A passport and one number give
  // 'Passport saved • 1 frequent flyer number'. With neither, the joined text is empty and the
  // hint takes its place.
  return parts.filter(Boolean).join(' • ') || 'Add a passport or frequent flyer number';
}

export default function TravelerProfilesScreen() {
  const query = useGetTravelerProfilesQuery();
  const { navigateTo } = useZelkNavigation();
  return (
    <Page
      title="Saved travelers"
      description="Keep their details here to fill in bookings faster."
      onRefresh={query.refetch}
      testID="traveler-profiles"
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your travelers"
        empty={<EmptyState icon="users-regular" title="No saved travelers yet" />}
      >
        {(profiles) => (
          <RowGroup>
            {profiles.map((profile) => (
              <LinkRow
                key={profile.id}
                icon="user-regular"
                title={getName(profile)}
                note={describe(profile)}
                onPress={() => navigateTo('EditTravelerProfile', { profileId: profile.id })}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}

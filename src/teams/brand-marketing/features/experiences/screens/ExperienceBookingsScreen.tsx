import { useGetExperienceBookingsQuery } from '@core/features/experiences/requests';
import type { ExperienceBooking } from '@core/features/experiences/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useExperienceData } from '../detail/formatting';
import { BookingTicket } from '../parts/BookingTicket';

const byStart = (a: ExperienceBooking, b: ExperienceBooking) => Date.parse(a.startsAt) - Date.parse(b.startsAt);

export default function ExperienceBookingsScreen() {
  const { navigateTo } = useZelkNavigation();
  const { formatDate } = useExperienceData();
  const query = useGetExperienceBookingsQuery(undefined, { refetchOnMountOrArgChange: true });
  const isOver = ({ endsAt }: ExperienceBooking) => new Date(endsAt) <= new Date();
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Page title="Your bookings" testID="experience-bookings" onRefresh={query.refetch}>
        <QueryView
          query={query}
          errorTitle="We couldn’t load your bookings"
          empty={
            <EmptyState
              icon="ticket-regular"
              title="Nothing booked yet"
              text="Your tickets will show up here."
              action={{ label: 'See what’s on', onPress: () => navigateTo('ExperiencesList') }}
            />
          }
        >
          {(bookings) => {
            const past = bookings.filter(isOver).sort((a, b) => byStart(b, a));
            return (
              <>
                {bookings
                  .filter((booking) => !isOver(booking))
                  .sort(byStart)
                  .map((booking) => (
                    <BookingTicket
                      key={booking.id}
                      booking={booking}
                      onOpen={() => navigateTo('ExperienceDetail', { id: booking.experienceId })}
                    />
                  ))}
                {past.length > 0 && (
                  <RowGroup title="Past">
                    {past.map(({ id, experienceId, title, imageUrl, startsAt, timeZone }) => (
                      <LinkRow
                        key={id}
                        leading={<Thumbnail variant="image" src={imageUrl} />}
                        title={title}
                        note={formatDate(startsAt, timeZone)}
                        onPress={() => navigateTo('ExperienceDetail', { id: experienceId })}
                      />
                    ))}
                  </RowGroup>
                )}
              </>
            );
          }}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

import { HelpRow } from '@app/shared/links/HelpRow';
import { LocationMiniMap } from '@app/shared/maps/LocationMiniMap';
import { openMapsWithLocation } from '@app/shared/merchant/links';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { UnknownBookings } from '@app/shared/notices/UnknownBookings';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useAuth } from '@core/features/auth/selectors';
import {
  useGetExperienceBookingsQuery,
  useGetExperienceQuery,
  useSubscribeToExperienceMutation,
} from '@core/features/experiences/requests';
import {
  isCalledOff,
  isEventOver,
  isExperienceSoldOut,
  isTicket,
  isUsableTicket,
} from '@core/features/experiences/rules';
import { clearCurrentExperience, setCheckoutData, setCurrentExperience } from '@core/features/experiences/state';
import { EventType, type Experience } from '@core/features/experiences/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackSuccess } from '@core/services/analytics/product-analytics';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { Heading, Label } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { BrandMarketingTrackingEvents } from '../../circle/events';
import { useBookingLookUp } from '../booking-submission';
import { BookingTicket, describePast } from '../parts/BookingTicket';
import { formatInZone } from '../rules';
import { AccessTimes } from './AccessTimes';
import { COVER_IMAGE_ASPECT_RATIO, getGalleryUrls, useExperienceData, useExperienceStyles } from './formatting';
import { type SpotChoice, SpotPicker } from './SpotPicker';
import { TermsAndConditionsSection } from './TermsAndConditionsSection';
import { useExperienceCtaFooter } from './use-experience-cta-footer';

function Gallery({ experience: { coverImageUrl, media } }: { experience: Experience }) {
  const styles = useExperienceStyles();
  const pictures = getGalleryUrls(media).slice(1);
  return (
    <View style={styles.gallery}>
      <CoreImage source={{ uri: coverImageUrl ?? getGalleryUrls(media)[0] }} alt="" style={styles.cover} />
      {pictures.length > 0 && (
        <View style={styles.pictures}>
          {pictures.map((uri) => (
            <CoreImage key={uri} source={{ uri }} alt="" style={styles.picture} />
          ))}
        </View>
      )}
    </View>
  );
}

function Introduction({ experience }: { experience: Experience }) {
  const styles = useExperienceStyles();
  const { getCategoryDisplayName } = useExperienceData();
  const { title, summary, merchant, categoryLabel, metadata } = experience;
  const category = getCategoryDisplayName(categoryLabel?.category ?? '');
  return (
    <Box gap="between-md">
      <Box gap="between-3xs">
        <Label.Sm color="action/foreground/content/context">
          {[category, merchant.name, merchant.neighborhood].filter(Boolean).join(' · ')}
        </Label.Sm>
        <Heading.Xl maxFontSizeMultiplier={1.75}>{title}</Heading.Xl>
        <Secondary.Md>{summary}</Secondary.Md>
      </Box>
      {metadata?.highlights && (
        <View style={styles.highlights}>
          {metadata.highlights.map(({ icon, title: highlight }) => (
            <View key={highlight} style={styles.highlight}>
              <Icon token={icon} size="content-sm" color={SECONDARY_COLOR} />
              <Label.Sm style={{ flexShrink: 1 }}>{highlight}</Label.Sm>
            </View>
          ))}
        </View>
      )}
    </Box>
  );
}

/** The member's bookings for this experience. */
function useOwnBookings(experienceId: string) {
  const { isAuthenticated } = useAuth();
  const { data, isError, refetch } = useGetExperienceBookingsQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnFocus: true,
  });
  const now = useTimestamp({ every: MINUTE_MS });
  const own = data?.filter((booking) => booking.experienceId === experienceId);
  return {
    /** Undefined until they are known. */
    tickets: own?.filter((booking) => isUsableTicket(booking, now)),
    canceled: own?.filter((booking) => isCalledOff(booking, own) && !isEventOver(booking, now)),
    past: own?.filter((booking) => (isTicket(booking) || isCalledOff(booking, own)) && isEventOver(booking, now)),
    retry: isError && !data ? refetch : undefined,
  };
}

/** The tickets, and which bookings were canceled: a member may hold some for several dates. */
function OwnBookings({ experienceId }: { experienceId: string }) {
  const { tickets = [], canceled = [], past = [], retry } = useOwnBookings(experienceId);
  const { formatDate } = useExperienceData();
  if (retry) return <UnknownBookings text="We couldn’t check if you’ve booked this experience." onRetry={retry} />;
  if (tickets.length + canceled.length + past.length === 0) return null;
  return (
    <Box gap="between-sm">
      {tickets.length > 0 && <SectionHeading title="You’re going" />}
      {tickets.map((booking) => (
        <BookingTicket key={booking.id} booking={booking} />
      ))}
      {canceled.map(({ id, startsAt, timeZone }) => (
        <NotificationBanner
          key={id}
          type="warning"
          leftIconName="warning-regular"
          title="Your booking was canceled"
          description={`It was for ${formatDate(startsAt, timeZone)}.`}
        />
      ))}
      {past.length > 0 && (
        <RowGroup title="Your past bookings">
          {past.map((booking) => (
            <ItemRow
              key={booking.id}
              icon="ticket-regular"
              title={formatInZone(booking.startsAt, 'MMMM D, YYYY', booking.timeZone)}
              note={describePast(booking) || undefined}
            />
          ))}
        </RowGroup>
      )}
      {/* The only way out of a booking that the member can’t keep. */}
      <HelpRow subject="booking" />
    </Box>
  );
}

function About({ experience: { title, description, merchant } }: { experience: Experience }) {
  const { contentPrimary } = useZelkTheme();
  const { latitude, longitude, name = title, address = name } = merchant;
  return (
    <>
      {description && (
        <Box gap="between-sm">
          <SectionHeading title="What to expect" />
          <Markdown color={contentPrimary}>{description}</Markdown>
        </Box>
      )}
      {latitude !== undefined && longitude !== undefined && (
        <Box gap="between-sm">
          <SectionHeading title={name} />
          <LocationMiniMap
            coordinate={{ latitude, longitude }}
            address={address}
            icon="ticket-fill"
            onPress={() => openMapsWithLocation(latitude, longitude, name)}
          />
        </Box>
      )}
    </>
  );
}

/** Asks the service to tell the member about free spots. */
function useSubscription(experience: Experience, guestCount?: string) {
  const { id: experienceId, claimStatus } = experience;
  const [subscribe, { isLoading }] = useSubscribeToExperienceMutation();
  const [hasSubscribed, setHasSubscribed] = useState(false);
  // The email about these spots ends the wait. Once they are gone as well, only the service knows whether there is another.
  if (hasSubscribed && !isExperienceSoldOut(experience)) setHasSubscribed(false);

  async function request() {
    if (isLoading) return;
    const guests = Number.parseInt(guestCount ?? '', 10) || 1;
    try {
      await subscribe({ eventType: EventType.EXPERIENCE_SUBSCRIBED, experienceId, guestCount: guests }).unwrap();
      setHasSubscribed(true);
      void trackSuccess(BrandMarketingTrackingEvents.EXPERIENCE_SUBSCRIBED, { experienceId, guestCount: guests });
      showToast({
        title: "You'll be notified when spots become available",
        type: 'positive',
        duration: 3000,
      });
    } catch (error) {
      setHasSubscribed(false);
      console.warn('Error subscribing to experience:', error);
      // The button offers it again; only the service knows why it failed.
      const reason = getErrorMessage(error);
      if (reason) showErrorBanner(reason);
    }
  }

  return { isSubscribed: hasSubscribed || claimStatus === 'SUBSCRIBED', isSubscribing: isLoading, request };
}

interface Props {
  experienceId: string;
  initialChoice?: SpotChoice;
  onNavigateBack: () => void;
  onNavigateToCheckout: () => void;
}

function LoadedExperience({
  experience,
  isGone,
  initialChoice = {},
  onNavigateBack,
  onNavigateToCheckout,
}: Omit<Props, 'experienceId'> & { experience: Experience; isGone: boolean }) {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuth();
  const [choice, setChoice] = useState(initialChoice);
  const { tickets } = useOwnBookings(experience.id);
  const [knownTickets, setKnownTickets] = useState(tickets?.length);
  if (tickets && tickets.length !== knownTickets) {
    setKnownTickets(tickets.length);
    // Left as it was, the choice that was just booked would be one press away from a second booking.
    if (knownTickets !== undefined) setChoice({});
  }
  const { isSubscribed, isSubscribing, request } = useSubscription(experience, choice.guestCount);
  const lookUp = useBookingLookUp(experience.id);

  function checkOut() {
    const { guestCount = '1', ticketOptionId } = choice;
    const quantity = Number.parseInt(guestCount, 10);
    dispatch(setCheckoutData({ experienceId: experience.id, ticketOptionId, quantity }));
    onNavigateToCheckout();
  }

  const footer = useExperienceCtaFooter({
    experience,
    isGone,
    choice,
    hasTicket: Boolean(tickets?.length),
    isSubscribed,
    onSubscribe: () => void request(),
    onCheckout: checkOut,
  });

  return (
    <Page
      testID="experience"
      onLeave={onNavigateBack}
      footer={
        <>
          {footer.onPress && (
            <Strong.Xxs tabular aria-live="polite" style={{ textAlign: 'center' }}>
              {footer.text}
            </Strong.Xxs>
          )}
          <Button
            content={footer.label}
            size="large"
            behavior="fill"
            offReason={!footer.onPress && footer.text}
            isLoading={isSubscribing}
            onPress={footer.onPress}
          />
        </>
      }
    >
      <Gallery experience={experience} />
      <Introduction experience={experience} />
      {isAuthenticated && (
        <>
          <OpenAttemptNotice
            submission={{
              ...lookUp,
              onAccepted(booking, found) {
                // Its add-ons and points would be part of the next one.
                dispatch(setCheckoutData(null));
                return lookUp.onAccepted?.(booking, found);
              },
            }}
            noun="booking"
            advice="We’re checking with the host. You won’t be charged twice."
          />
          <OwnBookings experienceId={experience.id} />
        </>
      )}
      <AccessTimes experience={experience} />
      {experience.occurrences.length > 0 && !isGone && (
        <SpotPicker experience={experience} choice={choice} onChange={setChoice} />
      )}
      <About experience={experience} />
      <TermsAndConditionsSection experience={experience} />
    </Page>
  );
}

const Loading = () => {
  const styles = useExperienceStyles();
  return (
    <LoadingState>
      <View style={styles.gallery}>
        <Skeleton style={{ height: 'auto', aspectRatio: COVER_IMAGE_ASPECT_RATIO }} borderRadius={0} />
        <Skeleton height={120} borderRadius={0} />
      </View>
      <Skeleton width="40%" height={14} />
      <Skeleton width="80%" height={28} />
      <Skeleton width="65%" height={16} />
    </LoadingState>
  );
};

export function ExperienceDetailContent({ experienceId, initialChoice, ...navigation }: Props) {
  const dispatch = useAppDispatch();
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  // A link can carry anything, and these name no experience but another path.
  const isJunk = ['', '.', '..'].includes(experienceId.trim());
  const query = useGetExperienceQuery(
    { experienceId, isAuthenticated },
    // Whoever waits for free spots gets an email about them.
    { skip: isJunk, refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
  const experience = query.currentData;
  const isGone = isNotFound(query.error);

  useEffect(() => {
    dispatch(setCurrentExperience(experienceId));
    return () => void dispatch(clearCurrentExperience());
  }, [dispatch, experienceId]);

  if (experience)
    return <LoadedExperience key={experienceId} {...{ experience, isGone, initialChoice }} {...navigation} />;
  return (
    <Page onLeave={navigation.onNavigateBack} testID="experience">
      {isJunk || isGone ? (
        <>
          {/* The host may have called it off. */}
          <OwnBookings experienceId={experienceId} />
          <EmptyState
            icon="ticket-regular"
            title="We couldn’t find this experience"
            text="It may be over, or the link may be wrong."
            action={{ label: 'See what’s on', onPress: () => navigateTo('ExperiencesList') }}
          />
        </>
      ) : (
        <QueryView query={query} errorTitle="We couldn’t load this experience" loading={<Loading />} />
      )}
    </Page>
  );
}

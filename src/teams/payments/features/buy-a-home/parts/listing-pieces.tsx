import { addToCalendar } from '@app/shared/calendar/add-to-calendar';
import { useTask } from '@app/shared/tasks/use-task';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isAfterCurrentTime } from '@core/services/time/current-time';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { useClock } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Page, PageFrame } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useThemeType } from '@kit/theme/use-theme-type';
import { useWordsWidth } from '@kit/typography/larger-text';
import { MapMarker, MapView } from '@platform/map';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { joinAddress } from '../rules';
import type { PropertyDetails, School } from '../types';
import { CoreView } from './CoreView';

export function FallbackScreen() {
  const goBack = useNavigationGoBack();
  return (
    <PageFrame>
      <Box flex={1} alignItems="center" justifyContent="center" gap="between-lg">
        <Secondary.Sm>Something went wrong</Secondary.Sm>
        <Button content="Go back" color="secondary" style={styles.centered} onPress={goBack} />
      </Box>
    </PageFrame>
  );
}

/** For a link to a home that is off the market. */
export function HomeNotFound() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page>
      <EmptyState
        icon="house-regular"
        title="This home is no longer available"
        text="It may have been sold or taken off the market."
        action={{ label: 'Browse homes', onPress: () => navigateTo('HomesMap') }}
      />
    </Page>
  );
}

const ICON_AND_GAPS = 44;

export function HomeFeatureItem({ icon, title, description }: { icon: IconToken; title: string; description: string }) {
  return (
    <Box
      w="50%"
      flexDirection="row"
      alignItems="center"
      gap="between-md"
      pr="padding-md"
      style={{ flexGrow: 1, minWidth: useWordsWidth(ICON_AND_GAPS) }}
    >
      <Icon token={icon} size="content-md" />
      <Box flex={1}>
        <Secondary.Xs>{title}</Secondary.Xs>
        <Strong.Xxs>{description}</Strong.Xxs>
      </Box>
    </Box>
  );
}

export const DetailsBlock = (block: { onPress: () => void; children: ReactNode }) => (
  <CoreView {...block} border direction="row" padding="lg" style={styles.details} />
);

const OpenHouseContainer = ({ children }: { children: ReactNode }) => (
  <CoreView bg="tertiary" padding="lg" style={styles.openHouse}>
    {children}
  </CoreView>
);

export function OpenHouse({ home: { openHouse, street, city, timeZone } }: { home: PropertyDetails }) {
  const isAhead = useClock(
    () =>
      timeZone !== undefined &&
      isAfterCurrentTime(openHouse && new Date(+parseInTimezone(openHouse.endTime, timeZone))),
  );
  const adding = useTask();
  if (!openHouse || !timeZone || !isAhead) return null;
  const start = parseInTimezone(openHouse.startTime, timeZone);
  const end = parseInTimezone(openHouse.endTime, timeZone);
  const event = {
    ...openHouse,
    title: `Open house at ${street}`,
    locationName: joinAddress(street, city),
    timeZone,
  };
  return (
    <OpenHouseContainer>
      <Box>
        <Strong.Xxs>Open house</Strong.Xxs>
        <Secondary.Sm>{`${start.format(DAY_AND_TIME)} – ${end.format('h:mm A')}`}</Secondary.Sm>
      </Box>
      <Button
        content="Add to calendar"
        leftIcon="calendar-plus-regular"
        size="small"
        treatment="outline"
        isLoading={adding.isRunning}
        onPress={() => void adding.run(() => addToCalendar(event))}
      />
    </OpenHouseContainer>
  );
}

export function SchoolCard({ schoolName = 'School', gradeLow, gradeHigh, distance, rating }: School) {
  const facts = [
    gradeLow && gradeHigh && `Grades ${gradeLow}–${gradeHigh}`,
    distance && `${formatNumber(distance, 1)} mi`,
  ];
  return (
    <ItemRow
      icon="graduation-cap-regular"
      title={schoolName}
      note={facts.filter(Boolean).join(' · ')}
      trailing={rating ? <Badge content={`${rating}/10`} color="secondary" /> : undefined}
    />
  );
}

export function NeighborhoodTabScreen({ home }: { home: PropertyDetails }) {
  const colorScheme = useThemeType();
  const { latitude, longitude, schools } = home;
  const point = typeof latitude === 'number' && typeof longitude === 'number' && { latitude, longitude };
  return (
    <>
      {point && (
        <Box gap="between-sm">
          <SectionHeading title={home.neighborhood || home.city || 'Neighborhood'} />
          <MapView
            label={`Map around ${home.street}`}
            colorScheme={colorScheme}
            initialTarget={{ center: point, zoom: 15 }}
            isInteractive={false}
            style={styles.map}
          >
            <MapMarker point={point}>
              <Box bg="action/background/primary" radius="radius-max" p="padding-md">
                <Icon token="house-fill" size="content-xs" color="action/foreground/content/on-primary" />
              </Box>
            </MapMarker>
          </MapView>
        </Box>
      )}
      {schools.some(Boolean) && (
        <RowGroup title="Nearby schools">
          {schools.map(
            (school, index) => school && <SchoolCard key={`${school.schoolName ?? 'school'}-${index}`} {...school} />,
          )}
        </RowGroup>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  details: { alignItems: 'center', gap: 12, overflow: 'hidden' },
  openHouse: { gap: 12, borderRadius: 16 },
  centered: { alignSelf: 'center' },
  map: { height: 180, borderRadius: 16 },
});

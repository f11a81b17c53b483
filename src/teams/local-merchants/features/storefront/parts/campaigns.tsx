import { useFlag } from '@core/features/flags/flag-client';
import { useVellora } from '@core/features/member-day/use-vellora';
import type { DeliveryCredit } from '@core/features/storefront/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { CoreImage } from '@kit/images/CoreImage';
import { Image } from '@kit/images/Image';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Body } from '@kit/typography/families';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { type StorefrontContentCategory, useStorefrontVelloraFreeDeliveryCalIcon } from '../content';
import { BRAND, ClickEventName, ComponentName, FsEvent } from '../events';
import { useGetDeliveryCreditsQuery } from '../requests';

const log = FsEvent.for('storefront', ComponentName.Collection);

/** On the monthly member day, delivery is free for everyone. */
export function useIsMemberDay(): boolean {
  const { velloraPeriodStart: start, velloraPeriodEnd: end } = useVellora().velloraPeriod ?? {};
  const now = useTimestamp({ every: MINUTE_MS });
  return Boolean(start && end && now >= toInstant(start) && now < toInstant(end));
}

export function VelloraFreeDeliveryCard() {
  const { calIcon } = useStorefrontVelloraFreeDeliveryCalIcon();
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Box bg="action/background/context-container" px="padding-5xl" py="padding-4xl" style={styles.memberDay}>
        {calIcon && (
          <View aria-hidden style={styles.calendar}>
            <CoreImage source={calIcon.responsiveImage?.src} resizeMode="contain" style={styles.calendarPicture} />
          </View>
        )}
        <Strong.Xs color="action/foreground/content/on-context-container">Free delivery all day</Strong.Xs>
        <Body.Sm color="action/foreground/content/on-context-container" style={styles.centered}>
          It’s Vellora. Good on every order, big or small.
        </Body.Sm>
      </Box>
    </ThemeProvider>
  );
}

export const HOME_DELIVERY_CREDIT_FEATURE_FLAG = 'local-merchants.campaign.home-delivery-credit';

const DEFAULT_CREDIT_DESCRIPTION = 'Expires soon';
const DATE_PLACEHOLDER = '{{date}}';
const DEFAULT_DATE_FORMAT = 'MMMM D';

export function buildCreditDescription({
  description,
  endTime,
  dateFormat = DEFAULT_DATE_FORMAT,
}: Partial<Pick<DeliveryCredit, 'description' | 'endTime' | 'dateFormat'>>): string {
  if (!description) return DEFAULT_CREDIT_DESCRIPTION;
  if (!description.includes(DATE_PLACEHOLDER)) return description;
  if (!endTime) return DEFAULT_CREDIT_DESCRIPTION;
  const date = formatCalendarDate(endTime, dateFormat);
  return description.replaceAll(DATE_PLACEHOLDER, () => date);
}

export function useAnnouncedCredit() {
  const isOn = useFlag(HOME_DELIVERY_CREDIT_FEATURE_FLAG);
  const { data, isLoading } = useGetDeliveryCreditsQuery(undefined, { skip: !isOn });
  return { credit: isOn ? data?.credits[0] : undefined, isLoading };
}

/** The credit that the next order can use. The checkout applies it. */
export function StorefrontCreditBanner() {
  const { credit } = useAnnouncedCredit();
  if (!credit) return null;
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View style={styles.credit}>
        <Thumbnail icon="ticket-regular" />
        <Strong.Xxs style={styles.creditText}>{buildCreditDescription(credit)}</Strong.Xxs>
      </View>
    </Card>
  );
}

function Collection({ collection, width }: { collection: StorefrontContentCategory; width: number }) {
  const { navigateTo } = useZelkNavigation();
  const { title, category, image } = collection;
  return (
    <PressTarget
      style={[styles.collection, { width }]}
      onPress={() => {
        log.click(ClickEventName.CollectionPressed, { ...BRAND, category });
        navigateTo('StorefrontCategories', { initialZelkCategory: category });
      }}
    >
      <Image source={image?.url} width={width} height={220} skeletonBorderRadius={20} />
      <Strong.Xs>{title}</Strong.Xs>
      <Secondary.Sm>Shop the collection</Secondary.Sm>
    </PressTarget>
  );
}

const PAGE_MARGIN = 20;
const PAGER_HEIGHT = 330;

/** One collection a page. */
export function PagerCollectionsView({
  title,
  collections,
}: {
  title: string;
  collections: StorefrontContentCategory[];
}) {
  const page = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact);
  if (collections.length === 0) return null;
  return (
    <View style={styles.pager}>
      <View style={styles.margins}>
        <SectionHeading title={title} />
      </View>
      <PaginatedCarousel
        data={collections}
        width={page}
        renderItem={({ item }) => (
          <View style={styles.margins}>
            <Collection collection={item} width={page - 2 * PAGE_MARGIN} />
          </View>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  memberDay: { alignItems: 'center', gap: 4, borderRadius: 16, overflow: 'hidden' },
  credit: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  creditText: { flex: 1 },
  centered: { textAlign: 'center' },
  calendar: { position: 'absolute', right: 10, bottom: -20, opacity: 0.2, transform: [{ rotate: '2.73deg' }] },
  calendarPicture: { width: 72, height: 72 },
  pager: { minHeight: PAGER_HEIGHT, gap: 12, paddingBottom: 28 },
  margins: { paddingHorizontal: PAGE_MARGIN },
  collection: { gap: 4, borderRadius: 20 },
});

import { CARD_RATIO } from '@app/shared/wallet/CardFace';
import { isFutureStartDate } from '@core/features/gym/order';
import type { EquinoxMemberDetails } from '@core/features/gym/types';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { ownValue } from '@core/services/utilities/own-value';
import { Icon } from '@kit/icons/Icon';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Heading } from '@kit/typography/families';
import { View } from 'react-native';

const INK = 'element/foreground/content/inverse/inverse-on-surface' satisfies ColorToken;

const STATUS_TEXTS: Record<string, string> = {
  ACTIVE: 'Active membership',
  FROZEN: 'Frozen membership',
  CANCELED: 'Canceled membership',
  CANCELLED: 'Canceled membership',
};

type MembershipInfo = EquinoxMemberDetails['equinoxMembershipInfo'];

/** "January 15", for a membership that was bought for a later day. */
export function useFutureStart({ membershipStatus, membershipStartDate: start }: MembershipInfo = {}) {
  const isAhead = useClock(() => membershipStatus === 'ACTIVE' && isFutureStartDate(start));
  return start && isAhead ? formatCalendarDate(start, 'MMMM D') : undefined;
}

export function useMembershipStatusText(info: MembershipInfo): string {
  const start = useFutureStart(info);
  if (start) return `Starts ${start}`;
  return ownValue(STATUS_TEXTS, info?.membershipStatus) ?? 'Equinox membership';
}

/** The pass is as tall as a card, however large the text. */
const MOST_GROWTH = 1.3;

interface Props {
  status: string;
  info?: MembershipInfo;
  holder?: string;
}

/** The membership as a card. */
export function MembershipPass({ status, info, holder }: Props) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <Icon token="logo-equinox-fill" size="content-lg" color={INK} />
        <Heading.Sm isHeading={false} color={INK} maxFontSizeMultiplier={MOST_GROWTH}>
          Equinox
        </Heading.Sm>
      </View>
      <View style={styles.content}>
        <Body.Sm color={INK} maxFontSizeMultiplier={MOST_GROWTH}>
          {status}
        </Body.Sm>
        <Heading.Xs isHeading={false} color={INK} maxFontSizeMultiplier={MOST_GROWTH} mask>
          {holder}
        </Heading.Xs>
        {info?.facilityName ? (
          <Body.Sm color={INK} maxFontSizeMultiplier={MOST_GROWTH}>
            {[info.facilityName, info.planName].filter(Boolean).join(' · ')}
          </Body.Sm>
        ) : null}
      </View>
    </View>
  );
}

const sheet = createThemedStyleSheet({
  card: {
    aspectRatio: CARD_RATIO,
    width: '100%',
    padding: 20,
    borderRadius: 16,
    overflow: 'hidden',
    justifyContent: 'space-between',
    backgroundColor: 'theme:element/background/inverse/inverse-surface',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  content: { gap: 4 },
});

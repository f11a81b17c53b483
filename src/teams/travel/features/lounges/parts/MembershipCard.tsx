import { getEntitlementText } from '@core/features/zelk-card/lounges';
import { ZelkEventObjectType } from '@core/services/analytics/product-analytics';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { format } from '@core/services/errors/zelk-error';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { SvgDrawing } from '@kit/images/SvgDrawing';
import { Divider } from '@kit/layout/Divider';
import { LoadingState } from '@kit/screen/loading';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { drawBarcode } from '@platform/secure-reveal/draw-barcode';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { LoungeMembership } from '@travel/lounges/types';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePriorityPassInstructions } from '../pass-instructions';
import { useGetLoungeMembershipQuery } from '../requests';
import { QR_CODE_SIZE } from './layout';

interface CardFrameProps {
  /** What the card is called where its words don't say it. */
  label?: string;
  onPress?: () => void;
  children: ReactNode;
}

/** Scanners need dark codes on white, so the card is light in the dark mode too. */
const CardFrame = (props: CardFrameProps) => (
  <ThemeProvider colorOptions={{ mode: 'light', context: 'travel' }}>
    <CardSurface {...props} />
  </ThemeProvider>
);

function CardSurface({ label, onPress, children }: CardFrameProps) {
  const styles = useThemedStyles(themedStyles);
  if (!onPress) {
    return (
      <View testID="membership-card" style={styles.card}>
        {children}
      </View>
    );
  }
  return (
    <PressTarget
      testID="membership-card"
      role="button"
      aria-label={label}
      accessibilityHint="Opens your membership details"
      onPress={onPress}
      style={styles.card}
      pressedStyle={styles.pressed}
    >
      {children}
    </PressTarget>
  );
}

export const PriorityPassLogo = ({ url }: { url: string }) => (
  <CoreImage source={{ uri: url }} resizeMode="contain" alt="Priority Pass" style={layout.logo} />
);

export const MembershipCardLoading = ({ showDetails = false }: { showDetails?: boolean }) => (
  <CardFrame>
    <LoadingState label="Loading your lounge card">
      <View style={layout.column}>
        <Skeleton width={80} height={48} />
        <Skeleton width={QR_CODE_SIZE} height={QR_CODE_SIZE} />
        {showDetails ? (
          <>
            <Divider />
            <Skeleton width={140} height={30} />
            {[1, 2, 3].map((field) => (
              <View key={field} style={layout.field}>
                <Skeleton width={120} height={18} />
                <Skeleton width={100} height={18} />
              </View>
            ))}
          </>
        ) : (
          <Skeleton width={130} height={24} />
        )}
      </View>
    </LoadingState>
  </CardFrame>
);

const MASKED_IN_REPLAY = { fsClass: 'fs-exclude' };

const QR_CODE_LABEL = 'QR code of your lounge card';

const QrCode = ({ text }: { text: string }) => (
  <View {...MASKED_IN_REPLAY} accessible role="img" aria-label={QR_CODE_LABEL} style={layout.qrCode}>
    <SvgDrawing text={drawBarcode('qrcode', text)} uri="" width={QR_CODE_SIZE} height={QR_CODE_SIZE} />
  </View>
);

const Field = ({ label, value }: { label: string; value?: string }) =>
  value ? (
    <View style={layout.field}>
      <Secondary.Sm>{label}</Secondary.Sm>
      <Strong.Xxs mask style={layout.centered}>
        {value}
      </Strong.Xxs>
    </View>
  ) : null;

const Details = ({ membership }: { membership: LoungeMembership }) => (
  <>
    <Divider />
    {membership.memberName && (
      <Strong.Md mask style={layout.centered}>
        {membership.memberName}
      </Strong.Md>
    )}
    <Field label="Membership number" value={membership.membershipNumber} />
    <Field label="Lounge access" value={getEntitlementText(membership)} />
    <Field
      label="Valid through"
      value={membership.validThrough && formatCalendarDate(membership.validThrough, 'MMMM D, YYYY')}
    />
  </>
);

function useMembershipTracking(
  { isDmcAvailable, barcode }: Partial<LoungeMembership>,
  error: unknown,
  showDetails: boolean,
) {
  const { trackObjectView, trackError } = useEventTracking();
  const screen = showDetails
    ? TravelTrackingScreens.PRIORITY_PASS_MEMBERSHIP
    : TravelTrackingScreens.PRIORITY_PASS_INITIAL;
  const isCodeShown = Boolean(isDmcAvailable && barcode);
  useEffect(() => {
    if (!isCodeShown) return;
    void trackObjectView({
      code: TravelTrackingEvents.PRIORITY_PASS_QR_CODE_VIEWED,
      objectType: ZelkEventObjectType.TILE,
      metadata: { screen },
    });
  }, [isCodeShown, screen, trackObjectView]);
  useEffect(() => {
    if (!error) return;
    const { message: errorMessage, code: errorCode } = format(error);
    void trackError({
      code: TravelTrackingEvents.PRIORITY_PASS_DMC_FETCH_ERROR,
      metadata: { screen, errorMessage, errorCode },
    });
  }, [error, screen, trackError]);
}

function MembershipCardContent({ cardId, showDetails }: { cardId: string; showDetails: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const { logo } = usePriorityPassInstructions();
  const { currentData, error, isFetching, refetch } = useGetLoungeMembershipQuery(
    { cardId },
    { refetchOnMountOrArgChange: true },
  );
  useMembershipTracking(currentData ?? {}, error, showDetails);

  if (!currentData && isFetching) return <MembershipCardLoading showDetails={showDetails} />;
  const code = currentData?.isDmcAvailable ? currentData.barcode : undefined;
  const openDetails = () => navigateTo('MembershipCard');
  const leadsOn = Boolean(currentData && !showDetails);
  const more = getEntitlementText(currentData) ?? 'See details';
  return (
    <CardFrame label={code && `${QR_CODE_LABEL}, ${more}`} onPress={leadsOn ? openDetails : undefined}>
      <View style={layout.column}>
        {(logo || code) && (
          // A phone's screen reader would stop at each picture within the button.
          <View aria-hidden={leadsOn} style={layout.column}>
            {logo && <PriorityPassLogo url={logo.src} />}
            {code && <QrCode text={code} />}
          </View>
        )}
        {currentData && !code && (
          <Secondary.Sm style={layout.centered}>
            Your QR code will show up here once you activate your Morvane card.
          </Secondary.Sm>
        )}
        {!currentData && (
          <Box role="alert" style={layout.field}>
            <Secondary.Sm style={layout.centered}>We couldn’t load your lounge card.</Secondary.Sm>
            <RetryButton size="small" color="secondary" onRetry={refetch} />
          </Box>
        )}
        {currentData && showDetails && <Details membership={currentData} />}
        {leadsOn && (
          <View style={layout.more}>
            <Strong.Xxs>{more}</Strong.Xxs>
            <Caret />
          </View>
        )}
      </View>
    </CardFrame>
  );
}

interface MembershipCardProps {
  cardId?: string;
  showDetails?: boolean;
  loadingWallet?: boolean;
}

/** The card that opens a lounge's door. */
export function MembershipCard({ cardId, showDetails = false, loadingWallet = false }: MembershipCardProps) {
  if (loadingWallet) return <MembershipCardLoading showDetails={showDetails} />;
  if (!cardId) return null;
  return <MembershipCardContent cardId={cardId} showDetails={showDetails} />;
}

const layout = StyleSheet.create({
  column: { alignItems: 'center', gap: 16 },
  logo: { width: 102, height: 49, borderRadius: 8 },
  qrCode: { width: QR_CODE_SIZE, height: QR_CODE_SIZE, overflow: 'hidden' },
  field: { alignItems: 'center', gap: 4 },
  more: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  centered: { textAlign: 'center' },
});

const themedStyles = createThemedStyleSheet(
  {
    card: {
      padding: 20,
      borderRadius: 20,
      borderWidth: 1,
      borderColor: 'theme:element/foreground/contour/divider',
      backgroundColor: 'theme:element/background/surface',
    },
    pressed: { opacity: 0.85 },
  },
  { mode: 'light' },
);

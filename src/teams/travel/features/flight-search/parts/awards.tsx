/*
 * Shows what award flights cost in points: a banner for the transfer bonus, a sheet that explains
 * award flights, a line naming the program, and the view that starts a transfer. Prices and bonus
 * dates come from the award pricing query, while texts and images come from the content hooks. The
 * banner depends on the countdown hook for whether it shows, and opens the explaining sheet. The
 * transfer view turns the airline's points into Zelk Points and hands that amount to its caller,
 * which takes over from there.
 */
import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { PointAmount } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { MINUTE_MS } from '@core/services/time/durations';
import { getTimeDifferenceText } from '@core/services/time/time-difference';
import { useEasternTime } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { SECONDARY_COLOR, Secondary, Strong, UsualPrice } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading, Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { getAwardBonus, getAwardPricingBannerState, getTransferTerms } from '@travel/flights/award-pricing';
import { type RefObject, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAwardPricing, useRoundedAwardPricing } from '../award-pricing';
import {
  type AwardInfo,
  type AwardTransferPartner,
  useAwardPricingBanner,
  useAwardPricingInstructions,
  useAwardPricingPoweredBy,
} from '../content';

/**
 * Minutes are the smallest unit, which is why the hook below needs a new time just once a minute.
 */
const UNITS = { day: true, hour: true, minute: true };

/** "Ends in 4d 3h 5m"; empty when nothing is counted down to. */
export function useAwardCountdown(): { isVisible: boolean; countdownText: string } {
  const { data } = useAwardPricing();
  const now = useEasternTime({ every: MINUTE_MS });
  // Until the pricing data has loaded, the three dates are undefined, and the banner state is
  // worked out from the time alone.
  const { isVisible, countdownTarget, countdownLabel } = getAwardPricingBannerState(
    now,
    data?.displayStartDate,
    data?.displayEndDate,
    data?.bonusStartTime,
  );
  // Needs both a target and a label; with either missing, the time left is an empty string.
  const timeLeft = countdownTarget && countdownLabel ? getTimeDifferenceText(now, countdownTarget, UNITS, '<1m') : '';
  // An empty time also drops the label, so callers get a whole phrase or an empty string, never a
  // label on its own. Visibility is separate: the banner can show without a countdown.
  return { isVisible, countdownText: timeLeft && `${countdownLabel} ${timeLeft}` };
}

interface AwardPriceInfoSheetProps {
  ref: RefObject<SheetHandle | null>;
  /**
   * Read with optional access, so the sheet also renders without it, with the fallback title and
   * an empty image box. When present, it must have `steps`, whose `step` values serve as keys and
   * so have to be unique.
   */
  info: AwardInfo;
}

/** How award flights work. */
export function AwardPriceInfoSheet({ ref, info }: AwardPriceInfoSheetProps) {
  // Used for both the visible head and the accessibility label, so the two stay the same.
  const title = info?.title ?? 'Award flights';
  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel={title}
      head={<SheetCloseToolBar title={title} onClose={() => ref.current?.close()} />}
    >
      <Box gap="between-xl">
        <Box bg="element/background/container-high" radius="radius-md" style={styles.hero}>
          {info?.imageUrl && <CoreImage source={{ uri: info.imageUrl }} style={StyleSheet.absoluteFill} alt="" />}
        </Box>
        {info?.subtitle && <Body.Md>{info.subtitle}</Body.Md>}
        {info?.steps.map(({ step, icon, title: name, body }) => (
          <View key={step} style={styles.step}>
            <Icon token={icon ?? 'info-regular'} size="content-md" color={SECONDARY_COLOR} />
            <View style={styles.fill}>
              <Strong.Xs>{name}</Strong.Xs>
              <Secondary.Sm>{body}</Secondary.Sm>
            </View>
          </View>
        ))}
      </Box>
    </SheetPartial>
  );
}

/** The transfer bonus that makes award flights cheaper for a while. Opens how they work. */
export function AwardPricingBanner() {
  const { data } = useAwardPricing();
  const { data: info } = useAwardPricingBanner();
  // The countdown hook also decides whether the banner is within its display period, so the dates
  // aren't checked again here.
  const { isVisible, countdownText } = useAwardCountdown();
  const sheet = useRef<SheetHandle>(null);
  // Stands after the hooks, which have to run in the same order on every render. The explaining
  // sheet goes away with the banner, as it is rendered beside it.
  if (!data?.hasBonus || !isVisible) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <PressTarget role="button" onPress={() => sheet.current?.open()}>
        <Box
          bg="element/background/surface-context"
          borderColor="action/foreground/contour/outline-context"
          radius="radius-lg"
          px="padding-3xl"
          py="padding-3xl"
          gap="between-lg"
          style={styles.banner}
        >
          {countdownText !== '' && (
            <Box bg="action/background/context" style={styles.countdown}>
              <Label.Xs color="action/foreground/content/on-context" maxFontSizeMultiplier={1.3}>
                {countdownText}
              </Label.Xs>
            </Box>
          )}
          <Strong.Xxs style={styles.bannerTitle}>{data.title}</Strong.Xxs>
        </Box>
      </PressTarget>
      <AwardPriceInfoSheet ref={sheet} info={info} />
    </ThemeProvider>
  );
}

/** Names the only program whose points the award prices are in. */
export function PoweredBy() {
  const { type } = useZelkTheme();
  const { showPoweredBy, poweredByText, poweredByLogoLightUrl, poweredByLogoDarkUrl } = useAwardPricingPoweredBy();
  if (!showPoweredBy) return null;
  // The dark logo is used in the dark theme when there is one; otherwise the light one is used,
  // also in the dark theme. With neither, the text stands alone.
  const logo = (type === 'dark' && poweredByLogoDarkUrl) || poweredByLogoLightUrl;
  return (
    <View style={styles.poweredBy}>
      <Secondary.Xs style={styles.shrink}>{poweredByText}</Secondary.Xs>
      {logo && <CoreImage source={{ uri: logo }} style={styles.logo} alt="" />}
    </View>
  );
}

interface AwardTransferViewProps {
  transferPartner: AwardTransferPartner;
  transferPartnerId: string;
  /** In the points of the airline's program. */
  pointsRequired: PointAmount;
  /**
   * Selects both the bonus and the transfer terms from the pricing data, so it has to belong to
   * the airline whose points are required.
   */
  airlineCode: string;
  /** Gets the Zelk Points that the flight takes, too. */
  onTransfer: (transferPartnerId: string, points: number) => void;
}

/** What to transfer for an award flight, and how to book it then. */
export function AwardTransferView({
  transferPartner,
  transferPartnerId,
  pointsRequired,
  airlineCode,
  onTransfer,
}: AwardTransferViewProps) {
  const { data, isLoading } = useAwardPricing();
  // Goes into the price, the instructions and the bonus line below, so the three agree on one
  // percentage.
  const bonusPercentage = getAwardBonus(data, airlineCode);
  // Converts the airline's points into Zelk Points using the bonus and the terms. The result can
  // be empty, and then the view renders nothing.
  const price = useRoundedAwardPricing(pointsRequired, bonusPercentage, getTransferTerms(data, airlineCode));
  const { data: instructions } = useAwardPricingInstructions({ bonusPercentage, transferPartner });
  // The least width of both columns. The row may wrap, so the columns go below each other when
  // they don't fit at this width.
  const minWidth = useWordsWidth();
  // Waits for the pricing data, so no amount is shown or transferred before the bonus is known. It
  // has to come after the hooks.
  if (isLoading || !price) return null;
  const { priceToDisplay } = price;

  // Two units meet here: the event records `pointsRequired` in the airline's points, while the
  // caller gets Zelk Points. Mixing them up would ask for the wrong amount whenever the two
  // differ.
  function transfer() {
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.AWARD_PRICING_TRANSFER_CLICKED,
      objectType: 'BUTTON',
      metadata: {
        screen: TravelTrackingScreens.FLIGHT_SEARCH,
        transferPartner: transferPartner.name,
        transferPartnerLpid: transferPartner.lpid,
        pointsRequired,
      },
    });
    // The same number that is shown above the button, so the caller gets the amount that the
    // member saw.
    onTransfer(transferPartnerId, priceToDisplay);
  }

  // The title falls back on an empty text too, not just on a missing one. Notes are keyed by their
  // text and skipped when empty, so the two notes must differ.
  return (
    <ThemeProvider colorOptions={{ context: data?.isVellora ? 'vellora' : 'travel' }}>
      <Box gap="between-lg">
        <Heading.Xs>{instructions.title || 'Book with points'}</Heading.Xs>
        <PoweredBy />
        {instructions.subtitle && <Secondary.Sm>{instructions.subtitle}</Secondary.Sm>}
        <Box bg="element/background/container-low" radius="radius-md" style={styles.conversion}>
          <View style={[styles.fill, { minWidth }]}>
            <Secondary.Xs>Zelk Points</Secondary.Xs>
            {price.showDiscount && <UsualPrice>{formatNumber(price.roundedBasePrice)}</UsualPrice>}
            <Strong.Sm tabular>{formatNumber(priceToDisplay)}</Strong.Sm>
          </View>
          <Icon token="arrow-right-regular" size="content-sm" color={SECONDARY_COLOR} />
          <View style={[styles.fill, styles.end, { minWidth }]}>
            <Secondary.Xs style={styles.right}>{transferPartner.currencyNameLong}</Secondary.Xs>
            <Strong.Sm tabular>{formatNumber(pointsRequired)}</Strong.Sm>
          </View>
        </Box>
        {bonusPercentage > 0 && (
          <Label.Sm color="action/foreground/content/context">Includes your {bonusPercentage}% transfer bonus</Label.Sm>
        )}
        {instructions.steps?.map(({ id, step, title }) => (
          <View key={id} style={styles.step}>
            <Box bg="action/background/context-container" style={styles.number}>
              <Label.Sm color="action/foreground/content/on-context-container">{String(step)}</Label.Sm>
            </Box>
            <Body.Sm style={styles.fill}>{title}</Body.Sm>
          </View>
        ))}
        {[instructions.extraNotes, instructions.footnote].map(
          (note) => note && <Secondary.Xs key={note}>{note}</Secondary.Xs>,
        )}
        <Button content="Transfer points" color="context" size="large" behavior="fill" onPress={transfer} />
      </Box>
    </ThemeProvider>
  );
}

/**
 * The hidden overflow clips the image and the countdown, which are positioned absolutely, to the
 * rounded corners of their boxes. The step number is a circle because its radius of 14 is half its
 * side of 28; change them together.
 */
const styles = StyleSheet.create({
  hero: { height: 138, overflow: 'hidden' },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  banner: { borderWidth: 1, overflow: 'hidden' },
  bannerTitle: { marginRight: 16, marginTop: 8 },
  countdown: {
    position: 'absolute',
    top: 0,
    right: 0,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderBottomLeftRadius: 10,
  },
  poweredBy: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrink: { flexShrink: 1 },
  logo: { width: 60, height: 20 },
  conversion: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, padding: 16 },
  end: { alignItems: 'flex-end' },
  right: { textAlign: 'right' },
  number: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});

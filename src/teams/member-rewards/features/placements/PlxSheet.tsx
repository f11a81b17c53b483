/*
 * Shows one offer in a bottom sheet, with a single main button that follows the state of its
 * claim. The claim hook tells whether the offer is claimed or used, the wallet tells whether a
 * suitable card is there, and getDestination works out where the button can lead. Whatever opens a
 * page goes through leaveTo, which calls onClose before it navigates. The close icon and "Done" go
 * through the sheet's handle instead, and onClose follows once the sheet has closed.
 */
import { ClaimPill, OfferCountdownBadge, USED } from '@app/shared/offers/badges';
import { toBenefitText, toPlainBenefit } from '@app/shared/offers/benefit-text';
import { OfferImage } from '@app/shared/offers/card-content';
import { getNavigationRouteFromPLXOffer, navigateFromPlxOffer } from '@app/shared/offers/offer-navigation';
import { withKeys } from '@app/shared/offers/ScrollRow';
import { getMerchantPageOpener, OnMerchantPageContext } from '@app/shared/offers/use-offer-actions';
import { formatBodySlotDisplayValue } from '@core/features/placements/card-texts';
import { getClaimableCampaignIds, useOfferClaim } from '@core/features/placements/claims';
import { getOfferTarget } from '@core/features/placements/rules';
import { usePlxSlotData } from '@core/features/placements/slots/slot-data';
import type { PlxOffer } from '@core/features/placements/types';
import { isHealthCard } from '@core/features/wallet/constraints';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { navigate, navigateToStack } from '@core/services/navigation/navigation-ref';
import { Badge } from '@kit/controls/badges/Badge';
import type { MainButtonProps } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Divider } from '@kit/layout/Divider';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, LinkRow } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { RailAction } from '@kit/sheets/RailAction';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { showErrorBanner } from '@kit/toasts/banners';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Body, Heading, Paragraph } from '@kit/typography/families';
import type { RefObject } from 'react';
import { use, useEffect, useRef } from 'react';
import { View } from 'react-native';

export const BENEFIT_IMAGE_HEIGHT = 236;
const NOT_CLAIMED = 'We couldn’t claim this offer. Please try again.';
/**
 * Takes the place of the text above when the claim hook also has isError set.
 */
const UNCLEAR = 'We can’t tell whether this offer is claimed. Please try again.';
/**
 * Compared as a whole, so the same link with anything added to it is treated like other links.
 */
const HOME_DELIVERY_LINK = 'zelkrewards://rewards/home-delivery';

export interface PlxSheetProps {
  offer: PlxOffer;
  sheetRef: RefObject<SheetHandle | null>;
  onClose: () => void;
  /** Opens as it mounts, without a call through `sheetRef`. */
  startsOpen?: boolean;
}

/** A feed stays open for longer than some offers last. */
const describeFailure = (error: unknown, otherwise = NOT_CLAIMED) =>
  getErrorMessage(error, isNotFound(error) ? 'This offer has ended.' : otherwise);

/** The button that leads on from the sheet: to the offer's own destination, else to its merchant. */
function getDestination(
  offer: PlxOffer,
  isOnMerchantPage: boolean,
): { content: string; go: () => unknown } | undefined {
  // An offer without a display config gets no texts and no link here, so its label is "Learn more"
  // unless the merchant's name replaces it below.
  const { buttonText, mobileLink, benefitsDisplay } = offer.displayConfig ?? {};
  // An empty text counts as missing and passes the choice on to the next one.
  const content = benefitsDisplay?.fullButtonText || buttonText || 'Learn more';
  // Has to come before the general link check, since this link opens a stack by name and not
  // through the offer's navigation.
  if (mobileLink === HOME_DELIVERY_LINK) return { content, go: () => navigateToStack('StorefrontHome') };
  if (getNavigationRouteFromPLXOffer(offer).mobileLink) return { content, go: () => navigateFromPlxOffer(offer) };
  // On a merchant page there is no opener, so an offer without a link gets no destination and the
  // sheet's button becomes "Done".
  const go = isOnMerchantPage ? undefined : getMerchantPageOpener(offer);
  // The merchant's page gets its own label, such as "View Osteria", and the offer's button text is
  // left out.
  return go && { content: `View ${offer.merchant?.zelkMerchantName || 'details'}`, go };
}

interface OtherOfferProps {
  offer: PlxOffer;
  merchantName?: string;
  /** Takes the member from the sheet to a page. */
  leaveTo: (open: () => unknown) => void;
}

/** One that comes with the sheet's offer. Those of a campaign are each at a place of their own, which a press opens. */
function OtherOffer({ offer, merchantName, leaveTo }: OtherOfferProps) {
  const { displayConfig: display, merchant } = offer;
  const icon = display?.inlineSmallIcon ?? 'gift-regular';
  const benefit = toPlainBenefit(display?.inlineSmallTitle ?? display?.baseTitle ?? 'another benefit');
  // Without a merchant name, or with that of the sheet's own merchant, the row is a further
  // benefit: "Plus $10 Zelk Cash" with its claim pill. When the sheet's offer has no merchant, as
  // with a campaign, a stacked offer of "Café" differs from it and gets a row named after the
  // place.
  if (!merchant?.zelkMerchantName || merchant.zelkMerchantName === merchantName) {
    const note = display?.inlineSmallDescription;
    return <ItemRow icon={icon} title={`Plus ${benefit}`} note={note} trailing={<ClaimPill offer={offer} />} />;
  }
  const row = { icon, title: merchant.zelkMerchantName, note: benefit };
  const open = getMerchantPageOpener(offer);
  // A place whose page can't be opened still gets its row, but one that doesn't react to a press.
  return open ? <LinkRow {...row} onPress={() => leaveTo(open)} /> : <ItemRow {...row} />;
}

/** One offer in full, with its terms and what to do next: claim it, or follow it. */
export function PlxSheet({ offer, sheetRef, onClose, startsOpen }: PlxSheetProps) {
  const sheet = useThemedStyles(styles);
  // The sheet takes its image, heading and first line from the slots of a merchant's base card, so
  // it needs no rules of its own for them.
  const { imageArea, middle } = usePlxSlotData({ blockType: 'CARD_BASE', variant: 'MERCHANT', offer });
  // Empty when there is nothing to claim, in which case getButton goes straight on to the
  // destination.
  const campaignIds = getClaimableCampaignIds(offer, getOfferTarget(offer)?.actionKeys);
  const claim = useOfferClaim(campaignIds);
  const { creditCards, loadingWallet, isIncomplete } = useWallet();
  const { displayConfig: display = {}, stackedOffers = [], startDateTime, endDateTime, isVelloraOffer } = offer;
  // The heading of the card slots is the last resort, for an offer whose config has neither title.
  // The same title names the sheet for screen readers and heads the banner of a failed claim.
  const title = display.baseTitle || display.title || middle.heading;
  const destination = getDestination(offer, use(OnMerchantPageContext));

  // False until the offer is claimed, which leaves out the badge. "Used" takes precedence over the
  // offer's own text for a claimed state.
  const state = claim.isClaimed && (claim.isUsed ? USED : display.actionedCtaText || 'Claimed');

  // A ref and not state, because claimOffer reads it after its await, when the sheet may be
  // unmounted and its closure would hold an old value.
  const hasLeft = useRef(false);
  useEffect(() => {
    // React's strict mode runs the cleanup and then the effect again on mount in development.
    // Without this reset the sheet would count as left from the start.
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
    };
  }, []);

  async function claimOffer() {
    // The claim hands its error back as a value. While the sheet is mounted, the error text above
    // the button shows it, so the banner is kept for a member who has already gone.
    const error = await claim.claimOffer();
    if (error && hasLeft.current) showErrorBanner(toPlainBenefit(title), describeFailure(error));
  }

  function close() {
    // Only asks the sheet to close. The parent hears of it through onClosed, so calling onClose
    // here as well would report it twice.
    sheetRef.current?.close();
  }

  // At once, without the closing animation: a host screen must be gone before the next one opens.
  function leaveTo(open: () => unknown) {
    onClose();
    open();
  }

  // The order of the cases matters: an unclaimed offer is claimed first, then a missing card is
  // asked for, and only then does the button lead on or close the sheet.
  function getButton(): MainButtonProps {
    if (campaignIds.length > 0 && !claim.isClaimed) {
      // Also busy while the statuses load, as the offer may turn out to be claimed already.
      const isLoading = claim.isClaiming || claim.isLoading;
      return { content: display.ctaText || 'Claim offer', isLoading, onPress: () => void claimOffer() };
    }
    // Money back comes for a purchase with a card of the wallet. That of a health account pays for care alone.
    const needsCard = claim.isClaimed && !claim.isUsed && offer.valueType === 'EARN_DOLLAR_CREDIT';
    // An empty wallet passes this check too, since "every" is true for an empty list. That is why
    // a wallet that is loading or incomplete is ruled out: its list doesn't prove that a card is
    // missing. One health card alone asks for a card, and a health card beside an ordinary one
    // doesn't.
    if (needsCard && creditCards.every(isHealthCard) && !loadingWallet && !isIncomplete) {
      const scopes = ['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD'] as const;
      return { content: 'Add a card', onPress: () => leaveTo(() => navigate('AddPaymentScreenV2', { scopes })) };
    }
    // Nothing is left to do or to open, so the button closes the sheet with its animation.
    if (!destination) return { content: 'Done', color: 'secondary', onPress: close };
    return { content: destination.content, onPress: () => leaveTo(destination.go) };
  }

  return (
    <SheetPartial
      ref={sheetRef}
      index={startsOpen ? 0 : -1}
      onClosed={onClose}
      grabber={false}
      accessibilityLabel={toPlainBenefit(title)}
      contentContainerStyle={sheet.sheetContainer}
      actionRails={
        <>
          {/* A claim whose response was lost may have gone through, which the statuses tell. */}
          {claim.claimError && !claim.isClaimed && !claim.isLoading && (
            <View style={sheet.error}>
              <ErrorText>{describeFailure(claim.claimError, claim.isError ? UNCLEAR : NOT_CLAIMED)}</ErrorText>
            </View>
          )}
          <RailAction leftButton={getButton()} />
        </>
      }
    >
      <View style={sheet.fullBleedImageContainer}>
        <OfferImage
          url={imageArea.image.assetUrl}
          fallbackUrls={imageArea.image.fallbackUrls}
          width={560}
          style={sheet.fullBleedImage}
        />
      </View>
      <ButtonIcon
        icon="x-regular"
        color="fixed-white"
        aria-label="Close"
        onPress={close}
        style={sheet.absoluteCloseButton}
      />
      <View style={sheet.cardHolderBenefitsDetailContainer}>
        <View style={sheet.headingContainer}>
          <View {...liveRegion} style={sheet.line1Row}>
            <Announcement>{state}</Announcement>
            {state && <Badge content={state} color="success" leftIcon="check-bold" shape="rounded" />}
          </View>
          <OfferCountdownBadge {...{ startDateTime, endDateTime, isVelloraOffer }} style={sheet.badge} />
          <Heading.Lg>{toBenefitText(title)}</Heading.Lg>
          <View style={sheet.line1Row}>
            {middle.line1.map(({ text }, position) => {
              // Every text but the last carries the dot, so three texts read "a · b · c" and a
              // single one has none. The dot belongs to the text before it, so a wrapped line
              // never starts with one. The position in the key keeps two equal texts apart.
              const shown = formatBodySlotDisplayValue(text);
              return (
                <Paragraph.Sm key={`line1-${shown}-${position}`} color={SECONDARY_COLOR}>
                  {position < middle.line1.length - 1 ? `${shown}  ·` : shown}
                </Paragraph.Sm>
              );
            })}
          </View>
        </View>
        <Body.Md>{display.benefitsDisplay?.fullDescription || display.baseDescription || display.description}</Body.Md>
        {withKeys(stackedOffers).map(({ offer: other, key }) => (
          <OtherOffer key={key} offer={other} merchantName={offer.merchant?.zelkMerchantName} leaveTo={leaveTo} />
        ))}
        {display.baseDisclaimer && (
          <>
            <View style={sheet.dividerStyle}>
              <Divider />
            </View>
            <Strong.Xxs style={sheet.termsHeading}>Terms</Strong.Xxs>
            <Secondary.Xs>{display.baseDisclaimer}</Secondary.Xs>
          </>
        )}
      </View>
    </SheetPartial>
  );
}

/**
 * Shared by the sheet, the image's container and the image, so that the picture at the top edge
 * follows the sheet's rounding.
 */
const topCorners = { borderTopLeftRadius: 'radius:radius-xl', borderTopRightRadius: 'radius:radius-xl' } as const;

/**
 * The sheet has no padding of its own at the top and sides, which lets the image reach the edges.
 * The details and the error text therefore each bring the same 20 at the sides.
 */
export const styles = createThemedStyleSheet({
  sheetContainer: { paddingHorizontal: 0, paddingTop: 0, ...topCorners },
  fullBleedImageContainer: { width: '100%', height: BENEFIT_IMAGE_HEIGHT, overflow: 'hidden', ...topCorners },
  fullBleedImage: { width: '100%', height: '100%', ...topCorners },
  cardHolderBenefitsDetailContainer: { paddingTop: 12, paddingHorizontal: 20, paddingBottom: 'space:padding-2xl' },
  headingContainer: { gap: 'space:between-xs', marginBottom: 'space:between-md' },
  dividerStyle: { marginTop: 'space:between-md', marginBottom: 'space:between-md' },
  termsHeading: { paddingBottom: 5 },
  line1Row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 'space:between-sm' },
  absoluteCloseButton: { position: 'absolute', top: 15, left: 12 },
  badge: { alignSelf: 'flex-start' },
  error: { paddingHorizontal: 20, paddingTop: 8 },
});

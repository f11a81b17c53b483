/*
 * Chooses the button of an offer by its offerType and connects it to what that type does.
 * OfferFooter is the entry, and its switch hands over to a small component for each type with
 * needs of its own, so the hooks and requests of a type run only when such an offer is shown.
 * Those components pass their press handler to VelloraOfferCta, except that InstantCta draws
 * InstantOfferCta while the offer can be activated. A missing benefit type, instant offer or link
 * leaves no button at all.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { RideshareSheet } from '@app/teams/local-merchants/features/rideshare/RideshareSheet';
import { useRideBenefitClaim } from '@app/teams/local-merchants/features/rideshare/use-claim-benefit';
import { useLyftStatus } from '@app/teams/local-merchants/features/rideshare/use-lyft-link';
import { InstantOfferCta } from '@app/teams/member-loyalty/features/instant-offers/InstantOfferCta';
import type { InstantOffer } from '@app/teams/member-loyalty/features/instant-offers/rules';
import { useCmsRoute } from '@app/teams/platform/features/content/cms-route';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { InstantOfferType, type VelloraOfferRecord, VelloraOfferType } from '@core/features/member-day/types';
import { useGetLyftBenefitQuery } from '@core/features/rides/link-requests';
import { useGetTransferPartnersQuery } from '@core/features/transfer-partners/requests';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { showToast } from '@kit/toasts/show-toast';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { InstantOfferActivation } from '../requests';
import { InstantOfferModal } from './InstantOfferModal';
import { PromoCodeSheet } from './PromoCodeSheet';
import { useActivateInstantOffer } from './use-activate-instant-offer';
import { useOfferAction, VelloraOfferCta } from './VelloraOfferCta';

interface Props {
  offer: VelloraOfferRecord;
}

/**
 * The sheet is mounted next to the button from the start and opened through its ref. A press while
 * the ref is empty does nothing.
 */
function PromoCodeCta({ offer }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const openPromoCodeSheet = () => sheet.current?.open();
  return (
    <>
      <VelloraOfferCta offer={offer} onPress={openPromoCodeSheet} />
      <PromoCodeSheet ref={sheet} offer={offer} />
    </>
  );
}

/** Opens the page of the offer's transfer partner. */
function useTransferBonusOffer({ currentLpid }: { currentLpid?: string | null }) {
  const { moveOnTo } = useZelkNavigation();
  const { data, isLoading, refetch } = useGetTransferPartnersQuery();
  const task = useTask('We couldn’t open this partner. Please try again.');

  async function open() {
    // The list that is already loaded is used first; only without one does the press ask again.
    // unwrap turns a failed request into a rejection, so it ends in the task that carries the
    // error message and not in the toast for an unknown partner.
    const partners = data ?? (await refetch().unwrap());
    const partner = partners.find(({ lpid }) => lpid === currentLpid);
    // A list without this lpid isn't a failure to load, so the member gets a different message and
    // stays on the offer.
    if (partner) moveOnTo('TransferPartner', { recordId: partner.id });
    else showToast({ title: 'This partner isn’t taking transfers right now.', type: 'negative' });
  }

  return { isLoading: isLoading || task.isRunning, handleTransferBonusCtaPress: () => void task.run(open) };
}

function TransferBonusCta({ offer }: Props) {
  const { isLoading, handleTransferBonusCtaPress } = useTransferBonusOffer({ currentLpid: offer.lpid });
  return <VelloraOfferCta offer={offer} isLoading={isLoading} onPress={handleTransferBonusCtaPress} />;
}

function RideCta({ offer, benefitType }: Props & { benefitType: string }) {
  const { isMember } = useLyftStatus();
  // While isMember is false no request goes out. With no benefit loaded the check below doesn't
  // apply, so the button is drawn and isn't marked as taken.
  const { data: benefit, isLoading } = useGetLyftBenefitQuery(benefitType, { skip: !isMember });
  const { claim, isClaiming, refusal } = useRideBenefitClaim(benefitType, offer.title);

  // The service offers it to some members only.
  if (benefit && benefit.status !== 'AVAILABLE' && benefit.status !== 'CLAIMED') {
    // Replaces the button for any status but AVAILABLE and CLAIMED. CLAIMED keeps it, marked as
    // taken.
    return <Secondary.Md style={styles.centered}>This ride credit isn’t available for your account.</Secondary.Md>;
  }

  return (
    <>
      <ErrorText>{refusal}</ErrorText>
      <VelloraOfferCta
        offer={offer}
        isTaken={benefit?.status === 'CLAIMED'}
        isLoading={isClaiming || isLoading}
        onPress={claim}
      />
      <RideshareSheet />
    </>
  );
}

function InstantCta({ offer, instantOffer }: Props & { instantOffer: InstantOffer }) {
  const action = useOfferAction(offer);
  const [activation, setActivation] = useState<InstantOfferActivation>();
  const showReceipt = useReceipt();
  const { activate, lookUpOptions } = useActivateInstantOffer(instantOffer.offerId, offer.title);
  // Any other action means that the button has something else to do than activate, so
  // VelloraOfferCta draws it, with an empty handler since there is no activation to run. The
  // return stands after the hooks, which must run in the same order on each render.
  if (action !== VelloraOfferType.INSTANT_OFFER) return <VelloraOfferCta offer={offer} onPress={() => {}} />;
  return (
    <>
      {/* After a reload in the middle of an activation, which the loyalty record doesn't list yet. */}
      <OpenAttemptNotice submission={lookUpOptions} noun="activation" advice="You’ll only get this offer once." />
      <View style={styles.row}>
        <InstantOfferCta
          offer={instantOffer}
          isInSheet
          onActivate={async () => {
            const answer = await activate();
            // Without an answer neither the dialog nor the receipt may appear, and false tells
            // InstantOfferCta that the activation didn't go through.
            if (!answer) return false;
            // Opens InstantOfferModal below, which shows while activation is set; its onClose
            // clears the state again.
            setActivation(answer);
            showReceipt(`You’ve activated ${offer.title}`);
            return true;
          }}
          hasOwnConfirmation
        />
      </View>
      <InstantOfferModal activation={activation} onClose={() => setActivation(undefined)} />
    </>
  );
}

function RouteCta({ offer, instantOffer }: Props & { instantOffer: InstantOffer }) {
  const cta = instantOffer.tieredCtaGroup?.baseCta;
  const { open } = useCmsRoute(cta?.redirectLink);
  // Draws nothing when useCmsRoute gives no open function for the link. A null ctaText becomes
  // undefined, so content counts as not given.
  return open && <VelloraOfferCta offer={offer} content={cta?.ctaText ?? undefined} onPress={() => void open()} />;
}

/** The one button of an offer. Some offers need none. */
export function OfferFooter({ offer }: Props) {
  // Null and undefined stay in the type on purpose: the INSTANT_OFFER case has to rule them out
  // before it passes the value on.
  const instantOffer = offer.instantOffer as InstantOffer | null | undefined;
  switch (offer.offerType) {
    case VelloraOfferType.NO_CTA:
    case VelloraOfferType.EXPERIENCE:
      return null;
    case VelloraOfferType.PROMO_CODE:
      return <PromoCodeCta offer={offer} />;
    case VelloraOfferType.TRANSFER_BONUS:
      return <TransferBonusCta offer={offer} />;
    case VelloraOfferType.LYFT_OFFER:
      // The check also narrows benefitType to a string, which RideCta needs for both its query and
      // its claim.
      return offer.benefitType ? <RideCta offer={offer} benefitType={offer.benefitType} /> : null;
    case VelloraOfferType.INSTANT_OFFER:
      if (!instantOffer) return null;
      // Route offers open a page and have nothing to activate, so they are split off before
      // InstantCta, whose hooks work with an activation for the offerId.
      if (offer.instantOffer?.offerType === InstantOfferType.Route) {
        return <RouteCta offer={offer} instantOffer={instantOffer} />;
      }
      return <InstantCta offer={offer} instantOffer={instantOffer} />;
    case VelloraOfferType.URL: {
      const { linkedExternalUrl: url } = offer;
      // A null or empty link gives no button, since a press would have nowhere to go.
      return url ? <VelloraOfferCta offer={offer} onPress={() => void openLink(url, true)} /> : null;
    }
    default:
      // A kind that this version doesn't know leads to the update.
      return <VelloraOfferCta offer={offer} onPress={() => {}} />;
  }
}

const styles = StyleSheet.create({
  /** It brings margins of its own. */
  row: { marginHorizontal: -24 },
  centered: { textAlign: 'center' },
});

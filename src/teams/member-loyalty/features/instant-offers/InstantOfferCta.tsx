/*
 * Shows one instant offer as a row whose right-hand control follows the offer's state. The tier
 * picks the call to action, getOfferState turns it and the member's situation into one state, and
 * that state selects a button or badge. Pressing Activate calls the host's onActivate. Success is
 * remembered in the row and makes the points reload, while a refusal is kept as text in the row.
 * The outer component keys the row by offerId, so local state belongs to a single offer.
 */
import { useCmsRoute } from '@app/teams/platform/features/content/cms-route';
import { useAuth } from '@core/features/auth/selectors';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useTier } from '@core/features/loyalty/use-tier';
import { getAppVersion } from '@core/services/config/platform-facts';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { goToAppStore } from '@core/services/links/app-store';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useDateCountDown } from '@core/services/time/use-date-count-down';
import { useTimestamp } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget, type PressTargetProps } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { showToast } from '@kit/toasts/show-toast';
import { useWordsWidth } from '@kit/typography/larger-text';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCtaForTier, getOfferState, type InstantOffer } from './rules';

/**
 * These props reach OfferRow unchanged; the exported wrapper adds only the key.
 */
interface Props {
  offer: InstantOffer;
  /**
   * Sends the activation. Rejects if it was refused, and resolves with false if its outcome is unknown and the member
   * has been told.
   */
  onActivate: (offer: InstantOffer) => Promise<boolean>;
  /** The host confirms the activation itself, in place of a toast. */
  hasOwnConfirmation?: boolean;
  /**
   * Swaps the row's paddings for those of a sheet, and has no effect on behaviour.
   */
  isInSheet?: boolean;
}

/** The row that activates an instant offer, or says why it can't be activated yet. */
export const InstantOfferCta = (props: Props) => <OfferRow key={props.offer.offerId} {...props} />;

/**
 * Relies on being remounted for each offerId. Without that key, a done or refused activation would
 * carry over to the next offer shown in the same place.
 */
function OfferRow({ offer, onActivate, hasOwnConfirmation = false, isInSheet = false }: Props) {
  const { isAuthenticated } = useAuth();
  const { currentTier, loadingLoyaltyUser, loyaltyUserError } = useTier();
  const { loyaltyUser, invalidateAvailablePoints, refetch } = useLoyalty();
  const now = useTimestamp();
  const minWidth = useWordsWidth();
  // Undefined means idle: nothing was tried yet, or the last attempt was refused or ended with an
  // unknown outcome.
  const [activation, setActivation] = useState<'running' | 'done'>();
  const [refusal, setRefusal] = useState<string>();
  const cta = getCtaForTier(offer, currentTier.displayName);
  const redirect = useCmsRoute(cta?.redirectLink);
  // The early returns stand below all the hooks, since React needs the same hooks to run in the
  // same order on every render. That is why useCmsRoute is called even when there is no call to
  // action.
  if (loadingLoyaltyUser) return <ActivityIndicator accessibilityLabel="Loading offer" />;
  if (!cta) return null;
  // What the offer is, and whether the member can have it, depends on their tier.
  if (loyaltyUserError) {
    // Comes before the state is worked out, because a tier that failed to load could select the
    // wrong call to action. Retrying reloads the loyalty data rather than the offer.
    return (
      <View style={[styles.row, isInSheet && styles.inSheet]}>
        <Secondary.Xs style={styles.texts}>We couldn’t load your offer</Secondary.Xs>
        <RetryButton size="small" onRetry={refetch} />
      </View>
    );
  }

  // Either source is enough. The local state covers the time between a successful activation and a
  // loyalty record that lists the offer, and the record covers activations made before this row
  // was mounted.
  const hasActivated = activation === 'done' || Boolean(loyaltyUser?.instantOffers?.[offer.offerId]);
  const state = getOfferState(offer, cta, { isAuthenticated, hasActivated, appVersion: getAppVersion, now });
  // An activated offer gets a button only if its redirect can be opened; otherwise it gets a
  // badge.
  const showRedirect = state === 'activated' && redirect.open !== undefined;

  // Clears the old refusal before sending, so a message from an earlier attempt never stands
  // beside a running one.
  const activate = () => {
    setActivation('running');
    setRefusal(undefined);
    onActivate(offer).then(
      (isActivated) => {
        // An outcome of false puts the row back to idle, so the member can try again. It needs no
        // message here, as onActivate has already told them.
        setActivation(isActivated ? 'done' : undefined);
        if (!isActivated) return;
        // The loyalty record lists the member's offers.
        invalidateAvailablePoints();
        // An empty activeText falls back to the default title as well, because of the || operator.
        if (!hasOwnConfirmation) showToast({ title: cta.activeText || 'Offer activated', type: 'positive' });
      },
      (error) => {
        // Leaves the running state so that Activate can be pressed again. The same message goes to
        // the toast and to the row, where it stays until the next attempt.
        setActivation(undefined);
        const title = getErrorMessage(error, 'We couldn’t activate this offer. Please try again.');
        setRefusal(title);
        showToast({ title, type: 'negative' });
      },
    );
  };

  // Has an entry for each OfferState. All the elements are created on every render, but React
  // mounts only the one picked by actions[state], so the countdown in StartsIn runs just for an
  // upcoming offer.
  const actions = {
    'signed-out': <Button size="small" content="Sign in" onPress={askToSignIn} />,
    activated: showRedirect ? (
      <Button size="small" content={cta.ctaRedirectText || 'View'} onPress={redirect.open} />
    ) : (
      <Badge color="success" shape="rounded" leftIcon="check-bold" content={cta.ctaActivatedText || 'Activated'} />
    ),
    ineligible: <Badge color="secondary" shape="rounded" leftIcon="lock-regular" content="Not eligible" />,
    'needs-update': <Button size="small" content="Update app" onPress={() => void goToAppStore()} />,
    upcoming: <StartsIn time={offer.activeTime} />,
    open: (
      <Button
        size="small"
        content={cta.ctaText || 'Activate'}
        isLoading={activation === 'running'}
        onPress={activate}
      />
    ),
  };
  // Each active field replaces its plain one after activation, and a null or empty one falls back.
  // An activated offer without an activeIcon, for example, keeps its ordinary icon.
  const icon = (hasActivated && cta.activeIcon) || cta.icon;
  return (
    <View style={[styles.row, showRedirect && styles.withRedirect, isInSheet && styles.inSheet]}>
      {icon && <Icon token={icon.name} size="content-md" style={styles.icon} />}
      <View style={[styles.texts, { minWidth }]}>
        <Strong.Xxs>{(hasActivated && cta.activeTitle) || cta.title}</Strong.Xxs>
        <Secondary.Xs>{(hasActivated && cta.activeDescription) || cta.description}</Secondary.Xs>
        {refusal && <ErrorText>{refusal}</ErrorText>}
      </View>
      {actions[state]}
    </View>
  );
}

/**
 * A component of its own, so that the countdown hook isn't called for offers that have already
 * begun.
 */
const StartsIn = ({ time }: { time: InstantOffer['activeTime'] }) => (
  <Badge color="secondary" shape="rounded" content={`Starts in ${useDateCountDown(time).formattedCountdown.trim()}`} />
);

/** The frame of a referral campaign's points banner. */
export const ReferralCampaignPointsWrapper = ({
  backgroundColor,
  style,
  ...props
}: PressTargetProps & { backgroundColor: string }) => (
  <PressTarget {...props} style={[styles.campaign, { backgroundColor }, style]} />
);

/**
 * Where styles are combined, the later one wins. An activated row with a redirect goes from 48 to
 * 24 on the left, and a row in a sheet has 24 on both sides and nothing on top.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    rowGap: 8,
    paddingTop: 16,
    paddingBottom: 16,
    paddingLeft: 48,
    paddingRight: 16,
  },
  withRedirect: { paddingLeft: 24, paddingRight: 24 },
  inSheet: { paddingTop: 0, paddingLeft: 24, paddingRight: 24 },
  icon: { marginRight: 12 },
  texts: { flex: 1, gap: 4, marginRight: 8 },
  campaign: { marginHorizontal: 16, marginBottom: 16, borderRadius: 4, overflow: 'hidden' },
});

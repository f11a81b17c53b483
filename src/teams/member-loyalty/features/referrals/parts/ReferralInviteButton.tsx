/*
 * Draws the button that shares a member's referral invitation, with the code printed on it. The
 * code and link come from the loyalty store, and a code passed in by the host fills in until the
 * store has one. While either the record or a new code is on its way, a spinner takes the button's
 * place.
 */
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useReferrals, useShareLinkWith3rdParty } from '../hooks';

/**
 * A theme token, passed as it is to text and icons but looked up in the theme for the spinner.
 */
const ON_BUTTON = 'element/background/surface';

interface Props {
  ctaText: string;
  /** A code that the loyalty record may not have yet. */
  newCode?: string;
  /**
   * Keeps the spinner up, so the button doesn't claim that the link is missing while a code is
   * being made.
   */
  isCreatingCode?: boolean;
}

export function ReferralInviteButton({ ctaText, newCode = '', isCreatingCode = false }: Props) {
  const { color } = useZelkTheme().newTheme;
  const { loadingLoyaltyUser } = useLoyalty();
  const { referralCode: knownCode, referralLink, isSuspendedCode } = useReferrals();
  // useReferrals gives an empty string for a missing code, which is why || can move on to the new
  // one.
  const referralCode = knownCode || newCode;
  // Without the link, friends can still enter the code.
  const invitation = referralLink || referralCode;
  const { onShare } = useShareLinkWith3rdParty({ link: invitation, segementCode: 'share-referral-link' });
  if (loadingLoyaltyUser || isCreatingCode) {
    return (
      <Box bg="element/foreground/content/on-surface" style={styles.button}>
        <ActivityIndicator aria-label="Loading" color={color[ON_BUTTON]} />
      </Box>
    );
  }

  // A link without a code isn't enough to enable the button. A suspended code is still a code, so
  // it needs its own check.
  const disabled = isSuspendedCode || !referralCode;
  const ink = disabled ? SECONDARY_COLOR : ON_BUTTON;
  return (
    <PressTarget role="button" isDisabled={disabled} onPress={onShare}>
      <Box
        bg={disabled ? 'element/background/container' : 'element/foreground/content/on-surface'}
        style={styles.button}
      >
        <Box flex={1}>
          <Strong.Xs color={ink}>{isSuspendedCode ? 'No invites left' : ctaText}</Strong.Xs>
          <Body.Xs color={ink}>
            {isSuspendedCode ? 'Please contact support' : referralCode || 'Link not found. Please refresh'}
          </Body.Xs>
        </Box>
        <Icon token={disabled ? 'lock-fill' : 'share-regular'} color={ink} />
      </Box>
    </PressTarget>
  );
}

/**
 * The spinner and the button share this frame, so the footer keeps its shape when one replaces the
 * other. A radius of 30 on a height of 60 gives fully round ends.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 60,
    paddingVertical: 8,
    paddingHorizontal: 24,
    borderRadius: 30,
  },
});

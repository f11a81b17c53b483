import type { EquinoxLinkStatus } from '@core/features/gym/types';
import { openLink } from '@core/services/links/open-link';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { showAlert } from '@platform/alert';

/** Opens Nearby's fitness category on one of the gym's sheets; "manage" is the one that it knows. */
export const openEquinoxFitnessSheetDeepLink = (sheet: string) =>
  void openLink(`${DEEP_LINK_SCHEME}neighborhood/fitness?filter=equinox&sheet=${encodeURIComponent(sheet)}`);

/** The fitness category, and the pages that mix categories. */
export const canListGymClasses = (categoryToken = '') => /^(FITNESS|NEIGHBORHOOD)/.test(categoryToken);

export const MEMBERSHIP_CONNECTED = { title: 'Your Equinox membership is connected', type: 'positive' };

/** Says why a membership can't be linked. */
export function showAlreadyMemberAlert(linkStatus: EquinoxLinkStatus | undefined, onSignUp: () => void) {
  if (linkStatus === 'MULTIPLE_MEMBER_EMAIL_MATCHED') {
    return showAlert(
      'Multiple Accounts Found',
      'We found multiple accounts associated with your email at Equinox. Please link your account directly through the Equinox app or website.',
      [{ text: 'OK' }],
    );
  }
  showAlert(
    'No Account Found',
    'You need an active Equinox membership to link your account. Please sign up for a membership first.',
    [
      { text: 'Cancel', isCancel: true },
      { text: 'Sign Up', onPress: onSignUp },
    ],
  );
}

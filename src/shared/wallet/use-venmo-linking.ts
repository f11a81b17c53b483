import { VenmoEvents, VenmoScreens } from '@core/constants/analytics-events/payments-housing-events';
import { useAppDispatch } from '@core/features/store/hooks';
import {
  reloadLinkedAccount,
  useLinkVenmoAccountMutation,
  useUnlinkVenmoAccountMutation,
} from '@core/features/wallet/venmo-requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import { showToast } from '@kit/toasts/show-toast';
import { type VenmoApproval, venmoLinkKit } from '@platform/venmo-link';
import { sanitizeUserAgent } from '@platform/venmo-link/user-agent';
import { useTask } from '../tasks/use-task';
import { trackVenmoError } from './venmo-events';

const NO_PAYER = { email: '', externalId: '', firstName: '', lastName: '', phoneNumber: '' };

/** What became of the latest attempt takes the place of what was said of the one before. */
const say = (title: string, type: 'negative' | 'positive' = 'negative') =>
  showToast({ id: 'venmo-linking', title, type, animationType: 'TOP' });

/** Links the member's Venmo account or takes it out. A new link takes the place of the one before. */
export function useVenmoLinking() {
  const dispatch = useAppDispatch();
  const [linkVenmoAccount] = useLinkVenmoAccountMutation();
  const [unlinkVenmoAccount] = useUnlinkVenmoAccountMutation();
  const linking = useTask();

  async function register({ paymentMethodId, userName = '', status, payerInfo = NO_PAYER }: VenmoApproval) {
    const { error } = await linkVenmoAccount({ paymentMethodId, userName, status, payerInfo });
    if (!error) {
      await dispatch(reloadLinkedAccount());
      return say('Venmo is connected', 'positive');
    }
    const errorCode = getZelkError(error).code;
    trackVenmoError(VenmoEvents.VENMO_LINKED_ACCOUNT_CREATE_FAILED, VenmoScreens.VENMO_LINK_ACCOUNT, { errorCode });
    say(getErrorMessage(error, 'Failed to link Venmo account'));
  }

  async function remove() {
    const { error } = await unlinkVenmoAccount();
    if (error) say(getErrorMessage(error, 'We couldn’t unlink Venmo. Please try again.'));
  }

  async function connect() {
    const outcome = await venmoLinkKit.connect({ userAgent: sanitizeUserAgent(globalThis.navigator?.userAgent) });
    if (outcome.kind === 'failed') {
      trackVenmoError(VenmoEvents.VENMO_LINK_OPEN_FAILED, VenmoScreens.VENMO_CONNECT, {
        errorMessage: outcome.message,
      });
      say(outcome.message);
    }
    if (outcome.kind === 'approved') await register(outcome.approval);
  }

  return {
    isBusy: linking.isRunning,
    link: () => linking.run(connect),
    unlink: () => linking.run(remove),
  };
}

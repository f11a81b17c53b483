import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { useAppDispatch } from '@core/features/store/hooks';
import { format } from '@core/services/errors/zelk-error';
import { wait } from '@core/services/utilities/wait';
import { triggerHaptic } from '@platform/haptics';
import { ClickEventName, ErrorEventName, rakutenLog, SuccessEventName } from '../events';
import { linkAffiliateAccount } from '../requests';
import {
  getHapticFeedbackForStatus,
  getStatusSheetToShow,
  isLinkingCompleteStatus,
  type LinkAccountVariant,
} from '../rules';
import { useRakutenContext } from '../use-rakuten';
import { useEmailOtpSheet } from './EmailOtpSheetProvider';
import { useRakutenSheets } from './RakutenSheetsProvider';

/** The closing sheet leaves the screen before the next one opens. */
const AFTER_ANSWER_MS = 150;
const AFTER_FAILURE_MS = 500;

/** Links the account under an email address, with a code that is sent there. Always ends in a status sheet. */
export function useLinkAccount(variant: LinkAccountVariant) {
  const dispatch = useAppDispatch();
  const { withEmailOtp } = useEmailOtpSheet();
  const { openModal, closeModal } = useRakutenSheets();
  const { invalidateAvailablePoints } = useLoyalty();
  const previousAccountLinkStatus = useRakutenContext().account.data?.accountLinkStatus;
  const log = rakutenLog('LinkAccountSheet');

  async function link(email: string) {
    const { accountLinkStatus, welcomeOffer } = await withEmailOtp(email, (otp) =>
      linkAffiliateAccount(dispatch, { email, ...otp }, previousAccountLinkStatus),
    );
    const sheetToOpen = getStatusSheetToShow({ prev: previousAccountLinkStatus, current: accountLinkStatus });
    const outcome = { variant, previousAccountLinkStatus, currentAccountLinkStatus: accountLinkStatus, sheetToOpen };
    if (isLinkingCompleteStatus(accountLinkStatus)) log.success(SuccessEventName.AccountLinkedSuccess, outcome);
    else log.error(ErrorEventName.AccountLinkedError, outcome);
    if (welcomeOffer?.isEarned) invalidateAvailablePoints();
    const haptic = getHapticFeedbackForStatus(accountLinkStatus);
    if (haptic) triggerHaptic(haptic);
    closeModal(variant);
    await wait(AFTER_ANSWER_MS);
    openModal(sheetToOpen);
  }

  async function fail(failure: unknown) {
    closeModal(variant);
    await wait(AFTER_FAILURE_MS);
    const sheetToOpen = 'linking-failed-zelk';
    const { message } = format(failure);
    log.error(ErrorEventName.AccountLinkedError, { variant, sheetToOpen, error: { message } });
    openModal(sheetToOpen);
  }

  return (email: string) => {
    log.click(ClickEventName.LinkAccountConfirmationButtonPressed, { variant });
    return link(email).catch(fail);
  };
}

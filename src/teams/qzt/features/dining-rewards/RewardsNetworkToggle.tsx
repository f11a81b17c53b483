import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { postEligibility } from '@core/features/restaurants/rewards-enrollment';
import {
  diningRewardsTurnedOn,
  eligibleForRewardsSelector,
  getRNEligibility,
  rewardsEligibilitySelector,
} from '@core/features/restaurants/state';
import { RewardsEligibilityEnum } from '@core/features/restaurants/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { walletApi } from '@core/features/wallet/requests';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { closeErrorBottomSheet, ErrorBottomSheet, openErrorBottomSheet } from './errors';

/** Enrolls the member's cards. Without a card, the way to one is shown. */
function useEnrollment(onCompletedAction: () => void) {
  const dispatch = useAppDispatch();
  const [isEnrolling, setEnrolling] = useState(false);

  async function enroll() {
    setEnrolling(true);
    try {
      await postEligibility();
      // Each card says whether it earns.
      dispatch(walletApi.util.invalidateTags(['Wallet']));
      dispatch(diningRewardsTurnedOn());
      showToast({ title: 'Dining rewards are on', type: 'positive' });
      onCompletedAction();
    } catch (failure) {
      if (checkIsSameErrorCode(failure, 'NO_CARD')) openErrorBottomSheet();
      else showErrorBanner(getErrorMessage(failure, 'We couldn’t turn on dining rewards. Please try again.'));
    } finally {
      setEnrolling(false);
    }
  }

  return { isEnrolling, enroll };
}

/** Whether dining rewards are on offer. They are until the member's cards earn them. */
export function useRewardsOffer() {
  const dispatch = useAppDispatch();
  const isOn = useFeatureFlag('appRewardsNetworkEnabled');
  const isEligible = useSelector(eligibleForRewardsSelector);
  const isKnown = useSelector(rewardsEligibilitySelector) !== undefined;
  useLoad(isOn, () => dispatch(getRNEligibility()));
  return {
    // Not before the first answer: the offer would flash for those who have joined.
    hasRewardsOffer: isOn && isKnown && !isEligible,
    isAwaited: useBriefWait(isOn && !isKnown),
  };
}

/** A row that turns on dining rewards, for members who never had them and for those who opted out. */
export function RewardsNetworkToggle({ onCompletedAction }: { onCompletedAction: () => void }) {
  const { isEnrolling, enroll } = useEnrollment(onCompletedAction);
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const hasOptedOut = useSelector(rewardsEligibilitySelector) === RewardsEligibilityEnum.OPT_OUT;
  return (
    <>
      {hasOptedOut ? (
        <OptOutBanner isLoading={isEnrolling} onManage={enroll} />
      ) : (
        <SwitchRow
          icon="zelk-points-regular"
          title="Dining rewards"
          note="Earn points when you pay with a linked card"
          isOn={isEnrolling}
          isDisabled={isEnrolling}
          onChange={() => void enroll()}
        />
      )}
      <ErrorBottomSheet
        title="Link a card first"
        body="Dining rewards work with any credit card in your wallet."
        ctaText="Add a card"
        ctaHandler={() => {
          closeErrorBottomSheet();
          navigateToAddPaymentByScopes(['THIRD_PARTY_CREDIT_CARD']);
        }}
      />
    </>
  );
}

/** The switch on a page where it stands alone. Restaurants add their points only once it is on. */
export function DiningRewardsOffer() {
  const dispatch = useAppDispatch();
  const { hasRewardsOffer } = useRewardsOffer();
  if (!hasRewardsOffer) return null;
  return (
    <RowGroup>
      <RewardsNetworkToggle onCompletedAction={() => void dispatch(getRNEligibility())} />
    </RowGroup>
  );
}

const OptOutBanner = ({ isLoading, onManage }: { isLoading: boolean; onManage: () => void }) => (
  <ItemRow
    icon="zelk-points-regular"
    title="Dining rewards are off"
    note="You opted out, so restaurants don’t add points"
    trailing={<Button content="Turn on" size="small" color="secondary" isLoading={isLoading} onPress={onManage} />}
  />
);

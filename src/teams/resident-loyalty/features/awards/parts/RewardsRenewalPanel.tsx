import { HomeTheme } from '@app/shared/home/HomeTheme';
import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import { getBundles, hasUnit } from '@core/features/awards/bundles';
import { type AwardBundle, ChooseAwardUnit } from '@core/features/awards/types';
import type { LeaseOption } from '@core/features/lease-management/types';
import { useChangeLeaseRewardMutation } from '@core/features/leases/requests';
import { canChangeReward, getLeaseStage, isSignedInApp } from '@core/features/leases/rules';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ComponentProps, use, useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { ContentScrollContext, InnerContainer } from '../../lease/parts/layout';
import type { LeaseOffer } from '../../lease-callout/offer';
import { BundleChoices, convertOptionToReward, type Reward } from './bundles';
import { ScrollingRewardAccordionItem, UnlockStatusCard } from './RewardsList';

const NOTES = {
  RENT_CONCESSION_POST_COUNTERSIGN: 'Your rent concession will be in your account at the start of your new lease.',
  REWARDS_PACKAGE_POST_COUNTERSIGN:
    'You may need to deposit your reward. To do so, please go to your current lease (bottom of the page) and deposit your Zelk Rewards package.',
  SIGNING_ENABLED: "Once your lease has been fully signed by both you and your property, you'll receive your reward.",
  DIGITALLY_SIGNED: 'Once digitally signed, you will receive your reward.',
  NO_BUNDLE_SELECTED:
    'You can change your reward up until the point your lease is countersigned by your landlord or property manager.',
};

function noteFor({ status }: LeaseOffer, bundle?: AwardBundle): string {
  if (getLeaseStage(status) === 'complete') {
    return hasUnit(bundle?.items ?? [], ChooseAwardUnit.rentConcession)
      ? NOTES.RENT_CONCESSION_POST_COUNTERSIGN
      : NOTES.REWARDS_PACKAGE_POST_COUNTERSIGN;
  }
  if (!bundle) return NOTES.NO_BUNDLE_SELECTED;
  return isSignedInApp(status) ? NOTES.SIGNING_ENABLED : NOTES.DIGITALLY_SIGNED;
}

const RewardsRenewalPanelIconHeader = () => (
  <Box flexDirection="row" alignItems="center" gap="between-sm">
    <Icon token="gift-box-regular" size="content-md" color="action/foreground/content/context" />
    <Heading.Xs style={{ flexShrink: 1 }}>Your signing reward</Heading.Xs>
  </Box>
);

function ChosenRewards({ rewards }: { rewards: Reward[] }) {
  const scrollViewRef = use(ContentScrollContext);
  const shown = useSharedValue(0);
  useEffect(() => shown.set(withTiming(1, { duration: 250 })), [shown]);
  const style = useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ translateY: (1 - shown.get()) * 8 }] }));
  return (
    <Animated.View style={style}>
      {rewards.map((reward) => (
        <ScrollingRewardAccordionItem key={reward.title} scrollViewRef={scrollViewRef} {...reward} />
      ))}
    </Animated.View>
  );
}

interface OptionsProps extends ComponentProps<typeof BundleChoices> {
  sheetRef: SheetController['ref'];
  /** Why the last pick wasn't saved. */
  error?: string;
}

const OtherOptionsSheet = ({ sheetRef, error, ...choices }: OptionsProps) => (
  <SheetPartial ref={sheetRef} accessibilityLabel="Choose your reward">
    <Box gap="between-lg">
      <Heading.Md>Choose your reward</Heading.Md>
      <BundleChoices {...choices} />
      <ErrorText isTriedAgain={choices.isDisabled}>{error}</ErrorText>
    </Box>
  </SheetPartial>
);

interface Props {
  offer: LeaseOffer;
  option: LeaseOption;
  selectedBundle?: AwardBundle;
  onSelect: (bundle: AwardBundle) => void;
}

function RewardsRenewalPanelInner({ offer, option, selectedBundle, onSelect }: Props) {
  const { ref, open, close } = useZelkSheet();
  const [changeReward] = useChangeLeaseRewardMutation();
  const { run, isRunning, error, clearError } = useInlineTask('We couldn’t change your reward. Please try again.');
  const bundles = getBundles(option);
  if (bundles.length === 0) return null;

  // Until a renewal is confirmed, the pick goes with the confirmation. After that it is saved at once.
  async function choose(bundle: AwardBundle) {
    if (getLeaseStage(offer.status) !== 'undecided') {
      await changeReward({ leaseId: offer.leaseId, selectedBundleId: bundle.id }).unwrap();
    }
    onSelect(bundle);
    close();
  }

  function openOptions() {
    clearError();
    open();
  }

  return (
    <InnerContainer>
      <RewardsRenewalPanelIconHeader />
      {offer.isZelkPreferred && offer.unlockedZelkTier && <UnlockStatusCard status={offer.unlockedZelkTier} />}
      {selectedBundle && (
        <ChosenRewards
          key={selectedBundle.id}
          rewards={convertOptionToReward(selectedBundle, offer.amortizationStrategy)}
        />
      )}
      {canChangeReward(offer.status) && (
        <Button
          content={selectedBundle ? 'See other options' : 'Choose your reward'}
          color="secondary"
          behavior="fill"
          onPress={openOptions}
        />
      )}
      <Secondary.Xs>{noteFor(offer, selectedBundle)}</Secondary.Xs>
      <OtherOptionsSheet
        sheetRef={ref}
        bundles={bundles}
        selectedId={selectedBundle?.id}
        isDisabled={isRunning}
        error={error}
        onSelect={(bundle) => void run(() => choose(bundle))}
      />
    </InnerContainer>
  );
}

export const RewardsRenewalPanel = (props: Props) => (
  <HomeTheme>
    <RewardsRenewalPanelInner {...props} />
  </HomeTheme>
);

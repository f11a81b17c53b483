import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { describeBundle, hasUnit, useTransformOptionsToBundles } from '@core/features/awards/bundles';
import { campaignInfoMap } from '@core/features/awards/campaign-texts';
import {
  type ClaimRequest,
  escrowApi,
  useClaimAwardBundleMutation,
  useSendAwardFeedbackMutation,
} from '@core/features/awards/requests';
import { type AwardBundleItem, type AwardOption, AwardUnit } from '@core/features/awards/types';
import { externalLinks } from '@core/features/legal-documents/external-links';
import { useHousingCreditName } from '@core/features/rent-credits/use-housing-credit-name';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { countLeftOut } from '@core/services/network/schema';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { InnerContainer } from '../../lease/parts/layout';
import { LegalLink } from '../../lease/parts/offer-sections';
import { useClaimEscrowRewards, useClaimLookUp } from '../claim-flow';
import { BundleChoices, convertOptionToReward } from './bundles';
import { RewardsList } from './RewardsList';

const ERROR = 'validation/foreground/content/error';

export const BundleClaimError = () => (
  <Box role="alert" alignItems="center" gap="between-2xs">
    <Icon token="x-circle-bold" size="content-lg" color={ERROR} />
    <Heading.Xs color={ERROR}>Bundle failed to deposit</Heading.Xs>
    <Body.Sm color={ERROR} style={styles.centered}>
      The bundle has not been deposited into your account.
    </Body.Sm>
  </Box>
);

export const RewardsDepositError = () => (
  <Box role="alert" alignItems="center" gap="between-sm" py="padding-5xl">
    <Heading.Lg>Something went wrong</Heading.Lg>
    <Secondary.Md style={styles.centered}>There was an issue claiming your award. Please try again.</Secondary.Md>
  </Box>
);

function BundleSelect({
  option,
  selectedId,
  isDisabled,
}: {
  option: AwardOption;
  selectedId?: string;
  isDisabled: boolean;
}) {
  const { getBundles } = useTransformOptionsToBundles();
  const { setSelectedBundleId } = useClaimEscrowRewards();
  const { TermsConditions, TermsCredits, GiftCardRedemption } = externalLinks.Legal;
  return (
    <>
      <BundleChoices
        bundles={getBundles(option)}
        selectedId={selectedId}
        isDisabled={isDisabled}
        onSelect={({ id }) => setSelectedBundleId(id)}
      />
      <Secondary.Xs>
        Your choice is final. The <LegalLink page={TermsConditions}>terms and conditions</LegalLink>,{' '}
        <LegalLink page={TermsCredits}>credits terms</LegalLink>, and{' '}
        <LegalLink page={GiftCardRedemption}>gift card redemption terms</LegalLink> apply.
      </Secondary.Xs>
    </>
  );
}

export interface ClaimedBundle {
  items: AwardBundleItem[];
  claimId?: string;
}

interface FlowProps {
  onSuccess: (claimed: ClaimedBundle) => void;
  onClose: () => void;
}

function BundleFlowContainer({
  awardOptionSelected: option,
  onSuccess,
  onClose,
}: FlowProps & { awardOptionSelected: AwardOption }) {
  const dispatch = useAppDispatch();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { selectedBundleId } = useClaimEscrowRewards();
  const [claimBundle] = useClaimAwardBundleMutation();
  const { getBundles } = useTransformOptionsToBundles();
  const bundles = getBundles(option);
  const bundle = bundles.length === 1 ? bundles[0] : bundles.find(({ id }) => id === selectedBundleId);
  // A resident may have bought a home since they earned the award.
  const takesCredit = useHousingCreditName() !== undefined;
  const { error, setError } = useCheckoutError(undefined, { details: selectedBundleId });
  const { submit, isSubmitting } = useSubmission({
    ...useClaimLookUp(),
    send: (request: ClaimRequest, { headers }) => claimBundle({ ...request, headers }).unwrap(),
    describe: (request) => describeBundle(bundles.find(({ id }) => id === request.selectedBundleId) ?? { items: [] }),
    async recheck(request) {
      const reload = escrowApi.endpoints.getEscrowAwardOptions.initiate(undefined, {
        forceRefetch: true,
        subscribe: false,
      });
      const before = countLeftOut();
      const current = (await dispatch(reload).unwrap()).find(({ id }) => id === request.awardOptionRewardId);
      const offered = getBundles(current).find(({ id }) => id === request.selectedBundleId);
      if (!offered && countLeftOut() > before) throw new Error('The award may be one that was left out');
      if (!current) return 'This award has already been claimed or is no longer available.';
      const isSame = offered && bundle && describeBundle(offered) === describeBundle(bundle);
      return isSame ? undefined : 'Your property updated this award. Please choose again.';
    },
  });

  async function claim() {
    if (!bundle) return;
    setError(undefined);
    const result = await submit({ awardOptionRewardId: option.id, selectedBundleId: bundle.id });
    if (result.kind === 'busy') return;
    if (result.kind === 'refused') {
      const reason = getErrorMessage(result.error);
      showRefusal('We couldn’t deposit your award', reason);
      return setError(reason);
    }
    // The sheet may be out of date, and the list says what is left to claim.
    if (result.kind !== 'accepted') return onClose();
    const { items } = result.answer?.bundle ?? bundle;
    showReceipt('Award deposited', () => onSuccess({ items, claimId: result.answer?.id }));
  }

  if (bundles.length === 0) return <RewardsDepositError />;
  const campaign = campaignInfoMap[option.campaignType];
  return (
    <Box gap="between-lg">
      <Box gap="between-2xs">
        <Heading.Md>{campaign?.title ?? 'Claim your award'}</Heading.Md>
        <Secondary.Sm>{campaign?.description ?? `From ${option.propertyName}`}</Secondary.Sm>
      </Box>
      <BundleSelect option={option} selectedId={bundle?.id} isDisabled={isSubmitting} />
      {!takesCredit && bundle && hasUnit(bundle.items, AwardUnit.rent) && (
        <NotificationBanner
          type="warning"
          description="The mortgage of your current home doesn’t take this credit. You can only use it toward rent."
        />
      )}
      {error !== undefined && (
        <Box gap="between-sm">
          <BundleClaimError />
          <ErrorText>{error}</ErrorText>
        </Box>
      )}
      <Button
        content="Deposit award"
        size="large"
        behavior="fill"
        offReason={!bundle && 'Choose your award'}
        isLoading={isSubmitting}
        onPress={claim}
      />
    </Box>
  );
}

export function BundleClaimFlowSheet({
  innerRef,
  awardOptionSelected,
  onClose,
  onSuccess,
}: FlowProps & { innerRef: SheetController['ref']; awardOptionSelected?: AwardOption }) {
  return (
    <SheetPartial ref={innerRef} accessibilityLabel="Claim your award" onClosed={onClose}>
      {awardOptionSelected && (
        <BundleFlowContainer
          awardOptionSelected={awardOptionSelected}
          onSuccess={onSuccess}
          onClose={() => innerRef.current?.close()}
        />
      )}
    </SheetPartial>
  );
}

interface SuccessProps {
  claimId?: string;
  bundleItems: AwardBundleItem[];
  isFeatured: boolean;
  onSuccess: () => void;
}

function BundleClaimSuccessContent({ claimId, bundleItems, isFeatured, onSuccess }: SuccessProps) {
  const { starRating, setStarRating, feedbackComment, setFeedbackComment } = useClaimEscrowRewards();
  // Whoever pays a lender has no rent to pay, and the credit goes toward the mortgage.
  const payment = useHousingCreditName() === 'Payment credit' ? 'payment' : 'rent payment';
  const notes = [
    isFeatured && 'Your points have been added.',
    hasUnit(bundleItems, AwardUnit.giftCard) && 'Your gift card credit is in your account.',
    hasUnit(bundleItems, AwardUnit.rent) && `Your credit is ready for your next ${payment}.`,
  ];

  return (
    <Box gap="between-xl" pt="padding-8xl">
      <Box alignItems="center" gap="between-sm">
        <Icon token="gift-box-regular" size="content-4xl" color="action/foreground/content/context" />
        <Heading.Xl style={styles.centered}>Award deposited</Heading.Xl>
        <Secondary.Md style={styles.centered}>{notes.filter(Boolean).join(' ')}</Secondary.Md>
      </Box>
      <InnerContainer>
        <RewardsList selectedBundleRewards={convertOptionToReward({ items: bundleItems })} />
      </InnerContainer>
      {claimId && (
        <Box alignItems="center">
          <Secondary.Sm style={styles.centered}>How do you like your award?</Secondary.Sm>
          <Box flexDirection="row">
            {[1, 2, 3, 4, 5].map((stars) => (
              <ButtonIcon
                key={stars}
                icon={stars <= starRating ? 'star-fill' : 'star-regular'}
                size="medium"
                treatment="ghost"
                accessibilityLabel={`${stars} out of 5 stars`}
                aria-pressed={stars === starRating}
                onPress={() => setStarRating(stars)}
              />
            ))}
          </Box>
        </Box>
      )}
      {starRating > 0 && (
        <TextEntry
          label="Anything to add?"
          multiline
          value={feedbackComment ?? ''}
          onChangeText={setFeedbackComment}
          maxLength={1000}
        />
      )}
      <Button content="Done" size="large" behavior="fill" onPress={onSuccess} />
    </Box>
  );
}

export function BundleClaimSuccess({
  innerRef,
  onSuccess,
  ...content
}: SuccessProps & { innerRef: SheetController['ref'] }) {
  const { claimId } = content;
  const { starRating, feedbackComment } = useClaimEscrowRewards();
  const [sendFeedback] = useSendAwardFeedbackMutation();
  const [isOpened, setIsOpened] = useState(false);

  function finish() {
    if (claimId && starRating > 0) {
      sendFeedback({ claimId, rating: starRating, comment: feedbackComment ?? '' })
        .unwrap()
        .catch(() => showErrorBanner('We couldn’t send your feedback.'));
    }
    onSuccess();
    innerRef.current?.close();
  }
  function closed() {
    setIsOpened(false);
    // Swiped away without "Done", which would have cleared the stars.
    if (starRating > 0) finish();
  }
  return (
    <SheetPartial
      ref={innerRef}
      index={-1}
      snapPoints={['100%']}
      accessibilityLabel="Award deposited"
      onOpened={() => setIsOpened(true)}
      onClosed={closed}
    >
      {isOpened && <BundleClaimSuccessContent {...content} onSuccess={finish} />}
    </SheetPartial>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });

/*
 * Lets a diner use rewards from a restaurant's own loyalty program on the check they are paying. A
 * row at the checkout opens a sheet, and the account state in the rewards query decides whether
 * the sheet asks for an email to link or lists rewards to tick. Linking fetches that same query
 * again, so the form gives way to the list without any state passed between them. Applied rewards
 * are recorded in the store under the check's id, after which the visits are fetched again. A flag
 * for the merchant holds back the query, and without its data nothing is drawn.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { getVisits } from '@core/features/dining/requests';
import {
  LoyaltyPlatform,
  MerchantAccountErrors,
  type Redemption,
  type RestaurantReward,
  toRedeemedReward,
  useGetRestaurantRewardsQuery,
  useLinkRestaurantAccountMutation,
  useRedeemLoyaltyRewardsMutation,
} from '@core/features/dining/restaurant-rewards';
import type { DiningVisit } from '@core/features/dining/types';
import { useGetMerchantEntityQuery } from '@core/features/merchants/requests';
import { getMerchantLogoUrl } from '@core/features/merchants/rules';
import { appliedPxRewardsSelector, setAppliedPxRewards } from '@core/features/restaurants/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCurrencyIncludingCents } from '@core/services/format/money';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { TextEntryEmail } from '@kit/controls/text-entries/TextEntryEmail';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useFeatureFlagForMerchant } from '../merchant-flag';

/**
 * Counts twice: the image is 50 high and the area around it 100, so the logo sits centred with
 * room above and below.
 */
const LOGO_HEIGHT = 50;

const toast = (title: string, type: 'positive' | 'negative') => showToast({ title, type, animationType: 'TOP' });

/** What went wrong, as a toast and, until the member changes something or tries again, at the button. */
function useFailure(details: unknown) {
  // The details are the input that a failure belongs to: the email in LinkAccount, the chosen
  // codes in ChooseRewards.
  const { error, setError, begin } = useCheckoutError(undefined, { details });
  function showFailure(title: string) {
    toast(title, 'negative');
    setError(title);
  }
  return { error, showFailure, begin };
}

interface SheetProps {
  visit: DiningVisit;
  checkId: string;
  onClose: () => void;
}

/**
 * Links by email and then lets the refetched account decide what happens. Linked with rewards, the
 * sheet stays open because RestaurantRewards puts the list in this form's place. Linked without
 * rewards, there is nothing to choose and the sheet closes.
 */
function LinkAccount({ visit, onClose }: SheetProps) {
  const { merchantId, merchantName } = visit;
  // The contact email only fills in the first render. If it changes later, what the member has
  // typed stays.
  const [email, setEmail] = useState(useContactDetails().email);
  const [link] = useLinkRestaurantAccountMutation();
  const { isRunning: isLinking, run } = useTask();
  // Needs no skip, since this form is mounted only after useRestaurantRewards has returned data.
  // The same argument means the same cache entry, so a refetch here also updates the parent.
  const { refetch } = useGetRestaurantRewardsQuery({ merchantId });

  const { error: problem, showFailure, begin } = useFailure(email);

  async function connect() {
    begin();
    // The mutation resolves with an error instead of throwing, so the refetch below runs after a
    // refusal as well.
    const { error } = await link({ merchantId, email: email.trim() });
    // After a refusal too: the account may have been linked elsewhere.
    const { data } = await refetch();
    // The account as it now reads counts, not the answer to the link request. A refused link still
    // succeeds here if the account turns out to be LINKED, and an accepted one fails if it
    // doesn't.
    if (data?.account !== 'LINKED') {
      // An account that isn't found may only need another email.
      showFailure(getErrorMessage(error) || 'We are unable to authenticate your account. Please try again.');
    } else if (data.rewards.length === 0) onClose();
  }

  return (
    <Box gap="between-lg">
      <Secondary.Sm>{`Enter the email you use for ${merchantName} rewards.`}</Secondary.Sm>
      <TextEntryEmail label="Email" value={email} onChangeText={setEmail} />
      <ErrorText>{problem}</ErrorText>
      <ButtonRow>
        <Button content="Not now" treatment="outline" size="large" behavior="fill" onPress={onClose} />
        <Button
          content="Link account"
          size="large"
          behavior="fill"
          isLoading={isLinking}
          offReason={!email.trim() && 'Enter your email'}
          onPress={() => void run(connect)}
        />
      </ButtonRow>
    </Box>
  );
}

function ChooseRewards({ visit, checkId, rewards, onClose }: SheetProps & { rewards: RestaurantReward[] }) {
  const dispatch = useAppDispatch();
  // Holds wallet codes rather than rewards. They are matched against the current list at each use,
  // so a code whose reward has left the list no longer counts.
  const [chosen, setChosen] = useState<string[]>([]);
  const [redeem] = useRedeemLoyaltyRewardsMutation();
  const { submit, isSubmitting } = useSubmission({
    name: `restaurant-rewards:${checkId}`,
    // Without unwrap this would resolve even when the request failed, with the error inside the
    // result.
    send: (redemption: Redemption, { headers }) => redeem({ redemption, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    describe: ({ rewards: redeemed }) => redeemed.map(({ name }) => name).join(', '),
    resends: 2,
    isOnceOnly: true,
  });
  const { error: problem, showFailure, begin } = useFailure(chosen);
  const { merchantId, orderId } = visit;

  const { type: colorScheme } = useZelkTheme();
  // Unlike data, currentData is empty while another merchant is loading, so a former restaurant's
  // logo can't show. The logo area is left out until there is an address for the image.
  const { currentData: merchant } = useGetMerchantEntityQuery({ merchantId });
  const logoUrl = merchant && getMerchantLogoUrl(merchant, colorScheme);
  // What stays in the account if the ticked rewards are applied. With balances of 5, 10 and none,
  // ticking the first leaves 10 + 0 = 10, as a missing balance counts as 0.
  const kept = rewards.filter(({ walletCode }) => !chosen.includes(walletCode));
  const keptBalance = kept.reduce((sum, { balance = 0 }) => sum + balance, 0);

  // Takes a ticked code out and appends an unticked one, in a new array each time. Toggling a in
  // [a, b] gives [b], and once more [b, a]. That order has no effect, because apply follows the
  // order of the rewards list.
  const toggle = (code: string) =>
    setChosen(chosen.includes(code) ? chosen.filter((other) => other !== code) : [...chosen, code]);

  // Sends the ticked rewards as one redemption. A refusal keeps the sheet open with a message,
  // except for the one error that ends the matter. Only an accepted redemption is recorded in the
  // store and closes the sheet as a success.
  async function apply() {
    begin();
    const picked = rewards.filter(({ walletCode }) => chosen.includes(walletCode));
    const usualFailure = 'We had an issue redeeming your rewards. Please try again.';
    // The button can be pressed with nothing ticked, so an empty choice is stopped here, as is a
    // missing id, before anything is sent.
    if (!checkId || !orderId || !merchantId || picked.length === 0) return showFailure(usualFailure);
    const outcome = await submit({
      merchantId,
      orderId,
      checkId,
      loyaltyPlatform: LoyaltyPlatform.PAYTRONIX,
      rewards: picked.map(toRedeemedReward),
    });
    if (outcome.kind === 'refused') {
      const { error } = outcome;
      // With this code another try can't help, so the sheet closes. It gets a toast alone, because
      // a message at the button would vanish with the sheet.
      if (error.code !== MerchantAccountErrors.PAYTRONIX_POST_AND_ACCRUE_ERROR) {
        return showFailure(getErrorMessage(error, usualFailure));
      }
      toast('You have already redeemed rewards for this check, so you may not apply more.', 'negative');
      return onClose();
    }
    // They may be off the check although the response was lost.
    if (outcome.kind === 'unknown') void dispatch(getVisits());
    // An outcome that isn't known ends here with the sheet still open: the rewards are neither
    // recorded as applied nor announced.
    if (outcome.kind !== 'accepted') return;
    // RestaurantRewards looks for an entry under this check id, and its note changes once there is
    // one.
    dispatch(setAppliedPxRewards({ checkId, rewards: picked }));
    void dispatch(getVisits());
    toast('Rewards applied successfully', 'positive');
    onClose();
  }

  return (
    <Box gap="between-lg">
      {logoUrl && (
        <View style={styles.logoArea}>
          <CoreImageSvg uri={logoUrl} width="50%" height={LOGO_HEIGHT} resizeMode="contain" />
        </View>
      )}
      <Rows>
        {rewards.map(({ walletCode, rewardName, balance }) => (
          <ItemRow
            key={walletCode}
            icon="ticket-regular"
            title={rewardName}
            note={balance === undefined ? undefined : `${formatCurrencyIncludingCents.format(balance)} off`}
            trailing={<Checkbox isSelected={chosen.includes(walletCode)} removePadding />}
            onPress={() => toggle(walletCode)}
          />
        ))}
        <ItemRow
          title="Remaining balance"
          note={`Stays in your ${visit.merchantName} account`}
          trailing={<Strong.Xxs tabular>{formatCurrencyIncludingCents.format(keptBalance)}</Strong.Xxs>}
        />
      </Rows>
      <ErrorText>{problem}</ErrorText>
      <Button
        content="Apply rewards"
        size="large"
        behavior="fill"
        isLoading={isSubmitting}
        onPress={() => void apply()}
      />
    </Box>
  );
}

/** The restaurant's own program. Few have one. */
export function useRestaurantRewards(merchantId: string) {
  const isOn = useFeatureFlagForMerchant('appDiningRestaurantRewards', merchantId);
  // With the flag off no request is made and currentData stays undefined, which RestaurantRewards
  // draws as nothing.
  return useGetRestaurantRewardsQuery({ merchantId }, { skip: !isOn });
}

/** The member's rewards in the restaurant's own program. Draws nothing where there is no program. */
export function RestaurantRewards({ visit, checkId }: Omit<SheetProps, 'onClose'>) {
  const { merchantId, merchantName } = visit;
  const { currentData } = useRestaurantRewards(merchantId);
  const hasApplied = Boolean(useSelector(appliedPxRewardsSelector)[checkId]);
  const sheet = useRef<SheetHandle>(null);
  // Reads the ref when called, not when created, because the sheet is mounted only after this
  // render.
  const close = () => sheet.current?.close();
  // Also covers the first load, when it isn't known yet whether there is a program, so the row
  // appears only once it is certain.
  if (!currentData || currentData.account === 'NOT_OFFERED') return null;

  const { account, rewards } = currentData;
  // A linked account without rewards has nothing to open, so its row is a plain one instead of a
  // link.
  const isLinked = account === 'LINKED';
  const title = `${merchantName} rewards`;
  const props = { visit, checkId, onClose: close };

  // The order matters. An unlinked account comes first, and an applied redemption goes before the
  // count, so a check with rewards applied and 2 still listed reads as applied, not as 2 to use.
  function describe(): string {
    if (!isLinked) return 'Link your account to use them here';
    if (hasApplied) return 'Applied to this check';
    return rewards.length > 0 ? `${rewards.length} to use on this check` : 'You don’t have any rewards right now';
  }

  return (
    <>
      <RowGroup title="Restaurant rewards">
        {isLinked && rewards.length === 0 ? (
          <ItemRow icon="ticket-regular" title={title} note={describe()} />
        ) : (
          <LinkRow icon="ticket-regular" title={title} note={describe()} onPress={() => sheet.current?.open()} />
        )}
      </RowGroup>
      <SheetPartial
        ref={sheet}
        toolbar={{ mainContent: <Heading.Xs>{title}</Heading.Xs> }}
        testID="restaurant-rewards-sheet"
      >
        {!isLinked && <LinkAccount {...props} />}
        {isLinked && rewards.length > 0 && <ChooseRewards {...props} rewards={rewards} />}
        {/* On its way out. */}
        {isLinked && rewards.length === 0 && <Secondary.Sm>{describe()}</Secondary.Sm>}
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({
  logoArea: { height: 2 * LOGO_HEIGHT, alignItems: 'center', justifyContent: 'center' },
});

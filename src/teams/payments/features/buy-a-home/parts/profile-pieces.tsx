/*
 * Draws the parts of the home-buying flow that concern a member's buying profile: the card that
 * leads to it, the debt-to-income bar, and the sheets for income and contact details. The income
 * sheet is driven through one module-level handle, so code elsewhere opens it without holding a
 * ref. Its form fills in from the profile query and saves through the mutation, then closes the
 * sheet itself when the save succeeds. The remaining pieces hold no state and work from their
 * props or from navigation.
 */
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { createStackedHandle } from '@kit/sheets/stacked-handle';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body } from '@kit/typography/families';
import * as z from '@platform/validation/zod.ahead';
import { useEffect } from 'react';
import { View } from 'react-native';
import { FormNumberField } from '../../../parts/FormNumberField';
import { BuyHomeTrackingEvents, trackHomeClick, trackHomeView } from '../events';
import { useGetBuyingPowerProfileQuery, useUpdateBuyingPowerProfileMutation } from '../requests';
import { describeAffordability } from '../rules';
import { toDigits, wholeNumber } from './form-fields';
import type { SheetControl } from './sheet-control';

/**
 * The lower limit of 1 matters beyond this form: `getDebtToIncome` divides by the income and
 * treats 0 as not given.
 */
export const annualIncomeSchema = wholeNumber(1, 100_000_000, 'Enter your yearly income before taxes');
export const PROFILE_NOT_SAVED = 'We couldn’t save your changes. Please try again.';

export function BuyingProfileGateCard() {
  const { navigateTo } = useZelkNavigation();
  // The empty dependency list counts one view per mount instead of one per render.
  useEffect(() => trackHomeView(BuyHomeTrackingEvents.VIEW_BUYING_PROFILE_GATE), []);
  function open() {
    trackHomeClick(BuyHomeTrackingEvents.CLICK_BUYING_PROFILE_GATE);
    navigateTo('BuyingProfile');
  }
  return (
    <Card layout="dense" shadowMode="xSmallBottom" testID="buying-profile-gate-card">
      <Box gap="between-md">
        <Body.Sm>
          Verify your income and credit score to see your personalized monthly payment and upfront costs.
        </Body.Sm>
        <Button content="Complete buying profile" color="secondary" behavior="fill" onPress={open} />
      </Box>
    </Card>
  );
}

/**
 * `dti` is a ratio, not a percentage: 0.43 fills 43% of the track and reads "43%". At 1.2 the bar
 * stops at full width while the text still says "120%".
 */
export function AffordabilityBar({ dti }: { dti: number }) {
  const { fillPercent, color, value, message } = describeAffordability(dti);
  return (
    <Box gap="between-sm">
      {/* The track stays light in dark mode, where the dark green would disappear. */}
      <Box
        bg="visual/fixed/neutral/neutral-fixed-bright"
        radius="radius-max"
        overflow="hidden"
        borderWidth="stroke-xs"
        borderColor="element/foreground/contour/outline-alternate"
      >
        <View style={{ height: 8, width: `${fillPercent}%`, backgroundColor: color }} />
      </Box>
      <ValueLine label="Debt-to-Income Ratio" value={value} />
      <Secondary.Xs>{message}</Secondary.Xs>
    </Box>
  );
}

/**
 * Shared by the two functions below and by `IncomeSheet`, which attaches its ref. While nothing is
 * attached, the optional calls do nothing.
 */
const incomeSheet = createStackedHandle<SheetHandle>();
export const openIncomeSheet = () => incomeSheet.current?.expand();
export const closeIncomeSheet = () => incomeSheet.current?.close();

function IncomeForm() {
  const { data: profile } = useGetBuyingPowerProfileQuery();
  const [updateProfile] = useUpdateBuyingPowerProfileMutation();
  const form = useZodForm({
    schema: z.object({ annualIncome: annualIncomeSchema }),
    defaultValues: { annualIncome: toDigits(profile?.annualIncome) },
    // The mutation resolves with an `error` instead of throwing, so it has to be checked before
    // closing. Returning early with a message leaves the sheet open with what the member typed.
    async onSubmit(values) {
      const { error } = await updateProfile(values);
      if (error) return { message: getErrorMessage(error, PROFILE_NOT_SAVED) };
      closeIncomeSheet();
    },
  });
  return (
    <>
      <FormNumberField form={form} name="annualIncome" label="Annual income" prefix="$" />
      <SubmitButton form={form} content="Save income" />
    </>
  );
}

export const IncomeSheet = () => (
  <TitledSheet
    ref={incomeSheet.ref}
    close={closeIncomeSheet}
    title="Your income"
    description="Enter what your household earns in a year, before taxes."
  >
    <IncomeForm />
  </TitledSheet>
);

/**
 * `navToAccount` is taken out so that only the sheet's own props are spread. The button doesn't
 * close the sheet, so that is left to the callback.
 */
export function EditInfoSheet({ navToAccount, ...sheet }: SheetControl & { navToAccount: () => void }) {
  return (
    <TitledSheet
      {...sheet}
      title="Edit contact info"
      description="You can edit your email address and phone number in your account settings."
    >
      <Button content="Go to account settings" size="large" behavior="fill" onPress={navToAccount} />
    </TitledSheet>
  );
}

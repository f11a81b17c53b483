/*
 * Takes the member from a chosen experience to a confirmed booking. The screen reads the choice
 * from the store, CheckoutLoader fetches the experience it names, and Checkout works out the
 * totals and hands them to the payment section and the footer. A missing piece on the way ends in
 * a message or a skeleton, so Checkout runs only with both the choice and the experience at hand.
 * Once booked is set in the store, it reaches the footer and the confirmation sheet, and closing
 * that sheet goes back.
 */
import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { KeptCashProvider } from '@core/features/checkout/KeptCashProvider';
import { useGetExperienceQuery } from '@core/features/experiences/requests';
import {
  checkoutBroughtBack,
  type ExperienceCheckoutData,
  type ExperienceCheckoutState,
  selectExperienceCheckout,
} from '@core/features/experiences/state';
import type { Experience } from '@core/features/experiences/types';
import { useOwnForm } from '@core/features/store/use-own-form';
import { ZERO_CENTS, ZERO_POINTS } from '@core/services/format/money';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingRowGroup, LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExperienceAddOnV2 } from '../checkout/ExperienceAddOnV2';
import { ExperienceBookingErrorSheet } from '../checkout/ExperienceBookingErrorSheet';
import { ExperienceCheckoutDetails } from '../checkout/ExperienceCheckoutDetails';
import { ExperienceCheckoutFooter } from '../checkout/ExperienceCheckoutFooter';
import { ExperienceCheckoutTermsAndConditions } from '../checkout/ExperienceCheckoutTermsAndConditions';
import { ExperienceConfirmationSheet } from '../checkout/ExperienceConfirmationSheet';
import { ExperiencePaymentMethodSection } from '../checkout/ExperiencePaymentMethodSection';
import { type CheckoutTotals, findOccurrence, getCheckoutTotals, getExperienceUseCase } from '../rules';

/**
 * Stands in until totals are known. isFree is false, so an unknown price of zero isn't passed on
 * as a free booking.
 */
const NO_TOTALS: CheckoutTotals = { totalCostPoints: ZERO_POINTS, totalCostCents: ZERO_CENTS, isFree: false };

/**
 * The button appears only when there is something to try again; missing checkout data has no
 * request behind it and passes no onRetry.
 */
function Message({ children, onRetry }: { children: string; onRetry?: () => unknown }) {
  return (
    <Page title="Checkout">
      <View style={styles.message}>
        <Secondary.Md style={styles.centered}>{children}</Secondary.Md>
        {onRetry && <RetryButton size="small" onRetry={onRetry} />}
      </View>
    </Page>
  );
}

/**
 * Shared by the loader and Checkout, so the loader can pass its props on whole and add just the
 * experience.
 */
interface LoaderProps extends Pick<ExperienceCheckoutState, 'booked'> {
  checkoutData: ExperienceCheckoutData;
}

function Checkout({ experience, checkoutData, booked }: LoaderProps & { experience: Experience }) {
  const goBack = useGoBack();
  const { id, title, categoryLabel, metadata, addOns } = experience;
  // Kept once it is known: when the last spot goes, the time leaves the record, and the service tells the member.
  const [knownTotals, setKnownTotals] = useState<CheckoutTotals>();
  const current = getCheckoutTotals(experience, checkoutData);
  // Setting state during render makes React run this component again before its children. The
  // comparison by content is what ends that: a change from 1,500 to 3,000 points is stored once,
  // and on the next run both strings match. Compared by reference, a fresh object on each render
  // would never match and the updates would not stop.
  if (current && JSON.stringify(current) !== JSON.stringify(knownTotals)) setKnownTotals(current);
  // The latest totals win, then the last ones known, then the zeros, so a time that disappears in
  // mid-checkout leaves the price on screen.
  const totals = current ?? knownTotals ?? NO_TOTALS;
  // The default applies only when quantity is undefined; a zero would pass through as it is.
  const { quantity = 1 } = checkoutData;
  // Called once here because two children need the same choice: the payment section receives all
  // of it, the footer just its cardProblem.
  const cardChoice = useCardChoice('experiences', { purchaseId: id });

  // The provider wraps the two sheets as well as the page, so all of them share one use case and
  // purchase id.
  return (
    <KeptCashProvider usecase={getExperienceUseCase(categoryLabel?.category)} purchaseId={id}>
      <Page
        title="Checkout"
        testID="experience-checkout"
        footer={
          <ExperienceCheckoutFooter
            experienceId={id}
            experienceTitle={title}
            startsAt={findOccurrence(experience, checkoutData.ticketOptionId)?.startsAt}
            checkoutTotals={totals}
            addOnOptions={addOns}
            experienceCategory={categoryLabel?.category}
            cardProblem={cardChoice.cardProblem}
            isBooked={booked !== undefined}
          />
        }
      >
        <ExperienceCheckoutDetails experienceId={id} checkoutData={checkoutData} />
        <ExperienceAddOnV2 addOnOptions={addOns} quantity={quantity} />
        <ExperiencePaymentMethodSection
          pointCost={totals.totalCostPoints}
          totalCostCents={totals.totalCostCents}
          isFree={totals.isFree}
          cardChoice={cardChoice}
          bannerTitle={categoryLabel?.zelkCashBannerTitle}
          bannerDescription={categoryLabel?.zelkCashBannerDescription}
        />
        <ExperienceCheckoutTermsAndConditions checkoutTerms={metadata?.checkoutTerms} />
      </Page>
      <ExperienceBookingErrorSheet />
      <ExperienceConfirmationSheet experienceId={id} booked={booked} onClosed={goBack} />
    </KeptCashProvider>
  );
}

/**
 * Carries the same page title as the loaded checkout, so the header doesn't change when the
 * content arrives.
 */
const Loading = () => (
  <Page title="Checkout">
    <LoadingState>
      <Skeleton height={120} borderRadius={16} />
    </LoadingState>
    <LoadingRowGroup />
    <LoadingRowGroup />
  </Page>
);

function CheckoutLoader(props: LoaderProps) {
  const { experienceId = '' } = props.checkoutData;
  const { currentData, isLoading, refetch } = useGetExperienceQuery({ experienceId, isAuthenticated: true });
  // True for a first load without data. A later refetch keeps Checkout mounted, and with it the
  // totals it remembers.
  if (isLoading) return <Loading />;
  // Looks for missing data rather than an error, so a refetch that fails doesn't take an already
  // loaded experience off the screen.
  if (!currentData) return <Message onRetry={refetch}>Failed to load experience. Please try again.</Message>;
  return <Checkout {...props} experience={currentData} />;
}

/**
 * Takes no route params: the choice comes from the store, so the screen before must have put it
 * there. Without it the member is asked to go back.
 */
export default function ExperienceCheckoutV2Screen() {
  const { checkoutData, booked } = useOwnForm(selectExperienceCheckout, checkoutBroughtBack);
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      {checkoutData ? (
        <CheckoutLoader checkoutData={checkoutData} booked={booked} />
      ) : (
        <Message>Missing checkout data. Please go back and try again.</Message>
      )}
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  message: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  centered: { textAlign: 'center' },
});

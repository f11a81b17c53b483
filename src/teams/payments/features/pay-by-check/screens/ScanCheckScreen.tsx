/*
 * Photographs both sides of a check, has each one checked and submits the scan under the session
 * token from the route. Photos go round in a circle: the saved draft feeds `useCheckPhotos`, and
 * the files that it holds are what `useKeptDraft` gets to save. The button stays off until
 * `isReady`, then `confirm` runs the submission and handles its outcome. An accepted check clears
 * the draft before the confirmation shows, and a refused one keeps its photos and says why.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { CheckPaymentEvents, CheckPaymentScreens } from '@core/constants/analytics-events/payments-housing-events';
import { useFormDraft } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { convertCentsToDollar, formatCents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { cameraPermission } from '@platform/camera-permission';
import type { CheckSide } from '@platform/check-capture';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useRentSubmission } from '../../housing-checkout/submission/rent-submission';
import { CancelButton, ContinueButton } from '../parts/check-pieces';
import { submitCheck } from '../requests';
import { useBalanceRecheck } from '../use-balance-recheck';
import {
  CHECK_PHOTOS,
  type CheckPhoto,
  describeScanError,
  type TakenPhotos,
  useCheckPhotos,
} from '../use-check-photos';

const GENERAL_FAILURE = 'We couldn’t submit your check. Please try again.';
/**
 * This order sets that of the tiles on the page.
 */
const SIDES = ['front', 'back'] as const;
const LABELS = { front: 'Front of check', back: 'Back of check' };

const EXAMPLE_LINES = {
  front: 'M14 16h44M14 24h30M150 16h36M14 46h116M146 46h40M14 74h56M116 74h70',
  back: 'M14 20h96M14 34h96',
};

/**
 * The box of 200 by 90 has the same proportions as the tile's 20 / 9, so the lines fill the tile
 * without being distorted or cut.
 */
function ExampleCheck({ side }: { side: CheckSide }) {
  const stroke = useZelkTheme().newTheme.color['element/foreground/contour/outline-alternate'];
  return (
    <Svg viewBox="0 0 200 90" width="100%" height="100%" style={StyleSheet.absoluteFill} aria-hidden>
      <Path d={EXAMPLE_LINES[side]} stroke={stroke} strokeWidth={1.5} strokeLinecap="round" />
    </Svg>
  );
}

/**
 * The empty `alt` keeps the picture out of what a screen reader says, since the label and the hint
 * above it already tell the side and its state.
 */
const CheckImage = ({ uri }: { uri: string }) => (
  <CoreImage source={{ uri }} useDynamicSizing={false} resizeMode="cover" alt="" style={StyleSheet.absoluteFill} />
);

const WarningBlock = ({ text }: { text: string }) => (
  <NotificationBanner type="warning" leftIconName="warning-fill" description={text} />
);

/**
 * The order matters. A photo under check already has its file, so without the first line it would
 * read “Looks good” before the result is in. A side with neither a file nor a running check asks
 * for a photo, even if it carries a warning.
 */
function hintOf({ file, isChecking, warning }: CheckPhoto) {
  if (isChecking) return 'Checking…';
  if (!file) return 'Tap to take a photo';
  return warning ? 'Tap to retake' : 'Looks good';
}

interface TileProps {
  side: CheckSide;
  photo: CheckPhoto;
  /**
   * Set for both tiles while the check is being submitted. A tile whose own photo is being checked
   * is off besides, and the other one can still be used.
   */
  isDisabled: boolean;
  onPress: () => void;
}

const ImageWrapper = ({ side, photo, isDisabled, onPress }: TileProps) => (
  <PressTarget role="button" isDisabled={isDisabled || photo.isChecking} onPress={onPress}>
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" mb="between-sm">
      <Strong.Xxs>{LABELS[side]}</Strong.Xxs>
      <Secondary.Xs>{hintOf(photo)}</Secondary.Xs>
    </Box>
    <Box bg="element/background/container" radius="radius-lg" style={styles.tile}>
      {photo.file ? (
        <CheckImage uri={photo.file.uri} />
      ) : (
        <>
          <ExampleCheck side={side} />
          <Box bg="element/background/surface" radius="radius-max" p="padding-2xl">
            <Icon token="camera-regular" size="content-md" color={SECONDARY_COLOR} />
          </Box>
        </>
      )}
    </Box>
  </PressTarget>
);

function CameraPermissionSheet({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  // The sheet closes first, so that it isn't still open when the member returns from Settings.
  function openSettings() {
    onClose();
    void cameraPermission.openSettings();
  }
  return (
    <SheetDialog show={isOpen} close={onClose} accessibilityLabel="Allow camera access">
      <Box gap="between-sm" pt="padding-4xl">
        <Heading.Sm>Allow camera access</Heading.Sm>
        <Secondary.Md>To photograph your check, turn on camera access for Zelk in Settings.</Secondary.Md>
        <ContinueButton content="Open Settings" onPress={openSettings} />
        <CancelButton content="Not now" onPress={onClose} />
      </Box>
    </SheetDialog>
  );
}

export default function ScanCheckScreen({ route }: ScreenProps<'ScanCheck'>) {
  const { sessionToken, amountCents } = route.params;
  const amountString = formatCents(amountCents);
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  const showConfirmation = useShowConfirmation();
  const [needsPermission, setNeedsPermission] = useState(false);
  // The draft outlives this screen, so going back to correct the amount doesn't cost the photos.
  const { draft: taken, save: keepPhotos, clear: forgetPhotos } = useFormDraft<TakenPhotos>(CHECK_PHOTOS);
  const { photos, capture, isReady } = useCheckPhotos({
    sessionToken,
    amount: amountString,
    taken,
    onPermissionMissing: () => setNeedsPermission(true),
  });
  // Only the files are kept, not their warnings or whether they were being checked. A side without
  // a photo is saved as undefined.
  useKeptDraft(() => keepPhotos({ front: photos.front.file, back: photos.back.file }));
  // It shares the rent payment's name, so that an open attempt of either kind warns of the other.
  const { submit, isSubmitting } = useSubmission({
    ...useRentSubmission(),
    flowKey: sessionToken,
    recheck: useBalanceRecheck(),
    // `unwrap` turns a failed request into a rejection. Without it the promise would resolve with
    // the failed action, and a refusal would look like a success.
    send: (token: string) => dispatch(submitCheck(token)).unwrap(),
    resends: 1,
    describe: () => `${amountString} by check`,
  });

  const { error: refusal, setError } = useCheckoutError(undefined, { details: SIDES.map((side) => photos[side].file) });

  // Clears the former refusal, waits for the outcome and handles two kinds of it. With any other
  // kind nothing is cleared, tracked or shown here, and the member stays on the page with the
  // photos. The code after the wait also runs if the screen has been left meanwhile.
  async function confirm() {
    setError(undefined);
    const outcome = await submit(sessionToken);
    const screen = CheckPaymentScreens.CHECK_SUBMIT;
    if (outcome.kind === 'accepted') {
      // Whoever has gone back meanwhile may enter the amount of another check.
      forgetPhotos();
      // Tracking gets the amount as a dollar value, while the confirmation gets the formatted
      // text, such as $25.00 for 2500 cents.
      const metadata = { amount: convertCentsToDollar(amountCents) };
      trackPaymentEvent('action', { code: CheckPaymentEvents.CHECK_SUBMIT_SUCCESS, screen, metadata });
      showConfirmation('CheckSuccess', { amountString }, 'Your check was submitted');
    }
    if (outcome.kind === 'refused') {
      // A duplicate has its own sentence, because trying again wouldn't help. Other refusals go
      // through `describeScanError`, with the general failure as the fallback.
      const isDuplicate = outcome.error.code === 'DUPLICATE_CHECK_UPLOAD';
      const error = isDuplicate
        ? 'This check has already been submitted.'
        : describeScanError(outcome.error, GENERAL_FAILURE);
      trackPaymentEvent('error', { code: CheckPaymentEvents.CHECK_SUBMIT_ERROR, screen, metadata: { error } });
      setError(error);
      // The footer's text is gone once the member has left this screen, so the toast says the same
      // there.
      showToast({ type: 'warning', title: error });
    }
  }

  // This return has to stay below the hooks, which React needs in the same order on each render.
  // The token comes with the route, so trying again means going back to the page that asks for
  // one.
  if (!sessionToken) {
    return (
      <Page testID="scan-check" title="Scan your check">
        <ErrorState
          title="We couldn’t start the scan"
          text="Check your connection and try again."
          onRetry={goBack}
          error={undefined}
        />
      </Page>
    );
  }
  return (
    <Page
      testID="scan-check"
      heading="Scan your check"
      description="Lay it on a dark, flat surface with all four corners in view."
      footer={
        <>
          <ErrorText isTriedAgain={isSubmitting}>{refusal}</ErrorText>
          <ContinueButton
            content={`Submit ${amountString} check`}
            offReason={!isReady && 'Take a clear photo of both sides'}
            isLoading={isSubmitting}
            onPress={() => void confirm()}
          />
        </>
      }
    >
      {SIDES.map((side) => (
        <Box key={side} gap="between-sm">
          <ImageWrapper side={side} photo={photos[side]} isDisabled={isSubmitting} onPress={() => void capture(side)} />
          {/* The pressed tile only changes its words. A warning is said by itself. */}
          <SpokenMessage
            text={photos[side].file && !photos[side].warning ? `${LABELS[side]}: ${hintOf(photos[side])}` : undefined}
          />
          {photos[side].warning && <WarningBlock text={photos[side].warning} />}
        </Box>
      ))}
      <CameraPermissionSheet isOpen={needsPermission} onClose={() => setNeedsPermission(false)} />
    </Page>
  );
}

/**
 * The tile keeps its shape whether it holds the example or a photo, so the page doesn't jump when
 * one is taken. What a photo has beyond that shape is cut off.
 */
const styles = StyleSheet.create({
  tile: { aspectRatio: 20 / 9, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
});

import {
  CAR_GONE,
  describeArrival,
  RIDE_TIME_ESTIMATE_DEFAULT_TEXT,
  SelectFareEstimate,
} from '@app/teams/local-merchants/features/car-service/parts/fare-options';
import { formatTimeFromSeconds } from '@core/features/rides/pickup-times';
import { getLyftRideDetails, LyftCarStandardImage } from '@core/features/rides/ride-types';
import type { LyftFareEstimate, LyftRideTypeEnum } from '@core/features/rides/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sheetToolbar } from '../chrome/sheet-toolbar';
import { CoreSheetContextBridge, useCoreSheetContextBridge } from '../context';
import { ClickEventName, ComponentName, rideEvents } from '../events';

interface SelectedProps {
  title: string;
  subtitle: string;
  imageSrc?: string;
  isDisabled?: boolean;
  isError?: boolean;
  onPress?: () => void;
}

/** The car that the ride will use. */
export function FareEstimateSelected({
  title,
  subtitle,
  imageSrc = LyftCarStandardImage,
  isDisabled = false,
  isError = false,
  onPress,
}: SelectedProps) {
  return (
    <PressTarget role={isDisabled ? undefined : 'button'} isDisabled={isDisabled} onPress={onPress}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="between-md"
        radius="radius-md"
        p="padding-lg"
        bg="element/background/container"
      >
        <CoreImage source={{ uri: imageSrc }} alt="" style={[styles.car, isDisabled && styles.dimmed]} />
        <View style={styles.text}>
          <Strong.Xxs>{title}</Strong.Xxs>
          <Body.Sm color={isError ? 'validation/foreground/content/error' : 'action/foreground/content/secondary'}>
            {subtitle}
          </Body.Sm>
        </View>
        {!isDisabled && <Icon token="caret-right-bold" size="content-xs" color="action/foreground/content/secondary" />}
      </Box>
    </PressTarget>
  );
}

export const FareEstimateSelectedLoader = () => (
  <Box
    accessible
    role="progressbar"
    aria-label="Looking for cars"
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    radius="radius-md"
    p="padding-lg"
    bg="element/background/container"
  >
    <Skeleton width={36} height={36} borderRadius={4} />
    <View style={styles.text}>
      <Skeleton width={100} height={20} borderRadius={4} />
      <Skeleton width={150} height={16} borderRadius={4} />
    </View>
    <Icon
      token="caret-right-bold"
      size="content-sm"
      color="visual/background/scrim/scrim-contrast-alpha/scrim-contrast-400"
    />
  </Box>
);

const sheetEvents = rideEvents(ComponentName.FareEstimateSheet);

interface ChooserProps {
  fareEstimates: readonly LyftFareEstimate[];
  /** The chosen car. None if that has gone since. */
  defaultFareEstimate?: LyftFareEstimate;
  onChange: (rideType: LyftRideTypeEnum) => void;
}

/** Shows the chosen car, and leads to the others. */
export function LyftFareEstimateForm({ fareEstimates, defaultFareEstimate, onChange }: ChooserProps) {
  const bridge = useCoreSheetContextBridge();
  const sheet = useRef<SheetHandle>(null);
  const [marked, setMarked] = useState<LyftRideTypeEnum>();
  const chosen = marked ?? defaultFareEstimate?.rideType;
  const open = () => sheet.current?.open();
  const close = () => sheet.current?.close();

  function mark(next: LyftRideTypeEnum) {
    sheetEvents.click(ClickEventName.SelectFareEstimatePressed, { rideType: next });
    setMarked(next);
  }

  function confirm() {
    if (!chosen) return;
    sheetEvents.click(ClickEventName.ConfirmSelectionButtonPressed, { rideType: chosen });
    onChange(chosen);
    close();
  }

  return (
    <>
      {defaultFareEstimate ? (
        <FareEstimateSelected
          title={getLyftRideDetails(defaultFareEstimate.rideType).title}
          imageSrc={getLyftRideDetails(defaultFareEstimate.rideType).imageSrc}
          subtitle={describeArrival(defaultFareEstimate)}
          onPress={open}
        />
      ) : (
        <FareEstimateSelected isError title="Choose another car" subtitle={CAR_GONE} onPress={open} />
      )}
      <SheetPartial
        ref={sheet}
        toolbar={sheetToolbar('Choose your car', close)}
        actionRails={
          <Box px="padding-4xl" py="padding-xl">
            <Button
              content="Confirm"
              color="context"
              size="large"
              behavior="fill"
              offReason={!chosen && 'Choose a car'}
              onPress={confirm}
            />
          </Box>
        }
        onClosed={() => setMarked(undefined)}
        testID="fare-estimate-sheet"
      >
        <CoreSheetContextBridge value={bridge}>
          <SelectFareEstimate
            fareEstimates={fareEstimates}
            selected={chosen}
            describe={({ pickupEtaSeconds }, { subtitle }) => ({
              subtitle: pickupEtaSeconds ? `${formatTimeFromSeconds(pickupEtaSeconds)} after checkout` : subtitle,
            })}
            onSelect={(fare) => mark(fare.rideType)}
          />
        </CoreSheetContextBridge>
      </SheetPartial>
    </>
  );
}

interface Props extends ChooserProps {
  isLoading: boolean;
  /** Both ends of the ride are known. */
  canAsk: boolean;
  isError: boolean;
  error?: unknown;
  onRetry: () => unknown;
}

const NO_CAR = { title: 'Standard', isDisabled: true } as const;

/** Which car comes, or why none can be chosen yet. */
export function FareEstimateForm({ isLoading, canAsk, isError, error, onRetry, ...chooser }: Props) {
  if (isLoading) return <FareEstimateSelectedLoader />;
  if (!canAsk) return <FareEstimateSelected {...NO_CAR} subtitle={RIDE_TIME_ESTIMATE_DEFAULT_TEXT} />;
  // When prices can't be read again, the last ones still hold.
  if (chooser.fareEstimates.length > 0) return <LyftFareEstimateForm {...chooser} />;
  const subtitle = isError ? getErrorMessage(error, 'Error looking for available cars') : 'Currently no cars available';
  return (
    <Box gap="between-md">
      <FareEstimateSelected {...NO_CAR} isError subtitle={subtitle} />
      <RetryButton color="secondary" size="small" onRetry={onRetry} style={styles.retry} />
    </Box>
  );
}

const styles = StyleSheet.create({
  text: { flex: 1, gap: 2 },
  car: { width: 64, height: 40, borderRadius: 8 },
  dimmed: { opacity: 0.4 },
  retry: { alignSelf: 'flex-start' },
});

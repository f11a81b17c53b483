import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { DEFAULT_TOAST_TITLE, useErrorHandler } from '@core/services/errors/use-error-handler';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { ConfirmButton, ReviewTotal } from '@kit/screen/ReviewPage';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TierUpgrade, useTierUpgradeUI } from '../use-tier-upgrade';

const TITLE = 'Upgrade your bonus';

interface SheetProps {
  ref: SheetController['ref'];
  isUpgrading: boolean;
  onUpgrade: () => Promise<unknown>;
  onClose: () => void;
}

interface UpgradeSheetProps extends SheetProps {
  /** Dollars. */
  zelkCashCost: number;
  description: string | null;
  ctaText: string;
  icon: IconToken;
  isDisabled: boolean;
  /** Why the last try was refused. */
  error?: string;
}

const TILE = {
  size: 'lg-h',
  backgroundColor: 'action/background/context-container',
  iconColor: 'action/foreground/content/on-context-container',
} as const;

export function UpgradeSheet({ ref, zelkCashCost, description, ctaText, icon, ...props }: UpgradeSheetProps) {
  const { isDisabled, isUpgrading, error, onUpgrade, onClose } = props;
  return (
    <SheetPartial ref={ref} accessibilityLabel={TITLE} onClosed={onClose}>
      <Box gap="between-lg">
        <ThemeProvider colorOptions={{ context: 'travel' }}>
          <View style={styles.icons}>
            <Thumbnail {...TILE} icon="coins-regular" style={styles.leftIcon} />
            <Thumbnail {...TILE} icon={icon} style={styles.rightIcon} />
          </View>
        </ThemeProvider>
        <Box gap="between-xs">
          <Heading.Md style={styles.centeredText}>{TITLE}</Heading.Md>
          {!isDisabled && <Secondary.Md style={styles.centeredText}>{description}</Secondary.Md>}
        </Box>
        <ReviewTotal label="Zelk Cash" amount={toCurrencyString(zelkCashCost)} />
        <ConfirmButton
          content={ctaText}
          offReason={isDisabled && (description ?? 'This upgrade isn’t available right now')}
          error={error}
          isLoading={isUpgrading}
          onPress={onUpgrade}
        />
      </Box>
    </SheetPartial>
  );
}

export function TierUpgradeSheet({ ref, isUpgrading, onUpgrade, onClose, ...upgrade }: SheetProps & TierUpgrade) {
  const ui = useTierUpgradeUI(upgrade);
  const { handleError } = useErrorHandler();
  const [refusal, setRefusal] = useState<string>();

  async function handlePress() {
    setRefusal(undefined);
    try {
      // Otherwise nothing was bought yet, and the sheet shows the current price for another try.
      if (await onUpgrade()) onClose();
    } catch (error) {
      const errorMessage = getErrorMessage(error, DEFAULT_TOAST_TITLE);
      setRefusal(errorMessage);
      handleError({ error, errorMessage, trackingCode: TransferPartnersTrackingEvents.UPGRADE_ERROR });
    }
  }

  return (
    <UpgradeSheet
      {...ui}
      ref={ref}
      zelkCashCost={upgrade.upgradeData.zelkCashCost}
      icon="arrows-left-right-regular"
      isUpgrading={isUpgrading}
      error={refusal}
      onUpgrade={handlePress}
      onClose={() => {
        setRefusal(undefined);
        onClose();
      }}
    />
  );
}

const styles = StyleSheet.create({
  icons: { flexDirection: 'row', justifyContent: 'center' },
  leftIcon: { transform: [{ rotate: '-3deg' }], marginRight: -10, borderRadius: 999 },
  rightIcon: { transform: [{ rotate: '3deg' }], borderRadius: 999 },
  centeredText: { textAlign: 'center' },
});

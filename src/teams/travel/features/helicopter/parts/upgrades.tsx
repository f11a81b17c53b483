import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Toggle } from '@kit/controls/selection/Toggle';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { Icon } from '@kit/icons/Icon';
import { ErrorText } from '@kit/screen/ErrorText';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatAmount } from '@travel/amounts';
import { getUpgradeIconToken, getUpgradeRate } from '@travel/blade/fares';
import type { BladeUpgrade, BladeUpgradeQuantities } from '@travel/blade/types';
import { bladeStrings } from '@travel/texts/ground-transport';
import { View } from 'react-native';

export const needsAddress = ({ config, groundConnect }: BladeUpgrade) =>
  Boolean(config?.isGroundConnect || groundConnect);

const RATE_UNITS = { piece: ' each', passenger: ' per passenger', booking: '' };

function getPriceText(upgrade: BladeUpgrade): string {
  const { amount, per } = getUpgradeRate(upgrade);
  return formatAmount(amount) + RATE_UNITS[per];
}

interface CardProps {
  upgrade: BladeUpgrade;
  quantity: number;
  address: string;
  isDisabled: boolean;
  onChange: (quantity: number) => void;
  onOpenAddress: () => void;
}

function UpgradeCard({ upgrade, quantity, address, isDisabled, onChange, onOpenAddress }: CardProps) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  const { name = '', description, config } = upgrade;
  const most = config?.maxQuantity ?? 1;
  const flip = () => onChange(quantity > 0 ? 0 : 1);
  return (
    <View role="group" aria-label={name} style={styles.card}>
      <View style={[styles.row, styles.wrapping]}>
        <Icon token={getUpgradeIconToken(upgrade)} size="content-md" />
        <PressTarget
          accessible={false}
          tabIndex={-1}
          onPress={most > 1 || isDisabled ? undefined : flip}
          style={column}
        >
          <Strong.Xxs>{name}</Strong.Xxs>
          <Secondary.Xs>{description}</Secondary.Xs>
          <Secondary.Xs tabular>{getPriceText(upgrade)}</Secondary.Xs>
        </PressTarget>
        <View style={[styles.control, most > 1 && styles.stepper]}>
          {most > 1 ? (
            <Stepper
              label={name}
              size="small"
              value={quantity}
              min={0}
              max={most}
              disabled={isDisabled}
              onIncrement={() => onChange(quantity + 1)}
              onDecrement={() => onChange(quantity - 1)}
            />
          ) : (
            <Toggle accessibilityLabel={name} isSelected={quantity > 0} isDisabled={isDisabled} onPress={flip} />
          )}
        </View>
      </View>
      {quantity > 0 && needsAddress(upgrade) && (
        <View style={[styles.row, styles.wrapping]}>
          <Icon token="map-pin-regular" size="content-sm" color={SECONDARY_COLOR} />
          <Secondary.Sm mask style={column}>
            {address || 'No address yet'}
          </Secondary.Sm>
          <View style={styles.control}>
            <ButtonLink content={address ? 'Change' : 'Add address'} isDisabled={isDisabled} onPress={onOpenAddress} />
          </View>
        </View>
      )}
    </View>
  );
}

/** What every add-on is and costs. */
function BladeUpgradeListSheet({
  upgrades,
  sheet,
}: {
  upgrades: BladeUpgrade[];
  sheet: ReturnType<typeof useZelkSheet>;
}) {
  const styles = useThemedStyles(themedStyles);
  return (
    <SheetPartial
      ref={sheet.ref}
      accessibilityLabel={bladeStrings.UPGRADES_AND_ADD_ONS}
      head={<SheetCloseToolBar title={bladeStrings.UPGRADES_AND_ADD_ONS} onClose={sheet.close} />}
    >
      <Box gap="between-2xl">
        {upgrades.map((upgrade) => (
          <View accessible key={upgrade.upgradeId} style={styles.row}>
            <Icon token={getUpgradeIconToken(upgrade)} size="content-md" />
            <View style={styles.fill}>
              <View style={styles.heading}>
                <Strong.Xxs style={styles.name}>{upgrade.name}</Strong.Xxs>
                <Secondary.Sm tabular>{getPriceText(upgrade)}</Secondary.Sm>
              </View>
              <Secondary.Sm>{upgrade.description}</Secondary.Sm>
            </View>
          </View>
        ))}
      </Box>
    </SheetPartial>
  );
}

interface Props {
  upgrades: BladeUpgrade[];
  quantities: BladeUpgradeQuantities;
  address: string;
  isDisabled: boolean;
  onChange: (quantities: BladeUpgradeQuantities) => void;
  onOpenAddress: () => void;
}

/** The upgrades and add-ons that a flight offers. */
export function BladeUpgradesSection({ upgrades, quantities, onChange, ...shared }: Props) {
  const sheet = useZelkSheet();
  const isOffered = (id: string) => upgrades.some(({ upgradeId }) => upgradeId === id);
  const lacksChosen = Object.entries(quantities).some(([id, quantity = 0]) => quantity > 0 && !isOffered(id));
  const notice = lacksChosen && (
    <ErrorText>An add-on you chose isn’t available anymore, so it isn’t part of this booking.</ErrorText>
  );
  if (upgrades.length === 0) return notice;
  return (
    <Box gap="between-sm">
      <SectionHeading
        title={bladeStrings.UPGRADES_AND_ADD_ONS}
        action={<ButtonLink content="Details" accessibilityLabel="Details of the add-ons" onPress={sheet.open} />}
      />
      {upgrades.map((upgrade) => (
        <UpgradeCard
          key={upgrade.upgradeId}
          {...shared}
          upgrade={upgrade}
          quantity={quantities[upgrade.upgradeId] ?? 0}
          onChange={(quantity) => onChange({ ...quantities, [upgrade.upgradeId]: quantity })}
        />
      ))}
      {notice}
      <BladeUpgradeListSheet upgrades={upgrades} sheet={sheet} />
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  card: {
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  wrapping: { flexWrap: 'wrap' },
  control: { marginLeft: 'auto' },
  stepper: { minWidth: 100, alignItems: 'flex-end' },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  name: { flexShrink: 1 },
});

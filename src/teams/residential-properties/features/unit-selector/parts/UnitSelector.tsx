import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { findCurrentUnit, isConnectedUnit, isMaskedUnit } from '@core/features/unit-connection/rules';
import type { SwitcherUnit, UserUnit } from '@core/features/unit-connection/types';
import { useUserUnits } from '@core/features/unit-connection/use-user-units';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { QueryView } from '@kit/screen/QueryView';
import { Caret } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useRecentOONUnits } from '../use-recent-oon-units';
import { useRemovalText } from '../use-removal-text';
import { useRemoveHome } from '../use-remove-home';
import { OTHER_ADDRESS, useSwitchHome } from '../use-switch-home';
import { AddHomeModule } from './AddHomeModule';
import { describeUnit, FoundHomes } from './FoundHomes';

export function UnitSelectorSectionTitle({ icon, title }: { icon: IconToken; title: string }) {
  return (
    <View style={styles.title}>
      <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
      <View style={styles.titleLine}>
        <Heading.Xxs color={SECONDARY_COLOR} style={{ flexShrink: 1 }}>
          {title}
        </Heading.Xxs>
        <Box borderColor="element/foreground/contour/outline-alternate" style={styles.rule} />
      </View>
    </View>
  );
}

interface CustomListItemProps {
  label?: string;
  onPress: () => void;
  isCurrentAddress?: boolean;
  children: ReactNode;
}

export const CustomListItem = ({ label, onPress, isCurrentAddress, children }: CustomListItemProps) => (
  <PressTarget role="button" accessibilityLabel={label} onPress={onPress} pressedStyle={styles.pressed}>
    <Box
      bg="element/background/surface"
      radius="radius-md"
      borderColor={
        isCurrentAddress ? 'element/foreground/contour/outline' : 'element/foreground/contour/outline-alternate'
      }
      style={styles.item}
    >
      {children}
    </Box>
  </PressTarget>
);

const HomeLabel = ({ title, note }: { title: string; note: string }) => (
  <View style={[styles.label, { minWidth: useWordsWidth() }]}>
    {/* The space keeps the two texts apart in the button's name. */}
    <Strong.Xxs mask>{`${title} `}</Strong.Xxs>
    <Secondary.Xs>{note}</Secondary.Xs>
  </View>
);

interface Props {
  heading?: string;
  /** In a sheet, a press on the current home only closes it. */
  type?: 'sheet';
  /** Absent when the selector is drawn inline. */
  closeSheet?: () => void;
}

interface HomesProps extends Props, ReturnType<typeof useSwitchHome> {
  units: UserUnit[];
  askToRemove: (unit: SwitcherUnit) => void;
}

function Homes({ units, heading, type, handleConfirm, switchingTo, close, askToRemove }: HomesProps) {
  const [isEditing, setEditing] = useState(false);
  const connected = units.filter(isConnectedUnit);
  const current = findCurrentUnit(connected, useSelector(selectResidentUnit));
  const rentals = connected.filter(({ isMortgage }) => !isMortgage);
  const outOfNetwork = useRecentOONUnits(rentals.filter(({ inNetworkUnit }) => !inNetworkUnit));

  function renderHome(unit: SwitcherUnit) {
    const isCurrent = unit.uuid === current?.uuid && unit.residentId === current.residentId;
    const title = unit.address ?? 'Your home';
    const choose = () => (isCurrent && type === 'sheet' ? close() : handleConfirm(unit.uuid, unit.residentId));
    if (isEditing) {
      return (
        <CustomListItem
          key={`${unit.uuid}/${unit.residentId}`}
          // In a browser, a control's name must contain its visible text.
          label={`Remove ${[title, describeUnit(unit)].filter(Boolean).join(' ')}`}
          onPress={() => askToRemove(unit)}
        >
          <HomeLabel title={title} note={describeUnit(unit)} />
          <Icon token="trash-regular" size="content-sm" color="validation/foreground/content/error" />
        </CustomListItem>
      );
    }
    return (
      <CustomListItem key={`${unit.uuid}/${unit.residentId}`} isCurrentAddress={isCurrent} onPress={choose}>
        <HomeLabel title={title} note={switchingTo === unit.uuid ? 'Switching…' : describeUnit(unit)} />
        <View>{isCurrent ? <Badge content="Current" color="success" size="small" /> : <Caret />}</View>
      </CustomListItem>
    );
  }

  const masked = units.filter(isMaskedUnit).map(({ unitUuid, maskedAddress }) => (
    <CustomListItem key={unitUuid} onPress={() => handleConfirm(unitUuid)}>
      <HomeLabel title={maskedAddress} note="Verify with a code to connect" />
      <Caret />
    </CustomListItem>
  ));

  const sections: { icon: IconToken; title: string; rows: ReactNode[] }[] = [
    {
      icon: 'buildings-regular',
      title: 'Partner properties',
      rows: rentals.filter(({ inNetworkUnit }) => inNetworkUnit).map(renderHome),
    },
    { icon: 'map-pin-regular', title: 'Outside our network', rows: outOfNetwork.map(renderHome) },
    { icon: 'house-regular', title: 'Mortgages', rows: connected.filter((unit) => unit.isMortgage).map(renderHome) },
    { icon: 'magnifying-glass-regular', title: 'Is this yours?', rows: masked },
  ];

  return (
    <Box gap="between-xl">
      {heading && <Heading.Sm>{heading}</Heading.Sm>}
      {sections
        .filter(({ rows }) => rows.length > 0)
        .map(({ icon, title, rows }) => (
          <Box key={title} gap="between-sm">
            <UnitSelectorSectionTitle icon={icon} title={title} />
            {rows}
          </Box>
        ))}
      <FoundHomes onConnected={close}>
        <Box gap="between-sm">
          <Button
            content="Add a home"
            leftIcon="plus-regular"
            color="secondary"
            behavior="fill"
            onPress={() => void handleConfirm(OTHER_ADDRESS)}
          />
          {connected.length > 0 && (
            <Button
              content={isEditing ? 'Done' : 'Remove a home'}
              treatment="ghost"
              behavior="fill"
              onPress={() => setEditing(!isEditing)}
            />
          )}
          {/* The rows above change what they do, and this button its name. */}
          <SpokenMessage text={isEditing ? 'Choose a home above to remove it' : undefined} />
        </Box>
      </FoundHomes>
    </Box>
  );
}

/** Lists the member's homes and switches to the one they pick. Inline, a member without any is asked to add one. */
export function UnitSelector(props: Props) {
  // Kept out of the list, which is replaced while the homes reload after a switch.
  const switcher = useSwitchHome(props.closeSheet);
  const { unit, isAsking, isRemoving, error, ask, cancel, confirm } = useRemoveHome();
  const { text, isLoading } = useRemovalText(isAsking, unit);
  return (
    <>
      <QueryView
        query={useUserUnits()}
        errorTitle="We couldn’t load your homes"
        empty={props.closeSheet ? undefined : <AddHomeModule />}
      >
        {(units) => <Homes units={units} {...props} {...switcher} askToRemove={ask} />}
      </QueryView>
      <ConfirmDialog
        show={isAsking}
        title="Remove this home?"
        text={text}
        error={error}
        action={{
          label: 'Remove home',
          isDestructive: true,
          // Not before the member can read what ends with the home.
          isLoading: isRemoving || isLoading,
          onPress: () => void confirm(),
        }}
        closeLabel="Keep it"
        onClose={cancel}
      />
    </>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  titleLine: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  rule: { flex: 1, borderTopWidth: StyleSheet.hairlineWidth },
  /** With larger text, “Current” goes below. */
  item: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    minHeight: 64,
    padding: 14,
    borderWidth: 1,
  },
  label: { flex: 1 },
  pressed: { opacity: 0.7 },
});

/*
 * Shows the row components, headings and text styles side by side with fixed sample content. The
 * rows vary in which optional parts they use, such as an icon, a note or an external mark, so the
 * layouts can be compared. The switch is the one control that keeps state.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { AmountRow, LinkRow, RowGroup, Rows, ValueLine } from '../../screen/rows';
import { SectionHeading } from '../../screen/SectionHeading';
import { SwitchRow } from '../../screen/SwitchRow';
import { Secondary, Strong } from '../../screen/text';
import { Specimen } from '../frame/Specimen';

/**
 * Fills the press handlers of the link rows and the heading, so they render as pressable without
 * leading anywhere. The amount rows are given no handler, which shows their plain form.
 */
const noop = () => {};

export default function RowsExample() {
  // The switch row holds no value of its own here: it gets `isOn` and reports changes through
  // `setIsOn`, so without this state it would have nothing to update.
  const [isOn, setIsOn] = useState(true);
  return (
    <>
      <Specimen title="RowGroup with LinkRow and SwitchRow">
        <RowGroup title="Settings">
          <LinkRow icon="lock-regular" title="Security" note="Passkeys and devices" onPress={noop} />
          <LinkRow title="Privacy policy" isExternal onPress={noop} />
          <SwitchRow title="Rent reminders" note="Three days before rent is due" isOn={isOn} onChange={setIsOn} />
        </RowGroup>
      </Specimen>
      <Specimen title="SectionHeading and Rows with AmountRow">
        <SectionHeading title="Payments" onSeeAll={noop} />
        <Rows>
          <AmountRow
            icon="check-circle-regular"
            title="December rent"
            note="Dec 1"
            amount="$2,140.00"
            amountNote="+2,140 pts"
          />
          <AmountRow icon="clock-regular" title="Parking" note="Nov 28" amount="$90.00" amountNote="Pending" />
        </Rows>
      </Specimen>
      <Specimen title="ValueLine">
        <View>
          <ValueLine label="Rent and charges" value="$2,140.00" />
          <ValueLine label="Points" value="−$100.00" valueColor="validation/foreground/content/success" />
        </View>
      </Specimen>
      <Specimen title="Strong and Secondary">
        <Strong.Xs>Bold text that isn’t a heading</Strong.Xs>
        <Secondary.Md>A sentence under a title</Secondary.Md>
        <Secondary.Sm>An explanation in a card</Secondary.Sm>
        <Secondary.Xs>A note in a row</Secondary.Xs>
      </Specimen>
    </>
  );
}

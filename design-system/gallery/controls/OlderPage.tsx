/*
 * Shows the controls kept under older, many of them in fixed states. Three values are live: the
 * switch, the chosen sort and the region. Each is passed down with its setter, so the control
 * reports a change and the page hands the new value back. What is typed in the text fields isn't
 * held here; they get a default value at most. Button and pill presses go to an empty function.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Accordion } from '../../controls/older/Accordion';
import { AddToMobileWallet } from '../../controls/older/AddToMobileWallet';
import { Block } from '../../controls/older/Block';
import { Checkbox } from '../../controls/older/Checkbox';
import { CoreButton } from '../../controls/older/CoreButton';
import { CorePill } from '../../controls/older/CorePill';
import { CoreTextInput } from '../../controls/older/CoreTextInput';
import { CustomSwitch } from '../../controls/older/CustomSwitch';
import { Cell } from '../../controls/older/code-screen-pieces';
import { ModalSelect } from '../../controls/older/ModalSelect';
import { RadioButton } from '../../controls/older/RadioButton';
import { Switch } from '../../controls/older/Switch';
import { TextButton } from '../../controls/older/TextButton';
import ZelkMenu, { ZelkMenuView } from '../../controls/older/ZelkMenu';
import { Icon } from '../../icons/Icon';
import { Specimen } from '../frame/Specimen';

const nothing = () => {};
/**
 * The third entry is disabled to show a row that can't be chosen. At module level the entries stay
 * the same objects from render to render, so a chosen one still equals its place in the list by
 * reference.
 */
const sorts = [
  { id: 1, title: 'Nearest' },
  { id: 2, title: 'Most points' },
  { id: 3, title: 'Newest', disabled: true },
];

export default function OlderPage() {
  // Drives the Switch alone. The CustomSwitch, Checkbox and RadioButton beside it have fixed
  // props, one on and one off of each, to compare both looks.
  const [isOn, setIsOn] = useState(true);
  // Holds the whole entry, not its id, and begins undefined, so nothing is chosen at first. The
  // type is taken from sorts and follows it when a field is added.
  const [sort, setSort] = useState<(typeof sorts)[number]>();
  // Holds an id from the options given to ModalSelect; 'ny' is New York. The type is wider than a
  // string, which lets setRegion be passed straight to onChange.
  const [region, setRegion] = useState<string | number>('ny');
  // The third Cell holds one space: JSX keeps whitespace that stands within a single line, so the
  // focused cell gets a string child instead of none. The first wallet button is given no size,
  // the second 131 by 42.
  return (
    <>
      <Specimen title="Buttons">
        <CoreButton label="Primary" size="large" onPress={nothing} />
        <CoreButton label="Secondary" type="secondary" onPress={nothing} />
        <CoreButton label="Tertiary" type="tertiary" onPress={nothing} />
        <CoreButton label="Pharmacy" type="pharmacy" onPress={nothing} />
        <CoreButton label="Loading" loading onPress={nothing} />
        <TextButton
          text="Continue"
          rightElement={
            <Icon token="caret-right-bold" size="content-xs" color="action/foreground/content/on-primary" />
          }
          onPress={nothing}
        />
        <TextButton text="Other ways to sign in" intent="secondary" onPress={nothing} />
        <TextButton text="Working" isLoading onPress={nothing} />
      </Specimen>
      <Specimen title="Pills and marks" isRow>
        <CorePill label="18 %" onPress={nothing} />
        <CorePill label="20 %" type="secondary" onPress={nothing} />
        <CorePill label="Filter" type="tertiary" onPress={nothing} />
        <CorePill label="Large" size="large" onPress={nothing} />
        <CustomSwitch on textOverride="Linked" />
        <CustomSwitch on={false} textOverride="Not linked" />
        <Switch value={isOn} onValueChange={setIsOn} accessibilityLabel="Share data" />
        <Checkbox checked />
        <Checkbox />
        <RadioButton isSelected size={10} />
        <RadioButton size={10} />
      </Specimen>
      <Specimen title="Fields">
        <CoreTextInput label="City" defaultValue="New York" hint="Where you rent" />
        <CoreTextInput label="Income" type="negative" defaultValue="12" hint="Enter a yearly amount." />
        <CoreTextInput placeholder="Tell us more" multiline />
        <ModalSelect
          options={[
            { id: 'ny', label: 'New York' },
            { id: 'la', label: 'Los Angeles' },
          ]}
          value={region}
          onChange={setRegion}
        />
        <View style={{ flexDirection: 'row', gap: 8 }}>
          <Cell>4</Cell>
          <Cell>1</Cell>
          <Cell isFocused> </Cell>
        </View>
      </Specimen>
      <Specimen title="Lists">
        <Block label="Sort by">
          <ZelkMenuView style={{ paddingTop: 0 }}>
            <ZelkMenu actions={sorts} selectedItem={sort} setSelectedItem={setSort} selectionIndicator="radio" />
          </ZelkMenuView>
        </Block>
        <Accordion
          title="Questions"
          items={[
            { title: 'When do points arrive?', content: 'Two days after your payment has cleared.' },
            { title: 'Is there a fee?', content: 'Not from a bank account.' },
          ]}
        />
      </Specimen>
      <Specimen title="Phone wallet" isRow>
        <AddToMobileWallet onPress={nothing} />
        <AddToMobileWallet height={42} width={131} onPress={nothing} />
      </Specimen>
    </>
  );
}

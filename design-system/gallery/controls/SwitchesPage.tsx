import { useState } from 'react';
import { View } from 'react-native';
import { LoaderTripleDot } from '../../controls/steppers/LoaderTripleDot';
import { LocationSwitch } from '../../controls/steppers/LocationSwitch';
import { ProgressBar } from '../../controls/steppers/ProgressBar';
import { Slider } from '../../controls/steppers/Slider';
import { Stepper } from '../../controls/steppers/Stepper';
import { ButtonSegmented } from '../../controls/switches/ButtonSegmented';
import { ButtonSwitch } from '../../controls/switches/ButtonSwitch';
import { Body, Heading, Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';
import { Surface } from './Surface';

const wallet = [
  { id: 'cards', icon: 'credit-card-fill', accessibilityLabel: 'Cards' },
  { id: 'accounts', icon: 'bank-fill', accessibilityLabel: 'Accounts' },
];
const labelled = [
  { id: 'cards', icon: 'plane-right-bold', accessibilityLabel: 'Travel', label: 'Travel' },
  { id: 'accounts', icon: 'gift-box-fill', accessibilityLabel: 'Everyday Rewards', label: 'Everyday' },
];
const withMenu = [{ ...wallet[0], hasMenu: true }, wallet[1]] as typeof wallet;

const POINTS = 24180;
const points = (value: number) => value.toLocaleString('en-US');

export default function SwitchesPage() {
  const [term, setTerm] = useState(1);
  const [shown, setShown] = useState('cards');
  const [isNearMe, setIsNearMe] = useState(false);
  const [guests, setGuests] = useState(2);
  const [used, setUsed] = useState(18180);
  const switches = { selected: shown, onToggle: setShown };

  return (
    <>
      <Specimen title="Use points">
        <Surface style={{ gap: 4 }}>
          <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
            <Heading.Xxs>Use points</Heading.Xxs>
            <Heading.Xxs tabular>{points(used)}</Heading.Xxs>
          </View>
          <Slider
            value={used}
            max={POINTS}
            step={500}
            onValueChange={setUsed}
            accessibilityLabel="Use points"
            accessibilityValueText={`${points(used)} points`}
          />
          <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
            <Label.Sm color="element/foreground/content/on-surface-alternate">of {points(POINTS)} points</Label.Sm>
            <Label.Sm color="validation/foreground/content/success" tabular>
              −${(used / 181.8).toFixed(2)}
            </Label.Sm>
          </View>
        </Surface>
        <Slider value={40} max={100} isDisabled accessibilityLabel="Disabled" />
        <ProgressBar progress={0.64} accessibilityLabel="Way to Gold" />
      </Specimen>
      <Specimen title="Segments">
        <ButtonSegmented
          choices={3}
          position={term}
          onPositionChange={setTerm}
          segmentContent={['6 months', '12 months', '18 months']}
          accessibilityLabel="Lease term selection"
        />
        <ButtonSegmented
          choices={2}
          position={0}
          segmentContent={['Points', 'Cash']}
          isDisabled
          accessibilityLabel="Pay with"
        />
      </Specimen>
      <Specimen title="Switch between two screens" isRow>
        <ButtonSwitch {...switches} buttonSwitchOptions={wallet} />
        <ButtonSwitch {...switches} buttonSwitchOptions={wallet} size="sm" treatment="floating" />
        <ButtonSwitch {...switches} buttonSwitchOptions={withMenu} treatment="floating" />
        <ButtonSwitch {...switches} buttonSwitchOptions={labelled} />
        <ButtonSwitch {...switches} buttonSwitchOptions={wallet} isDisabled />
        <LocationSwitch isSecond={isNearMe} onChange={setIsNearMe} accessibilityLabel="Around me" />
      </Specimen>
      <Specimen title="Quantity">
        {(['small', 'medium', 'large'] as const).map((size) => (
          <Stepper
            key={size}
            label="Guests"
            size={size}
            value={guests}
            min={1}
            max={4}
            onIncrement={() => setGuests(guests + 1)}
            onDecrement={() => setGuests(guests - 1)}
          />
        ))}
        <Stepper label="Rooms" value={2} disabled />
      </Specimen>
      <Specimen title="Busy" isRow>
        {(['XS', 'small', 'medium', 'large'] as const).map((size) => (
          <LoaderTripleDot key={size} size={size} />
        ))}
        <LoaderTripleDot size="large" color="visual/accent/accent-primary" />
        <Body.Sm color="element/foreground/content/on-surface-alternate">Looking at rides…</Body.Sm>
      </Specimen>
    </>
  );
}

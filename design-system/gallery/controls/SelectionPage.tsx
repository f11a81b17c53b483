import { useState } from 'react';
import { Checkbox } from '../../controls/selection/Checkbox';
import CheckboxThumbnail from '../../controls/selection/CheckboxThumbnail';
import { Radio } from '../../controls/selection/Radio';
import RadioThumbnail from '../../controls/selection/RadioThumbnail';
import { Toggle } from '../../controls/selection/Toggle';
import { Specimen } from '../frame/Specimen';

export default function SelectionPage() {
  const [isOn, setIsOn] = useState(true);
  const [methods, setMethods] = useState(['bank']);
  const [method, setMethod] = useState('bank');
  const flip = () => setIsOn(!isOn);
  const take = (id: string) =>
    setMethods(methods.includes(id) ? methods.filter((other) => other !== id) : [...methods, id]);

  return (
    <>
      <Specimen title="Switch" isRow>
        {(['small', 'medium', 'large'] as const).map((size) => (
          <Toggle key={size} size={size} isSelected={isOn} onPress={flip} accessibilityLabel={`Autopay, ${size}`} />
        ))}
        <Toggle color="context" isSelected={isOn} onPress={flip} accessibilityLabel="Autopay, context" />
        <Toggle isSelected={!isOn} onPress={flip} accessibilityLabel="Manual payment" />
        <Toggle isSelected isDisabled onPress={flip} accessibilityLabel="Disabled" />
        <Toggle isDisabled onPress={flip} accessibilityLabel="Disabled" />
      </Specimen>
      <Specimen title="Check box" isRow>
        {(['medium', 'small'] as const).map((size) => (
          <Checkbox key={size} size={size} isSelected={isOn} onPress={flip} accessibilityLabel="Remember me" />
        ))}
        <Checkbox isSelected={!isOn} onPress={flip} accessibilityLabel="Forget me" />
        <Checkbox color="context" isSelected={isOn} onPress={flip} accessibilityLabel="Remember me" />
        <Checkbox isSelected isDisabled onPress={flip} accessibilityLabel="Disabled" />
        <Checkbox isDisabled onPress={flip} accessibilityLabel="Disabled" />
      </Specimen>
      <Specimen title="Radio" isRow>
        {(['medium', 'small'] as const).map((size) => (
          <Radio key={size} size={size} isSelected={isOn} onPress={flip} accessibilityLabel="Checking" />
        ))}
        <Radio isSelected={!isOn} onPress={flip} accessibilityLabel="Savings" />
        <Radio color="context" isSelected={isOn} onPress={flip} accessibilityLabel="Checking" />
        <Radio isSelected isDisabled onPress={flip} accessibilityLabel="Disabled" />
        <Radio isDisabled onPress={flip} accessibilityLabel="Disabled" />
      </Specimen>
      <Specimen title="Beside a thumbnail" isRow>
        <CheckboxThumbnail
          isSelected={methods.includes('bank')}
          onPress={() => take('bank')}
          accessibilityLabel="Bank"
          thumbnail={{ variant: 'icon-tile', icon: 'bank-regular' }}
        />
        <CheckboxThumbnail
          isSelected
          isDisabled
          onPress={() => take('card')}
          accessibilityLabel="Card"
          thumbnail={{ variant: 'icon-tile', icon: 'credit-card-regular' }}
        />
        {['bank', 'card'].map((id) => (
          <RadioThumbnail
            key={id}
            isSelected={method === id}
            onPress={() => setMethod(id)}
            accessibilityLabel={id}
            thumbnail={{ variant: 'icon-tile', icon: id === 'bank' ? 'bank-regular' : 'credit-card-regular' }}
          />
        ))}
      </Specimen>
    </>
  );
}

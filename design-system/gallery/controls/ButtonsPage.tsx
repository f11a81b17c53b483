/*
 * Shows the button family in its sizes, roles, treatments and states. The arrays at the top feed
 * the mapped specimens, so a value added there appears as one more button in each specimen that
 * maps it, or as one more specimen in the case of a treatment. The one piece of state is the
 * loading flag of the pay button; the other buttons have fixed props.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { ButtonLink } from '../../controls/buttons/ButtonLink';
import { ButtonProfile } from '../../controls/buttons/ButtonProfile';
import { CopyToClipboardButton } from '../../controls/buttons/CopyToClipboardButton';
import type { ButtonColor, ButtonSize, ButtonTreatment } from '../../controls/buttons/vocabulary';
import { Specimen } from '../frame/Specimen';

/**
 * Shared by the buttons whose press has nothing to show. At module level it stays the same
 * function from render to render.
 */
const nothing = () => {};
/**
 * Each role is the key, the color and the visible label of its button, so the values must be
 * unique.
 */
const roles: ButtonColor[] = ['primary', 'secondary', 'contrast', 'context', 'destructive'];
/**
 * Icon buttons are shown in a different set of roles: harmony and material are added and
 * destructive is left out.
 */
const iconRoles: ButtonColor[] = ['primary', 'secondary', 'harmony', 'contrast', 'context', 'material'];
/**
 * Mapped twice: once into whole specimens, where three treatments times five roles give 15
 * buttons, and once into the three disabled buttons.
 */
const treatments: ButtonTreatment[] = ['solid', 'outline', 'ghost'];
/**
 * Used for the text buttons and again for the icon buttons. In the icon row these keys sit beside
 * those of iconRoles without clashing, as React compares keys within one mapped array.
 */
const sizes: ButtonSize[] = ['large', 'medium', 'small', 'XS'];

export default function ButtonsPage() {
  const [isPaying, setIsPaying] = useState(false);
  // Plays through a payment without making a request: the press turns loading on, and a timer
  // turns it off 2.5 seconds later.
  const pay = () => {
    setIsPaying(true);
    setTimeout(() => setIsPaying(false), 2500);
  };

  // The specimen over pictures has a literal background, not a theme token, so the fixed-white and
  // fixed-black buttons are seen on the same ground in each mode. The buttons under "Disabled and
  // loading" hold their state for as long as the page is open, unlike the pay button.
  return (
    <>
      <Specimen title="A screen's own action">
        <Button
          content="Pay $2,040.00"
          leftIcon="lock-fill"
          size="large"
          behavior="fill"
          isLoading={isPaying}
          onPress={pay}
        />
        <Button content="Not now" size="large" behavior="fill" treatment="ghost" onPress={nothing} />
      </Specimen>
      <Specimen title="Off, with the reason">
        <Button content="Continue" size="large" behavior="fill" offReason="Choose a time" onPress={nothing} />
      </Specimen>
      <Specimen title="Sizes" isRow>
        {sizes.map((size) => (
          <Button key={size} content="Pay rent" size={size} onPress={nothing} />
        ))}
      </Specimen>
      {treatments.map((treatment) => (
        <Specimen key={treatment} title={`Roles, ${treatment}`} isRow>
          {roles.map((color) => (
            <Button key={color} content={color} color={color} treatment={treatment} size="small" onPress={nothing} />
          ))}
        </Specimen>
      ))}
      <Specimen title="Disabled and loading" isRow>
        {treatments.map((treatment) => (
          <Button key={treatment} content="Disabled" treatment={treatment} size="small" isDisabled onPress={nothing} />
        ))}
        <Button content="Loading" size="small" isLoading onPress={nothing} />
        <Button content="Loading" size="small" color="secondary" isLoading onPress={nothing} />
      </Specimen>
      <Specimen title="Icons and long labels">
        <Button content="Add a payment method" leftIcon="plus-bold" color="secondary" onPress={nothing} />
        <Button
          content="Open the lease in your building's resident portal"
          rightIcon="external-link-bold"
          treatment="outline"
          behavior="fill"
          onPress={nothing}
        />
      </Specimen>
      <Specimen title="Icon buttons" isRow>
        {iconRoles.map((color) => (
          <ButtonIcon
            key={color}
            icon="plus-bold"
            color={color}
            accessibilityLabel={`Add, ${color}`}
            onPress={nothing}
          />
        ))}
        {sizes.map((size) => (
          <ButtonIcon
            key={size}
            icon="x-bold"
            color="harmony"
            size={size}
            accessibilityLabel="Close"
            onPress={nothing}
          />
        ))}
        <ButtonIcon icon="x-bold" treatment="ghost" color="secondary" accessibilityLabel="Close" onPress={nothing} />
        <ButtonIcon icon="x-bold" treatment="outline" color="secondary" accessibilityLabel="Close" onPress={nothing} />
        <ButtonIcon icon="x-bold" color="secondary" isDisabled accessibilityLabel="Close" onPress={nothing} />
        <CopyToClipboardButton text="ZM-10482" accessibilityLabel="Copy order number" />
      </Specimen>
      <Specimen title="Over pictures">
        <View style={{ flexDirection: 'row', gap: 12, padding: 16, borderRadius: 16, backgroundColor: '#7D8C6E' }}>
          <ButtonIcon icon="caret-left-bold" color="fixed-white" accessibilityLabel="Back" onPress={nothing} />
          <ButtonIcon icon="heart-fill" color="fixed-black" accessibilityLabel="Save" onPress={nothing} />
          <ButtonIcon icon="heart-fill" color="fixed-white" isDisabled accessibilityLabel="Save" onPress={nothing} />
        </View>
      </Specimen>
      <Specimen title="Links" isRow>
        <ButtonLink content="See all" size="small" onPress={nothing} />
        <ButtonLink content="How points work" rightIcon="caret-right-bold" onPress={nothing} />
        <ButtonLink
          content="Details"
          color="secondary"
          size="large"
          leftIcon="question-circle-regular"
          onPress={nothing}
        />
        <ButtonLink content="Around your home" color="context" onPress={nothing} />
        <ButtonLink content="Disabled" isDisabled onPress={nothing} />
      </Specimen>
      <Specimen title="The member's own button" isRow>
        <ButtonProfile content="24k pts" accessibilityLabel="User profile 24180 points" onPress={nothing} />
        <ButtonProfile accessibilityLabel="User profile" onPress={nothing} />
      </Specimen>
    </>
  );
}

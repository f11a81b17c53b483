/*
 * Shows chips and badges, with some of the chips live. The place, the time and the open-now filter
 * each have their own state: a press goes through the setter and comes back as isSelected, so the
 * page decides which chip is selected. The other chips have fixed props and empty handlers. One
 * list of colors goes through three badge specimens, to compare tinted, full and outlined.
 */
import { useState } from 'react';
import { Badge } from '../../controls/badges/Badge';
import type { BadgeColor } from '../../controls/badges/badge-style';
import { ChipAssist } from '../../controls/chips/ChipAssist';
import { ChipFilter } from '../../controls/chips/ChipFilter';
import { ChipGroup } from '../../controls/chips/ChipGroup';
import { ChipInput } from '../../controls/chips/ChipInput';
import { ChipMenuCore } from '../../controls/chips/ChipMenuCore';
import { ChipSelect } from '../../controls/chips/ChipSelect';
import { ChipSelection } from '../../controls/chips/ChipSelection';
import { Specimen } from '../frame/Specimen';

/**
 * The const assertion keeps each pair a tuple of literals, so name and icon are destructured with
 * their exact types, not as plain strings.
 */
const places = [
  ['Dining', 'fork-knife-vertical-fill'],
  ['Fitness', 'dumbell-fill'],
  ['Rides', 'car-front-fill'],
  ['Grocery', 'shopping-basket-bold'],
  ['Pharmacy', 'pill-fill'],
] as const;
/**
 * Each time is the key, the label and the value compared with the chosen one, so a repeated time
 * would light two chips.
 */
const times = ['6:45', '7:00', '7:30', '8:15'];
const colors: BadgeColor[] = ['primary', 'secondary', 'context', 'success', 'warning', 'error', 'status'];

export default function ChipsPage() {
  // Holds one name, so choosing another place unselects the last. The start value has to match a
  // name in places, or no chip begins selected.
  const [place, setPlace] = useState('Dining');
  const [time, setTime] = useState('7:30');
  // The press sets this flag and the dismiss clears it. It isn't a toggle: pressing the chip while
  // it is on leaves it on.
  const [isOpenNow, setIsOpenNow] = useState(true);

  // In the first specimen the margin of -20 and the content padding of 20 cancel out, so the first
  // chip stays in line with the page while the row itself reaches 20 further on either side.
  return (
    <>
      <Specimen title="Choose">
        <ChipGroup layout="row" style={{ marginHorizontal: -20 }} contentContainerStyle={{ paddingHorizontal: 20 }}>
          {places.map(([name, icon]) => (
            <ChipSelect
              key={name}
              content={name}
              leadingIcon={icon}
              isSelected={place === name}
              onPress={() => setPlace(name)}
            />
          ))}
        </ChipGroup>
      </Specimen>
      <Specimen title="Filter, enter, open">
        <ChipGroup>
          <ChipFilter
            content="Open now"
            hasX
            isSelected={isOpenNow}
            onPress={() => setIsOpenNow(true)}
            onDismiss={() => setIsOpenNow(false)}
          />
          <ChipFilter content="Within a mile" onPress={() => {}} />
          <ChipFilter content="Full" isDisabled onPress={() => {}} />
          <ChipFilter content="Closed" isDisabled isSelected hasX onPress={() => {}} />
          <ChipMenuCore content="Cuisine" onPress={() => {}} />
          <ChipInput content="Window seat" isSelected onPress={() => {}} />
          <ChipAssist content="Ask for a table" leadingIcon="sparkle-regular" onPress={() => {}} />
          <ChipSelect content="Sold out" isDisabled onPress={() => {}} />
        </ChipGroup>
      </Specimen>
      <Specimen title="A value out of a few" isRow>
        {times.map((at) => (
          <ChipSelection key={at} content={at} isSelected={time === at} onPress={() => setTime(at)} />
        ))}
        <ChipSelection content="9:00" bottomContent="Sold Out" isDisabled onPress={() => {}} />
        <ChipSelection content="New York" size="small" icon="map-pin-fill" onPress={() => {}} />
      </Specimen>
      <Specimen title="Badges, tinted" isRow>
        {colors.map((color) => (
          <Badge key={color} content={color} color={color} size="small" />
        ))}
      </Specimen>
      <Specimen title="Badges, full color" isRow>
        {colors.map((color) => (
          <Badge key={color} content={color} color={color} size="small" hasTint={false} />
        ))}
      </Specimen>
      <Specimen title="Badges, outlined" isRow>
        {colors.map((color) => (
          <Badge key={color} content={color} color={color} size="small" treatment="outline" />
        ))}
      </Specimen>
      <Specimen title="Badges: sizes, shapes, icons" isRow>
        <Badge content="Medium" />
        <Badge content="Small" size="small" />
        <Badge content="XS" size="XS" />
        <Badge content="Standard" shape="standard" color="secondary" />
        <Badge content="Linked" leftIcon="check-bold" color="success" />
        <Badge content="Pending" rightIcon="hourglass-fill" color="secondary" />
      </Specimen>
    </>
  );
}

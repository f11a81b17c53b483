/*
 * Shows a map with a floating search field and a draggable sheet that lists places with bookable
 * times. It builds its own frame instead of using Phone, because the map has to lie behind
 * everything rather than scroll with the content. Later siblings paint over earlier ones, so the
 * order of map, status bar, search, sheet and tab bar matters. The selected category is the only
 * state kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChipAssist } from '../../controls/chips/ChipAssist';
import { ChipBase } from '../../controls/chips/ChipBase';
import { PressTarget } from '../../controls/press/PressTarget';
import { Icon } from '../../icons/Icon';
import { Divider } from '../../layout/Divider';
import { HorizontalScroller } from '../../layout/HorizontalScroller';
import { Row } from '../../layout/Row';
import { Shadow } from '../../shadows/Shadow';
import { SheetDraggable } from '../../sheets/SheetDraggable';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Body, Heading, Label } from '../../typography/families';
import { Picture, type PictureName } from './parts/Picture';
import { StatusBar } from './parts/StatusBar';
import { StreetMap } from './parts/StreetMap';
import { TabBar } from './parts/TabBar';

/**
 * Each name is the chip's text, its React key and the value that marks it as selected, so names
 * must stay unique.
 */
const categories = [
  { name: 'Dining', icon: 'fork-knife-fill' },
  { name: 'Fitness', icon: 'barbell-regular' },
  { name: 'Rides', icon: 'car-profile-regular' },
  { name: 'Grocery', icon: 'shopping-basket-regular' },
  { name: 'Pharmacy', icon: 'first-aid-regular' },
];

/**
 * `times` hold bare clock times, because the evening is added in the spoken label: '7:30' is read
 * as "Book 7:30 PM". They are also keys, so a time may appear once per place.
 */
const places: { name: string; note: string; reward: string; times: string[]; picture: PictureName }[] = [
  {
    name: 'Osteria Lina',
    note: 'Italian · $$ · 0.2 mi',
    reward: '3X points',
    times: ['7:00', '7:30', '8:15'],
    picture: 'restaurant',
  },
  {
    name: 'Sora Table',
    note: 'Japanese · $$$ · 0.5 mi',
    reward: '$10 Zelk Cash',
    times: ['6:45', '8:00', '9:00'],
    picture: 'ramen',
  },
];

export default function Nearby() {
  const styles = useThemedStyles(sheet);
  // The starting value must match a name in `categories`, or no chip starts out selected. Pressing
  // a chip stores its name, so one chip is selected at a time, and pressing it again leaves it
  // selected.
  const [category, setCategory] = useState('Dining');
  // The sheet opens at the first snap point, 63%, can be pulled up to 88%, and is not dismissible,
  // so the list stays within reach. Dividers go before each place except the first: two places
  // give one divider.
  return (
    <View style={styles.screen}>
      <StreetMap />
      <StatusBar />
      <Heading.Lg style={layout.unseen}>Nearby</Heading.Lg>
      <Shadow token="soft" mode="largeBottom" borderRadius="radius-max" style={styles.searchPlace}>
        <PressTarget aria-label="Search places, classes, dishes" onPress={() => {}} style={styles.search}>
          <Icon token="magnifying-glass-regular" size="content-sm" />
          <Body.Md color="element/foreground/content/on-surface-alternate" numberOfLines={1} style={layout.shrinks}>
            Search places, classes, dishes
          </Body.Md>
        </PressTarget>
      </Shadow>
      <SheetDraggable
        snapPoints={['63%', '88%']}
        index={0}
        dismissible={false}
        accessibilityLabel="Places nearby"
        style={styles.sheet}
        contentContainerStyle={layout.list}
      >
        <HorizontalScroller style={layout.bleeding} contentContainerStyle={layout.chips}>
          {categories.map(({ name, icon }) => (
            <ChipBase
              key={name}
              content={name}
              leadingIcon={{ token: icon, show: true }}
              isSelected={category === name}
              onPress={() => setCategory(name)}
            />
          ))}
        </HorizontalScroller>
        {places.map((place, index) => (
          <View key={place.name}>
            {index > 0 && <Divider style={layout.divider} />}
            <Row alignItems="flex-start" style={layout.place}>
              <Picture name={place.picture} style={layout.picture} />
              <View style={layout.texts}>
                <Heading.Xs>{place.name}</Heading.Xs>
                <Body.Xs color="element/foreground/content/on-surface-alternate">{place.note}</Body.Xs>
                <Label.Sm color="visual/accent/accent-primary" style={layout.reward}>
                  {place.reward}
                </Label.Sm>
                <Row style={layout.times}>
                  {place.times.map((time) => (
                    <ChipAssist
                      key={time}
                      content={time}
                      accessibilityLabel={`Book ${time} PM`}
                      onPress={() => {}}
                      style={layout.time}
                    />
                  ))}
                </Row>
              </View>
            </Row>
          </View>
        ))}
      </SheetDraggable>
      <TabBar selected="Nearby" />
    </View>
  );
}

/**
 * The search field's round shape is set twice, as `max` here and as `radius-max` on the Shadow
 * around it. Change both, or the shadow will no longer follow the outline. `overflow: 'hidden'`
 * clips whatever reaches past the screen's edges.
 */
const sheet = createThemedStyleSheet({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: 'theme:element/background/section' },
  searchPlace: { marginHorizontal: 20, marginTop: 6 },
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 'between-md',
    minHeight: 50,
    paddingHorizontal: '4xl',
    borderRadius: 'max',
    backgroundColor: 'theme:element/background/surface',
  },
  sheet: { backgroundColor: 'theme:element/background/section' },
});

/**
 * `list` ends with 120 of padding, the same amount Phone uses above its tab bar, so the last place
 * can scroll clear of it. `bleeding` and `chips` cancel out at 20, which lets the chips run wider
 * than the list while the first one still lines up. ScrollView grows by default, hence `flexGrow:
 * 0` to keep the chip row at its own height. `texts` takes the width left beside the 92 wide
 * picture, and the times wrap inside it.
 */
const layout = StyleSheet.create({
  /** A map needs no title to be seen, but one to be heard. */
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
  shrinks: { flexShrink: 1 },
  list: { paddingBottom: 120 },
  bleeding: { marginHorizontal: -20, flexGrow: 0 },
  chips: { paddingHorizontal: 20, gap: 8 },
  divider: { marginTop: 16 },
  place: { gap: 14, marginTop: 16 },
  picture: { width: 92, height: 112 },
  texts: { flex: 1, minWidth: 0 },
  reward: { marginTop: 6 },
  times: { gap: 6, marginTop: 10, flexWrap: 'wrap' },
  time: { paddingHorizontal: 12 },
});

/*
 * Lays out a home feed: a greeting with two icon buttons, a points card in inverse colors, a
 * sideways carousel of places and a short list of suggestions. Phone keeps the greeting fixed and
 * scrolls the rest. Nothing here holds state, and the press handlers are empty, so what shows
 * depends on the literals and the theme alone.
 */
import { StyleSheet, View } from 'react-native';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { PressTarget } from '../../controls/press/PressTarget';
import { ProgressBar } from '../../controls/steppers/ProgressBar';
import { HorizontalScroller } from '../../layout/HorizontalScroller';
import { Row } from '../../layout/Row';
import { Box } from '../../styles/Box';
import { Body, Display, Heading, Label } from '../../typography/families';
import { Phone } from './parts/Phone';
import { Picture, type PictureName } from './parts/Picture';
import { caret, ItemRow, Rows, SectionHeading } from './parts/rows';

/**
 * `name` doubles as the React key in the carousel, so two places may not share one. Typing
 * `picture` as PictureName makes a misspelled picture fail at compile time.
 */
const places: { name: string; note: string; picture: PictureName }[] = [
  { name: 'Osteria Lina', note: '3X points · 0.2 mi', picture: 'restaurant' },
  { name: 'Form Pilates', note: 'Free class · 0.4 mi', picture: 'pilates' },
  { name: 'Corner Coffee', note: '2X points · 0.1 mi', picture: 'coffee' },
  { name: 'Sora Table', note: '$10 Zelk Cash · 0.5 mi', picture: 'ramen' },
];

/**
 * The greeting may shrink and the button group may not, so a long name or large text wraps instead
 * of pushing the buttons off the edge. Each button's `name` serves as both its key and its spoken
 * label.
 */
function Header() {
  return (
    <Row justifyContent="space-between" style={styles.header}>
      <Heading.Lg style={styles.hello}>Hello, Ada</Heading.Lg>
      <Row style={styles.actions}>
        {[
          { icon: 'magnifying-glass-regular', name: 'Search' },
          { icon: 'bell-regular', name: 'Notifications' },
        ].map(({ icon, name }) => (
          <ButtonIcon
            key={name}
            icon={icon}
            treatment="ghost"
            color="harmony"
            size="large"
            accessibilityLabel={name}
            onPress={() => {}}
            style={styles.action}
          />
        ))}
      </Row>
    </Row>
  );
}

/** The one surface that stands out by turning the page's colors around. */
function PointsCard() {
  // Both text colors come from the inverse set because the card's background does too. A normal
  // on-surface color here could lose its contrast, so swap background and text colors together.
  const quiet = 'element/foreground/content/inverse/inverse-on-surface-alternate';
  const loud = 'element/foreground/content/inverse/inverse-on-surface';
  // The balance, the bar's progress and the points still to go are separate literals. Changing one
  // does not move the others.
  return (
    <Box bg="element/background/inverse/inverse-surface" radius="radius-lg" p="padding-4xl">
      <Row justifyContent="space-between">
        <Body.Xs color={quiet}>Zelk Points</Body.Xs>
        <Box bg="element/background/inverse/inverse-container" radius="radius-max" px="padding-lg" py="padding-xs">
          <Label.Sm color={loud}>Silver</Label.Sm>
        </Box>
      </Row>
      <Display.Md color={loud} style={styles.points}>
        24,180
      </Display.Md>
      <ProgressBar
        progress={0.64}
        color="action/background/inverse/inverse-status"
        trackColor="element/background/inverse/inverse-container"
        accessibilityLabel="Way to Gold"
        style={styles.progress}
      />
      <Body.Xs color={quiet}>8,200 points to Gold</Body.Xs>
    </Box>
  );
}

/**
 * Passing `tab` makes Phone draw the tab bar with that entry selected and pad the end of the
 * content by 120, so the last row can scroll clear of it.
 */
export default function ForYou() {
  return (
    <Phone tab="For you" header={<Header />}>
      <PointsCard />
      <SectionHeading title="Around your home" link="See all" />
      <HorizontalScroller style={styles.carousel} contentContainerStyle={styles.places}>
        {places.map(({ name, note, picture }) => (
          <PressTarget key={name} onPress={() => {}} style={styles.place}>
            <Picture name={picture} style={styles.picture} />
            <Heading.Xxs numberOfLines={2}>{name}</Heading.Xxs>
            <Body.Xs color="element/foreground/content/on-surface-alternate" numberOfLines={2}>
              {note}
            </Body.Xs>
          </PressTarget>
        ))}
      </HorizontalScroller>
      <SectionHeading title="For the new year" />
      <View>
        <Rows>
          <ItemRow
            icon="airplane-tilt-regular"
            title="Move points to an airline"
            note="10 partners, 1:1"
            trailing={caret}
            onPress={() => {}}
          />
          <ItemRow
            icon="house-line-regular"
            title="Use points for rent"
            note="From 1,000 points"
            trailing={caret}
            onPress={() => {}}
          />
        </Rows>
      </View>
    </Phone>
  );
}

/**
 * The carousel's margin of -20 and its content padding of 20 cancel out: at rest the first card
 * lines up with the rest of the page, yet cards can slide 20 past the column on either side. Keep
 * the two numbers equal. A card is 164 wide and its picture has a ratio of 1.4, so the picture is
 * about 117 high. Four cards with three gaps of 12 and the padding come to 732, which is wider
 * than a phone and therefore scrolls.
 */
const styles = StyleSheet.create({
  header: { paddingLeft: 20, paddingRight: 12, paddingBottom: 12, gap: 12 },
  hello: { flexShrink: 1 },
  actions: { flexShrink: 0 },
  action: { width: 44, height: 44 },
  points: { marginTop: 2 },
  progress: { marginTop: 18, marginBottom: 10 },
  carousel: { marginHorizontal: -20, marginTop: 8 },
  places: { paddingHorizontal: 20, gap: 12 },
  place: { width: 164, alignItems: 'stretch' },
  picture: { width: '100%', aspectRatio: 1.4, marginBottom: 8 },
});

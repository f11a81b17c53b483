/*
 * Lays out specimens of cards: plain, extended by a menu or a cutout, featured in several
 * contexts, in several layouts and pressable as a whole. The default export arranges them, and the
 * small components below it supply sample content, with the same balance block used both in a
 * plain card and in one with a cutout. Presses go to one empty function, so nothing here changes
 * state.
 */
import { View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { InteractiveRow } from '../../controls/rows/InteractiveRow';
import { Thumbnail } from '../../controls/thumbnails/Thumbnail';
import { Icon } from '../../icons/Icon';
import { Card } from '../../surfaces/cards/Card';
import { Cutout } from '../../surfaces/cards/Cutout';
import type { CardLayout } from '../../surfaces/cards/card-layout';
import { PressableCard } from '../../surfaces/screens/PressableCard';
import { ThemeProvider, useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Display, Heading, Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const nothing = () => {};
const quiet = 'element/foreground/content/on-surface-alternate';

/**
 * The featured cards differ only in the ThemeProvider around them; variant and tokens stay the
 * same, and the context changes what the tokens stand for. In the layouts specimen the Cutout is a
 * sibling of its Card rather than its `list`, so both must be given the same `layout` by hand, and
 * the gap of 2 keeps them apart.
 */
export default function Cards() {
  return (
    <>
      <Specimen title="Simple">
        <Card>
          <Balance />
          <Button content="Pay rent" size="large" behavior="fill" onPress={nothing} />
        </Card>
      </Specimen>
      <Specimen title="With a menu, on the page without a shadow">
        <Card
          extension="menu"
          shadowMode="none"
          mainSlot={<Heading.Xxs>{'Payment methods'}</Heading.Xxs>}
          list={
            <View>
              <Method name="Checking ••••4321" note="No fee" />
              <Method name="Zelk Card ••••0087" note="1X points" />
            </View>
          }
        />
      </Specimen>
      <Specimen title="With a cutout">
        <Card extension="cutout" list={<Points />}>
          <Balance />
        </Card>
      </Specimen>
      <Specimen title="Featured">
        {(['dining', 'fitness', 'travel'] as const).map((context) => (
          <ThemeProvider key={context} colorOptions={{ context }}>
            <Card variant="featured" layout="dense" shadowMode="none">
              <Label.Md weight="emphasis" color="action/foreground/content/on-context-container">
                {`Two for one, ${context}`}
              </Label.Md>
            </Card>
          </ThemeProvider>
        ))}
      </Specimen>
      <Specimen title="Layouts">
        {(['dense', 'balanced', 'spacious'] as CardLayout[]).map((layout) => (
          <View key={layout} style={{ gap: 2 }}>
            <Card layout={layout} shadowMode="none" extension="cutout">
              <Label.Md>{layout}</Label.Md>
            </Card>
            <Cutout layout={layout}>
              <Body.Sm color={quiet}>{'Cutout'}</Body.Sm>
            </Cutout>
          </View>
        ))}
      </Specimen>
      <Specimen title="Pressable as a whole">
        <Autopay />
      </Specimen>
    </>
  );
}

/**
 * The upper line wraps: when large text leaves no room for both labels, the due date drops below
 * instead of being squeezed. `columnGap` parts them only while they share a line.
 */
function Balance() {
  return (
    <View style={{ gap: 4 }}>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 }}>
        <Label.Sm color={quiet}>{'Balance due'}</Label.Sm>
        <Label.Sm color="validation/foreground/content/warning">{'Due in 5 days'}</Label.Sm>
      </View>
      <Display.Md>{'$2,140'}</Display.Md>
    </View>
  );
}

/**
 * Describes the middle slot by variants instead of passing elements, which leaves the choice of
 * typography to the row.
 */
function Method({ name, note }: { name: string; note: string }) {
  return (
    <InteractiveRow
      leading={<Thumbnail icon="bank-regular" />}
      middle={{
        header: { variant: 'utility-heading', heading: name },
        body: { variant: 'one-line', size: 'sm', content: note },
      }}
      trailing={<Icon token="caret-right-regular" />}
      onPress={nothing}
    />
  );
}

/**
 * 2,140 points for a balance of $2,140 is one point a dollar. Both are plain text, so a change to
 * Balance has to be repeated here.
 */
function Points() {
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
      <Icon token="zelk-points-fill" color="visual/accent/accent-primary" />
      <Label.Sm>{'You earn 2,140 points'}</Label.Sm>
    </View>
  );
}

/**
 * The card's background goes in through `style`, which needs a real colour, so it is read from the
 * theme; Icon and Label take token names. The background and the two foregrounds belong to one
 * pair of tokens and should change together.
 */
function Autopay() {
  const { color } = useZelkTheme().newTheme;
  return (
    <PressableCard
      onPress={nothing}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: 12,
        padding: 16,
        borderRadius: 16,
        backgroundColor: color['action/background/context-container'],
      }}
    >
      <Icon token="house-simple-fill" color="action/foreground/content/on-context-container" />
      <Label.Md color="action/foreground/content/on-context-container">{'Renew your lease'}</Label.Md>
    </PressableCard>
  );
}

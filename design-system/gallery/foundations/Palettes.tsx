/*
 * Draws one card for each colour context, every card inside a theme provider of its own. The
 * provider sets the context, and the card below it asks for colours by context-neutral token
 * names, so the same markup comes out in a different palette each time. Only the icon and the
 * heading depend on the context's name directly.
 */
import { View } from 'react-native';
import { Badge } from '../../controls/badges/Badge';
import { Button } from '../../controls/buttons/Button';
import { Icon } from '../../icons/Icon';
import { Row } from '../../layout/Row';
import { Box } from '../../styles/Box';
import type { ColorToken } from '../../theme/color-tokens';
import { type ColorContext, colorContext } from '../../theme/options';
import { ThemeProvider, useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Heading, Label } from '../../typography/families';

/**
 * The Record type asks for an icon for every ColorContext, so a new context does not compile until
 * it has one here.
 */
const icons: Record<ColorContext, string> = {
  neutral: 'circle-star-four-fill',
  brand: 'logo-fill',
  home: 'house-simple-fill',
  dining: 'fork-knife-fill',
  fitness: 'dumbell-fill',
  travel: 'airplane-tilt-fill',
  neighborhood: 'map-pin-fill',
  pharmacy: 'pill-fill',
  ride: 'car-front-fill',
  grocery: 'shopping-basket-fill',
  vellora: 'vellora-fill',
};

/**
 * These are the last parts of token names: 'pale' becomes
 * 'visual/fixed/context/context-fixed-pale'. The name is cast to ColorToken where it is built, so
 * the compiler does not catch a misspelt tone; its stripe would simply have no colour.
 */
const tones = ['bright', 'pale', 'soft', 'muted', 'deep', 'dim'];

function Palette({ context }: { context: ColorContext }) {
  // The hook reads the nearest provider above, which is why this is a component of its own and not
  // markup inside Palettes.
  const { color } = useZelkTheme().newTheme;
  return (
    <Box bg="element/background/surface-context" radius="radius-lg" p="padding-4xl" gap="between-md">
      <Row style={{ gap: 10, flexWrap: 'wrap' }}>
        <Icon token={icons[context]} size="content-md" color="element/foreground/content/on-surface-context" />
        <Heading.Sm style={{ flexGrow: 1 }}>{context}</Heading.Sm>
        <Badge content="3X points" color="context" size="small" hasTint={false} />
      </Row>
      <Body.Sm>
        On its own surface, with{' '}
        <Label.Md color="element/foreground/content/on-surface-context">what belongs to it</Label.Md> in its tone.
      </Body.Sm>
      <Row style={{ gap: 10, flexWrap: 'wrap' }}>
        <Button content="Book" size="small" color="context" onPress={() => {}} />
        <Button content="Details" size="small" color="context" treatment="outline" onPress={() => {}} />
      </Row>
      <Row style={{ borderRadius: 6, overflow: 'hidden' }}>
        {tones.map((tone) => (
          <View
            key={tone}
            style={{
              flex: 1,
              height: 12,
              backgroundColor: color[`visual/fixed/context/context-fixed-${tone}` as ColorToken],
            }}
          />
        ))}
      </Row>
    </Box>
  );
}

export default function Palettes() {
  // Object.keys is typed as plain strings, hence the cast. The cards follow the order of the keys
  // in colorContext.
  return (Object.keys(colorContext) as ColorContext[]).map((context) => (
    <ThemeProvider key={context} colorOptions={{ context }}>
      <Palette context={context} />
    </ThemeProvider>
  ));
}

/*
 * Shows the shape tokens of the design system: shadows, corner radii, gaps and section layouts.
 * The shadows come from two lists crossed with each other, while the other groups are read from
 * the token tables themselves, so a token added to those tables turns up here without a change.
 * Colours come from the current theme.
 */
import { View } from 'react-native';
import { Section } from '../../layout/Section';
import { Slot } from '../../layout/Slot';
import { SECTION_LAYOUT_TOKENS } from '../../layout/section-layout';
import { Shadow } from '../../shadows/Shadow';
import { Box } from '../../styles/Box';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ShadowKind } from '../../tokens/shadows';
import { BETWEEN, RADIUS } from '../../tokens/sizes';
import { Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

/**
 * Six kinds by the four steps below make 24 samples, one group to a kind.
 */
const kinds: ShadowKind[] = ['soft', 'hard', 'combo', 'elevation', 'inset', 'ambient'];
/**
 * The const assertion keeps the literal types that the shadow's mode needs. The caption drops the
 * common ending, so 'xSmallBottom' reads 'xSmall'.
 */
const steps = ['xSmallBottom', 'smallBottom', 'mediumBottom', 'largeBottom'] as const;

export default function Shapes() {
  const { color } = useZelkTheme().newTheme;
  // A section layout gets as many slots as the number its token starts with: parseInt reads the
  // leading digits and stops, so a token beginning with 3 fills three slots. A token without a
  // leading number would give NaN and an empty section. In the gaps group the bar is as wide as
  // the gap itself, so the bars can be compared by eye.
  return (
    <>
      {kinds.map((kind) => (
        <Specimen key={kind} title={`Shadow, ${kind}`} isRow>
          {steps.map((size) => (
            <Shadow key={size} token={kind} mode={size} borderRadius="radius-lg">
              <Box bg="element/background/surface" radius="radius-lg" w={76} h={56} p="padding-md">
                <Label.Xs>{size.replace('Bottom', '')}</Label.Xs>
              </Box>
            </Shadow>
          ))}
        </Specimen>
      ))}
      <Specimen title="Radii" isRow>
        {Object.entries(RADIUS).map(([name, borderRadius]) => (
          <View
            key={name}
            style={{ width: 64, height: 64, borderRadius, backgroundColor: color['element/background/container-high'] }}
          >
            <Label.Xs style={{ margin: 'auto' }}>{name.replace('radius-', '')}</Label.Xs>
          </View>
        ))}
      </Specimen>
      <Specimen title="Gaps">
        {Object.entries(BETWEEN).map(([name, width]) => (
          <Box key={name} flexDirection="row" alignItems="center" gap="between-md">
            <Label.Xs style={{ width: 96 }}>{name}</Label.Xs>
            <View style={{ width, height: 12, backgroundColor: color['visual/accent/accent-primary'] }} />
          </Box>
        ))}
      </Specimen>
      {Object.values(SECTION_LAYOUT_TOKENS).map((token) => (
        <Specimen key={token} title={token}>
          <Section token={token} variant="none">
            {Array.from({ length: Number.parseInt(token, 10) }, (_, index) => (
              <Slot
                key={index}
                style={{ height: 36, borderRadius: 8, backgroundColor: color['element/background/container-high'] }}
              />
            ))}
          </Section>
        </Specimen>
      ))}
    </>
  );
}

import type { SignUpBenefit } from '@core/features/gym/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { ExtendableText } from '../../../parts/ExtendableText';
import { useEquinoxAbout, useEquinoxBenefits } from '../content';
import { SignUpBenefits } from '../parts/SignUpBenefits';

export const StudioHeader = () => (
  <Box gap="between-md">
    <Thumbnail variant="icon-tile" size="xl" icon="logo-equinox-regular" />
    <Box gap="between-2xs">
      <Heading.Lg>Equinox</Heading.Lg>
      <View style={styles.category}>
        <Icon token="dumbell-fill" size="content-sm" color={SECONDARY_COLOR} />
        <Secondary.Sm>Fitness</Secondary.Sm>
      </View>
    </Box>
  </Box>
);

export const AboutSection = ({ text }: { text: string }) => (
  <Box gap="between-lg">
    <SectionHeading title="About" />
    <ExtendableText text={text} maxLines={4} size="Md" color={SECONDARY_COLOR} />
  </Box>
);

export const BenefitsSection = ({ benefits }: { benefits: readonly SignUpBenefit[] }) => (
  <Box gap="between-lg">
    <SectionHeading title="Benefits" />
    <SignUpBenefits benefits={benefits} hideTitle />
  </Box>
);

/** The gym partner as a fitness studio. */
export default function EquinoxStudioPDPScreen() {
  const about = useEquinoxAbout();
  const { benefits } = useEquinoxBenefits();
  return (
    <Page leave="close">
      <Box gap="between-2xl">
        <StudioHeader />
        <QueryView query={about} errorTitle="We couldn’t load this studio" empty={null}>
          {(text) => <AboutSection text={text} />}
        </QueryView>
        {benefits.length > 0 && <BenefitsSection benefits={benefits} />}
      </Box>
    </Page>
  );
}

const styles = StyleSheet.create({ category: { flexDirection: 'row', alignItems: 'center', gap: 6 } });

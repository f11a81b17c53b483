import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import type { Experience } from '@core/features/experiences/types';
import { Section } from '@kit/layout/Section';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { View } from 'react-native';

export function TermsAndConditionsSection({ experience }: { experience: Experience }) {
  const { contentSecondary } = useZelkTheme();
  const terms = experience.metadata?.termsAndConditions;
  if (!terms) return null;
  return (
    <Section token="1-item-even-flat" variant="none" header={<SectionHeading title="Good to know" />}>
      <View>
        <Markdown color={contentSecondary}>{terms}</Markdown>
      </View>
    </Section>
  );
}

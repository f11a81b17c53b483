import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import type { ActivationStep, BenefitsBlockRecord } from '@core/features/status-match/types';
import type { IconListItemRecord } from '@core/services/content/records';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

const STEP_COLOR = 'action/foreground/content/context';

export function StatusMatchTitle({ bigTitle = false, children }: { bigTitle?: boolean; children?: string }) {
  const Title = bigTitle ? Heading.Xl : Heading.Md;
  return <Title style={styles.centered}>{children}</Title>;
}

export function PageDescriptionMD({ description }: { description?: string }) {
  const { contentSecondary } = useZelkTheme();
  return (
    <Markdown color={contentSecondary} overrideStyles={{ paragraph: styles.centered }}>
      {description}
    </Markdown>
  );
}

export const PendingBanner = () => (
  <Box role="status" bg="element/background/container" radius="radius-lg" p="padding-3xl" style={styles.row}>
    <Icon token="clock-regular" size="content-md" />
    <Body.Sm style={styles.fill}>
      We’ve received your request and will confirm via email when this has been processed.
    </Body.Sm>
  </Box>
);

function StepIcon({ url }: { url: string }) {
  const tint = useZelkTheme().newTheme.color[STEP_COLOR];
  return <CoreImage source={{ uri: url }} useDynamicSizing={false} tintColor={tint} style={styles.stepIcon} />;
}

export const ActivationSteps = ({ items }: { items: ActivationStep[] }) => (
  <ThemeProvider colorOptions={{ context: 'travel' }}>
    <Box gap="between-sm">
      {items.map(({ id, title, icon }, index) => (
        <Box
          accessible
          key={id}
          bg="element/background/container"
          radius="radius-lg"
          p="padding-3xl"
          style={styles.row}
        >
          <Strong.Md color={STEP_COLOR}>{index + 1}</Strong.Md>
          <Secondary.Sm style={styles.fill}>{title}</Secondary.Sm>
          {icon && <StepIcon url={icon.url} />}
        </Box>
      ))}
    </Box>
  </ThemeProvider>
);

const toRow = ({ id, text, description }: IconListItemRecord) => (
  <ItemRow key={id} icon="check-bold" title={text ?? ''} note={description} />
);

export const BenefitsBlock = ({ topBenefits = [], additionalBenefits = [], ...block }: BenefitsBlockRecord) => (
  <>
    {topBenefits.length > 0 && <RowGroup title="What you get">{topBenefits.map(toRow)}</RowGroup>}
    {additionalBenefits.length > 0 && (
      <RowGroup title={block.additionalBenefitsText ?? undefined}>{additionalBenefits.map(toRow)}</RowGroup>
    )}
    {block.bottomBenefit && (
      <Secondary.Sm style={styles.centered}>
        {block.separatorText} {block.bottomBenefit}
      </Secondary.Sm>
    )}
  </>
);

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, overflow: 'hidden' },
  fill: { flex: 1 },
  stepIcon: { width: 48, height: 48, marginVertical: -12, marginRight: -26, opacity: 0.4 },
});

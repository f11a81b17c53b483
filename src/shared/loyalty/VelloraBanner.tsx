import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { openLink } from '@core/services/links/open-link';
import { Badge } from '@kit/controls/badges/Badge';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useLoyaltyVelloraBanner } from './member-day-timing';
import type { VelloraModuleRecord } from './member-day-types';
import { useRecordSheet } from './use-record-sheet';

const TEXT_COLOR = 'action/foreground/content/on-context-container';

function BannerCard({ velloraModule, countdownText }: { velloraModule: VelloraModuleRecord; countdownText?: string }) {
  const { title, titleIcon, content, backgroundIcon, termsText, termsLink, sheet: record } = velloraModule;
  const { sheet, openSheet } = useRecordSheet();
  const { color } = useZelkTheme().newTheme;
  const openTerms = () => (record ? openSheet(record) : termsLink && void openLink(termsLink));
  return (
    <Box bg="action/background/context-container" radius="radius-lg" p="padding-3xl" gap="between-xs" overflow="hidden">
      {backgroundIcon && (
        <View aria-hidden style={styles.background}>
          <Icon token={backgroundIcon.derizName ?? backgroundIcon.name} size="content-9xl" color={TEXT_COLOR} />
        </View>
      )}
      {countdownText && (
        <View style={styles.start}>
          <Badge content={countdownText} leftIcon="clock-regular" size="small" shape="rounded" />
        </View>
      )}
      <View style={styles.title}>
        {titleIcon && <Icon token={titleIcon.derizName ?? titleIcon.name} size="content-sm" color={TEXT_COLOR} />}
        <Heading.Xs color={TEXT_COLOR} style={styles.grow}>
          {title}
        </Heading.Xs>
      </View>
      <Markdown color={color[TEXT_COLOR]}>{content}</Markdown>
      {termsText && (record || termsLink) && (
        <View style={styles.start}>
          <Body.Xs role="link" underline color={TEXT_COLOR} onPress={openTerms}>
            {termsText}
          </Body.Xs>
        </View>
      )}
      {sheet}
    </Box>
  );
}

/** Announces the member day on any page whose content record has a module for it. Draws nothing outside its dates. */
export function VelloraBanner({ velloraModule }: { velloraModule?: VelloraModuleRecord | null }) {
  const { shouldDisplayBanner, countdownText } = useLoyaltyVelloraBanner({ velloraModule });
  if (!velloraModule || !shouldDisplayBanner) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <BannerCard velloraModule={velloraModule} countdownText={countdownText} />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  background: { position: 'absolute', right: -24, bottom: -32, opacity: 0.08 },
  start: { alignSelf: 'flex-start' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flexShrink: 1 },
});

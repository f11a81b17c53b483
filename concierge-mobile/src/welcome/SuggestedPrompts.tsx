import type { SuggestedPrompt } from '@core/features/concierge/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { CardSurface } from '../cards/ConciergeCard';
import { getPromptIcon } from '../category-icons';

const CHIP_HEIGHT = 36;

export type SendPrompt = (text: string, options: { source: string }) => void;

export function PromptChip({ prompt: { text, category }, onSend }: { prompt: SuggestedPrompt; onSend: SendPrompt }) {
  return (
    <PressTarget
      role="button"
      aria-label={`Suggestion: ${text}`}
      onPress={() => onSend(text, { source: 'dynamic_prompt' })}
      pressedStyle={styles.pressed}
    >
      <CardSurface gap="between-xs" radius="radius-max" style={styles.chip}>
        {category && category !== 'pickup' ? (
          <Icon token={getPromptIcon(category)} size="content-xs" color={SECONDARY_COLOR} />
        ) : null}
        <Label.Sm style={styles.text}>{text}</Label.Sm>
      </CardSurface>
    </PressTarget>
  );
}

export function PromptChipSkeleton() {
  return (
    <View style={[styles.row, styles.skeleton]}>
      {[0, 1, 2, 3, 4].map((position) => (
        <Skeleton key={position} width={180} height={CHIP_HEIGHT} borderRadius={CHIP_HEIGHT / 2} />
      ))}
    </View>
  );
}

/** `prompts` is null while they load. */
export function SuggestedPrompts({
  prompts,
  handleSendMessage,
}: {
  prompts?: SuggestedPrompt[] | null;
  handleSendMessage: SendPrompt;
}) {
  if (prompts === null) return <PromptChipSkeleton />;
  return (
    <HorizontalScroller contentContainerStyle={styles.row}>
      {prompts?.map((prompt) => (
        <PromptChip key={prompt.id ?? prompt.text} prompt={prompt} onSend={handleSendMessage} />
      ))}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'flex-end', gap: 8, paddingHorizontal: 16 },
  skeleton: { flexDirection: 'row', overflow: 'hidden' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: CHIP_HEIGHT,
    paddingHorizontal: 14,
    paddingVertical: 6,
  },
  text: { flexShrink: 1 },
  pressed: { opacity: 0.7 },
});

import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useThinkingIndicatorStates } from '../hooks/use-thinking-indicator-states';

const STAGE_DELAY_MS = 1500;
const STAGE_TEXTS = { logo: null, dots: '...', thinking: 'Thinking...' };
const NO_STATES: string[] = [];

interface Props {
  status?: string | null;
  states?: string[];
}

export function useThinkingIndicatorLogic({ status, states = NO_STATES }: Props) {
  const { displayedStates, currentStateIndex } = useThinkingIndicatorStates(states);
  const hasContent = status != null || states.length > 0;
  const [stage, setStage] = useState<keyof typeof STAGE_TEXTS>('logo');

  useEffect(() => {
    if (hasContent) return;
    const timers = [
      setTimeout(() => setStage('dots'), STAGE_DELAY_MS),
      setTimeout(() => setStage('thinking'), 2 * STAGE_DELAY_MS),
    ];
    return () => {
      for (const timer of timers) clearTimeout(timer);
      setStage('logo');
    };
  }, [hasContent]);

  const animationStage = hasContent ? 'thinking' : stage;
  return { displayText: displayedStates[currentStateIndex] ?? status ?? STAGE_TEXTS[animationStage], animationStage };
}

/** What the concierge or the support team is doing right now. */
export function StatusLine({ icon, text }: { icon: string; text: string | null }) {
  return (
    <Box role="status" flexDirection="row" alignItems="flex-start" gap="between-sm">
      <Icon token={icon} size="content-sm" color="visual/accent/accent-primary" />
      <Secondary.Md style={styles.text}>{text || '\u00a0'}</Secondary.Md>
    </Box>
  );
}

export function ThinkingIndicator(props: Props) {
  return <StatusLine icon="sparkle-fill" text={useThinkingIndicatorLogic(props).displayText} />;
}

const styles = StyleSheet.create({ text: { flex: 1, marginTop: -2 } });

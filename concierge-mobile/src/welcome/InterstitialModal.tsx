import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import { useEffect, useState } from 'react';
import { Animated, Easing, Keyboard, Platform, StyleSheet, View } from 'react-native';
import { useCoverFocus } from '../utilities/use-cover-focus';
import { useSuggestedPrompts } from './prompts';
import { PromptChip, type SendPrompt } from './SuggestedPrompts';

const START_OFFSET = 48;
const useNativeDriver = Platform.OS !== 'web';

interface Props {
  isOpen: boolean;
  onClose: () => void;
  onSend: SendPrompt;
}

function Introduction({ onClose, onSend }: Omit<Props, 'isOpen'>) {
  const { prompts } = useSuggestedPrompts('interstitial', { refreshOnMount: true });
  return (
    <Page
      leave="close"
      onLeave={onClose}
      heading="Just ask"
      description="Your concierge knows your home, your rewards, and your neighborhood."
    >
      <RowGroup>
        <ItemRow icon="house-simple-regular" title="Stay on top of home" note="Rent, autopay, and service requests" />
        <ItemRow icon="map-pin-regular" title="Find your next spot" note="Restaurants, workouts, and more" />
        <ItemRow icon="headset-regular" title="Reach a real person" note="Ask for our team anytime" />
      </RowGroup>
      {prompts?.length ? (
        <Box gap="between-sm">
          <SectionHeading title="Try asking" />
          <Box alignItems="flex-start" gap="between-sm">
            {prompts.map((prompt) => (
              <PromptChip key={prompt.id} prompt={prompt} onSend={onSend} />
            ))}
          </Box>
        </Box>
      ) : null}
    </Page>
  );
}

/** What the concierge can do. It stays mounted until it has faded out. */
export function InterstitialModal({ isOpen, ...content }: Props) {
  const [isVisible, setVisible] = useState(isOpen);
  const [offset] = useState(() => new Animated.Value(START_OFFSET));
  const [opacity] = useState(() => new Animated.Value(0));
  const pace = useReducedMotion() ? 0 : 1;
  if (isOpen && !isVisible) setVisible(true);
  useCloseRequest(isOpen, content.onClose);
  const cover = useCoverFocus(isOpen);

  useEffect(() => {
    if (!isVisible) return;
    if (isOpen) Keyboard.dismiss();
    const move = isOpen
      ? { toValue: 0, duration: 350 * pace, easing: Easing.out(Easing.cubic) }
      : { toValue: START_OFFSET, duration: 300 * pace, easing: Easing.in(Easing.cubic) };
    const fade = isOpen ? { toValue: 1, duration: 250 * pace } : { toValue: 0, duration: 300 * pace };
    const animation = Animated.parallel([
      Animated.timing(offset, { ...move, useNativeDriver }),
      Animated.timing(opacity, { ...fade, useNativeDriver }),
    ]);
    animation.start(({ finished }) => finished && !isOpen && setVisible(false));
    return () => animation.stop();
  }, [isOpen, isVisible, pace, offset, opacity]);

  if (!isVisible) return null;
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity, transform: [{ translateY: offset }] }]}>
      <View ref={cover} collapsable={false} tabIndex={-1} style={styles.cover}>
        <Introduction {...content} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ cover: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 } });

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PressTarget } from '../controls/press/PressTarget';
import { Icon } from '../icons/Icon';
import { Label } from '../typography/families';
import { Secondary } from './text';

/** A question that opens and closes by itself. */
export function FAQItem({ question, answer }: { question: string; answer: string }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <View>
      <PressTarget
        role="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.question}
        pressedStyle={styles.pressed}
      >
        <Label.Md style={styles.shrinks}>{question}</Label.Md>
        <Icon token={isOpen ? 'caret-up-regular' : 'caret-down-regular'} size="content-sm" />
      </PressTarget>
      {isOpen && <Secondary.Sm style={styles.answer}>{answer}</Secondary.Sm>}
    </View>
  );
}

const styles = StyleSheet.create({
  question: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 48,
    paddingVertical: 8,
  },
  pressed: { opacity: 0.7 },
  shrinks: { flexShrink: 1 },
  answer: { paddingBottom: 12 },
});

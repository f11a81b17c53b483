/*
 * Renders a set of buttons of which the one equal to the chosen value is highlighted. It keeps no
 * state: the parent holds the choice and passes it back in.
 */
import { Pressable, StyleSheet } from 'react-native';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Label } from '../../typography/families';

interface ChoicesProps {
  options: readonly string[];
  chosen: string;
  onChoose: (option: string) => void;
}

export function Choices({ options, chosen, onChoose }: ChoicesProps) {
  const styles = useThemedStyles(sheet);
  // The buttons come back as a bare array, so the parent's layout places them. Pressing the chosen
  // one still calls onChoose, which lets a parent treat it as switching off.
  return options.map((option) => {
    const isChosen = option === chosen;
    return (
      <Pressable
        key={option}
        role="button"
        aria-pressed={isChosen}
        onPress={() => onChoose(option)}
        style={StyleSheet.flatten([styles.choice, isChosen && styles.chosen])}
      >
        <Label.Sm color={isChosen ? 'action/foreground/content/on-primary' : undefined}>{option}</Label.Sm>
      </Pressable>
    );
  });
}

const sheet = createThemedStyleSheet({
  choice: {
    paddingHorizontal: 'xl',
    paddingVertical: 'sm',
    borderRadius: 'max',
    backgroundColor: 'theme:action/background/secondary',
  },
  chosen: { backgroundColor: 'theme:action/background/primary' },
});

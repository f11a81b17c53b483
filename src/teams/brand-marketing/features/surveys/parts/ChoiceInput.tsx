import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { createThemedStyleSheet } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { View } from 'react-native';
import { processQuestionChoices } from '../rules';
import type { AnswerValue, SurveyQuestion } from '../types';
import { useThemedStyles } from './forced-color-mode';

interface Props {
  question: SurveyQuestion;
  selectedIds: string[];
  onChange: (answer: { answer: AnswerValue; choiceIds: string[] }) => void;
}

/** One choice, several, or a rating with numbers. */
export function ChoiceInput({ question, selectedIds, onChange }: Props) {
  const styles = useThemedStyles(themedStyles);
  const choices = processQuestionChoices(question.choices);
  const isRating = question.questionType === 'RATING';
  const isMultiple = question.questionType === 'MULTIPLE_CHOICE';

  function press(id: string) {
    const toggled = selectedIds.includes(id) ? selectedIds.filter((other) => other !== id) : [...selectedIds, id];
    const choiceIds = isMultiple ? toggled : [id];
    const chosen = choices.filter((choice) => choiceIds.includes(choice.id));
    const [first] = chosen;
    const single = isRating ? (first?.displayOrder ?? null) : (first?.text ?? null);
    onChange({ answer: isMultiple ? chosen.map(({ text }) => text) : single, choiceIds });
  }

  return (
    <View role={isMultiple ? 'group' : 'radiogroup'} aria-label={question.questionText} style={styles.list}>
      {choices.map(({ id, text, label, displayOrder }) => {
        const isSelected = selectedIds.includes(id);
        return (
          <PressTarget
            key={id}
            role={isMultiple ? 'checkbox' : 'radio'}
            aria-checked={isSelected}
            aria-label={text}
            onPress={() => press(id)}
            style={[styles.option, isSelected && styles.selectedOption]}
          >
            <View style={[styles.marker, isSelected && styles.selectedMarker]}>
              {isRating && (
                <Label.Sm tabular style={isSelected ? styles.selectedNumber : styles.number}>
                  {label ?? displayOrder}
                </Label.Sm>
              )}
              {!isRating && isSelected && (
                <Icon token="check-bold" size="content-2xs-h" color="action/foreground/content/on-primary" />
              )}
            </View>
            <Label.Lg style={styles.text}>{text}</Label.Lg>
          </PressTarget>
        );
      })}
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  list: { gap: 10 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 60,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
  },
  selectedOption: { borderColor: 'theme:visual/accent/accent-primary' },
  marker: {
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: 'theme:action/foreground/contour/control',
  },
  selectedMarker: {
    borderColor: 'theme:action/background/primary',
    backgroundColor: 'theme:action/background/primary',
  },
  number: { color: 'theme:element/foreground/content/on-surface' },
  selectedNumber: { color: 'theme:action/foreground/content/on-primary' },
  text: { flex: 1, color: 'theme:element/foreground/content/on-surface' },
});

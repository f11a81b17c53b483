import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { isStringAnswer } from '../rules';
import type { EditedAnswer, SurveyQuestion } from '../types';
import type { SurveySteps } from '../use-survey';
import { ChoiceInput } from './ChoiceInput';
import { ImageUploadInput } from './ImageUploadInput';

const MAX_ANSWER_LENGTH = 2000;
const MAX_COMMENT_LENGTH = 500;

interface InputProps {
  surveyId: string;
  question: SurveyQuestion;
  state: SurveySteps['state'];
  edit: (change: Partial<EditedAnswer>) => void;
}

function QuestionInput({ surveyId, question, state, edit }: InputProps) {
  const { currentAnswer, currentChoiceIds } = state;
  const text = isStringAnswer(currentAnswer) ? currentAnswer : '';
  if (question.choices) return <ChoiceInput question={question} selectedIds={currentChoiceIds} onChange={edit} />;
  if (question.questionType === 'IMAGE') {
    return (
      <ImageUploadInput
        surveyId={surveyId}
        questionId={question.id}
        photo={state.drafts[question.id]?.photo}
        onPhotoChange={(photo) => edit({ photo })}
        uploadId={text || null}
        onUploaded={(uploadId) => edit({ answer: uploadId })}
      />
    );
  }
  return (
    <TextEntry
      label="Your answer"
      multiline
      numberOfLines={4}
      hasActionRight={false}
      maxLength={MAX_ANSWER_LENGTH}
      value={text}
      onChangeText={(answer) => edit({ answer })}
    />
  );
}

export function QuestionPage({ steps }: { steps: SurveySteps }) {
  const { state, question, edit } = steps;
  if (!question) return null;
  const { questionText, description, hasComment } = question;

  return (
    <>
      <Box gap="between-xs">
        {questionText && (
          <ScreenTitleContext value={true}>
            <Heading.Lg maxFontSizeMultiplier={1.75}>{questionText}</Heading.Lg>
          </ScreenTitleContext>
        )}
        <Secondary.Md>{description}</Secondary.Md>
      </Box>
      <QuestionInput surveyId={state.brandSurveyId} question={question} state={state} edit={edit} />
      {hasComment && (
        <TextEntry
          label="Anything to add? (optional)"
          multiline
          maxLength={MAX_COMMENT_LENGTH}
          value={state.currentComment ?? ''}
          onChangeText={(comment) => edit({ comment })}
        />
      )}
    </>
  );
}

import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { pageColumn } from '@kit/screen/page-layout';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { StyleSheet, View } from 'react-native';
import { getProgress, getSubmitLabel, validateAnswer } from '../rules';
import type { SurveySteps } from '../use-survey';

/** How far the survey has come, behind the header. */
export function StatusBar({ currentIndex, total }: { currentIndex: number; total: number }) {
  const percent = Math.round(getProgress(currentIndex, total));
  return (
    <Box
      accessible
      role="progressbar"
      aria-label={`Question ${currentIndex + 1} of ${total}`}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      bg="element/background/container-high"
      style={styles.track}
    >
      <Box bg="action/background/context" style={[styles.fill, { width: `${percent}%` }]} />
    </Box>
  );
}

export function SurveyBackground({ backgroundImage }: { backgroundImage: string }) {
  return (
    <View style={styles.background} aria-hidden>
      <CoreImage source={{ uri: backgroundImage }} alt="" blurRadius={5} style={styles.cover} />
      {/* Keeps the texts readable over any picture. */}
      <Box bg="element/background/section" style={[styles.cover, styles.veil]} />
    </View>
  );
}

export function SurveyHeader({ state, question, survey, back, close }: SurveySteps) {
  const { top } = useZelkSafeInsets();
  const isQuestion = state.currentView === 'question' && question !== undefined;
  const button = { treatment: 'solid', color: 'secondary', size: 'small', style: styles.button } as const;
  const closeButton = <ButtonIcon {...button} icon="x-bold" accessibilityLabel="Close" onPress={close} />;
  return (
    <View style={[styles.top, { paddingTop: top }]}>
      {isQuestion && <StatusBar currentIndex={state.currentQuestionIdx} total={survey?.questions.length ?? 0} />}
      <View style={styles.header}>
        {isQuestion ? (
          <ButtonIcon {...button} icon="arrow-left-regular" accessibilityLabel="Go back" onPress={back} />
        ) : (
          closeButton
        )}
        {isQuestion && closeButton}
      </View>
    </View>
  );
}

const wide = { size: 'large', behavior: 'fill' } as const;

export function SurveyFooter({ survey, state, question, isLast, isBusy, start, submit, skip, close }: SurveySteps) {
  const { landingPage, completionPage, closedPage } = survey?.displayProperties ?? {};
  const { currentView } = state;
  if (currentView === 'intro') {
    return <Button {...wide} content={landingPage?.ctaText || 'Start Survey'} isLoading={isBusy} onPress={start} />;
  }
  if (currentView === 'question' && question) {
    const hasPhoto = state.drafts[question.id]?.photo !== undefined;
    return (
      <>
        <ErrorText>{state.answerError ?? undefined}</ErrorText>
        <Button
          {...wide}
          content={getSubmitLabel(question.questionType, isLast)}
          offReason={
            !validateAnswer(state.currentAnswer) && (hasPhoto ? 'Your photo isn’t uploaded yet' : 'Answer to continue')
          }
          isLoading={isBusy}
          onPress={submit}
        />
        {question.required === false && (
          <Button {...wide} treatment="ghost" content="Skip" isWaiting={isBusy} onPress={skip} />
        )}
      </>
    );
  }
  const page = currentView === 'completion' ? completionPage : closedPage;
  return <Button {...wide} color="secondary" content={page?.ctaText || 'Close'} onPress={close} />;
}

const styles = StyleSheet.create({
  track: { height: 4 },
  fill: { height: 4, borderTopRightRadius: 2, borderBottomRightRadius: 2 },
  background: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  cover: { ...StyleSheet.absoluteFill },
  veil: { opacity: 0.86 },
  top: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  button: { alignSelf: 'center' },
  header: {
    ...pageColumn,
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    minHeight: 56,
  },
});

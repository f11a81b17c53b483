/*
 * Decides whether the visitor may apply to the circle and, if so, shows the application form and
 * sends the answers. Application picks between a redirect to the entry flow, a loading page, the
 * form and an error page. ApplicationForm builds its rules, starting values and fields from the
 * questions in the loaded content, so a change of questions needs no change here. A draft from the
 * store fills the form when it mounts and is cleared once the answers are sent.
 */
import { Redirect } from '@app/navigation/Redirect';
import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useAuth } from '@core/features/auth/selectors';
import { useFormDraft } from '@core/features/store/form-drafts';
import { useContentQuery } from '@core/services/content/use-content-query';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ErrorState } from '@kit/screen/states';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label, Paragraph } from '@kit/typography/families';
import * as z from '@platform/validation/zod.ahead';
import { StackActions } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { AMBREL_ENTRY_QUERY } from '../content';
import { AmbrelHeader } from '../parts/AmbrelHeader';
import { useApplyToAmbrelMutation } from '../requests';
import type { ApplicationQuestion, RequestFlowRecord } from '../types';
import { useIsAmbrel } from '../use-membership';

const MULTILINE_ROWS = 4;

/**
 * Trimming comes before the length check, so a required answer of spaces alone counts as empty and
 * is refused, while an optional one becomes an empty string and passes.
 */
const answerSchema = ({ required }: ApplicationQuestion) =>
  required ? z.string().trim().min(1, 'Please answer this question') : z.string().trim();

/**
 * Mounted only once the flow record is there, so the schema and the starting values can be built
 * from the questions on the first render.
 */
function ApplicationForm({ applicationBody, questions, terms }: RequestFlowRecord) {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const color = useZelkTheme().newTheme.color['element/foreground/content/on-surface'];
  const [apply] = useApplyToAmbrelMutation();
  const { draft, save, clear } = useFormDraft<Record<string, string>>('ambrel_application');
  // The questionId ties a question's rule, draft value and field together. A question that the
  // draft doesn't know starts empty: with a draft of { a: 'Hi' } and the questions a and b, the
  // form starts with 'Hi' and ''.
  const form = useZodForm({
    schema: z.object(Object.fromEntries(questions.map((question) => [question.questionId, answerSchema(question)]))),
    defaultValues: Object.fromEntries(questions.map(({ questionId }) => [questionId, draft?.[questionId] ?? ''])),
    async onSubmit(answers) {
      // The mutation resolves with an error instead of throwing, so a failed request is found in
      // the result and turned into the message that is returned.
      const { error } = await apply({ answers });
      if (error) return { message: getErrorMessage(error, 'We couldn’t send your application. Please try again.') };
      // Reached only past the error check, so a failed send doesn't cost the applicant the draft.
      clear();
      // The flow confirms what was sent. After a link, this opens it.
      showReceipt('Application sent', () => navigation.dispatch(StackActions.popTo('AmbrelEntryFlow')));
      return undefined;
    },
  });
  // The form is read when the callback runs, not when it is passed, so what is saved is what
  // stands in the fields at that moment.
  useKeptDraft(() => save(form.getValues()));

  return (
    <Page leave="none" footer={<SubmitButton form={form} content="Send application" />}>
      <Markdown color={color} rules={{ paragraph: (node, runs) => <Paragraph.Lg key={node.key}>{runs}</Paragraph.Lg> }}>
        {applicationBody}
      </Markdown>
      {questions.map(({ questionId, body, multiline, characterLimit, required }) => (
        <FormTextField
          key={questionId}
          form={form}
          name={questionId}
          label={required ? body : `${body} (optional)`}
          multiline={multiline ?? false}
          maxLength={characterLimit ?? undefined}
          helperText={multiline && characterLimit ? `Up to ${characterLimit} characters` : undefined}
          numberOfLines={multiline ? MULTILINE_ROWS : undefined}
          hasActionRight={false}
        />
      ))}
      <Markdown color={color} rules={{ paragraph: (node, runs) => <Label.Xs key={node.key}>{runs}</Label.Xs> }}>
        {terms}
      </Markdown>
    </Page>
  );
}

function Application() {
  const { isAuthenticated } = useAuth();
  const { isAmbrel, applicationStatus, hasError, isReady, isFetching } = useIsAmbrel({ isAuthenticated });
  // A link also brings those who have applied already, or may have. Their answers would go nowhere.
  const mayHaveApplied = isAmbrel || applicationStatus === 'PENDING' || hasError;
  // Goes from false to true once and isn't set back. Without it, the status would turn to PENDING
  // after a successful send and the redirect below would replace the form by itself.
  const [isOpen, setIsOpen] = useState(false);
  // Setting state while rendering makes React start this component over at once. The check of
  // isOpen keeps that from repeating forever.
  if (!isOpen && isReady && !mayHaveApplied) setIsOpen(true);
  const { data, loading, error, refetch } = useContentQuery(AMBREL_ENTRY_QUERY, { useCache: true });
  // A redirect waits for the fetch to end, because a cached status or an earlier error may be
  // about to change. If hasError is set while a new request runs, the loading page shows; should
  // that request succeed and find no application, the form opens after all.
  if (!isOpen) return mayHaveApplied && !isFetching ? <Redirect to="AmbrelEntryFlow" /> : <ScreenLoading />;
  // Content that is present comes before loading and error, so a later refetch can't take away a
  // form that is being filled in.
  if (data?.ambrelRequestFlow) return <ApplicationForm {...data.ambrelRequestFlow} />;
  if (loading) return <ScreenLoading />;
  // Also covers a load that ended without an error but brought no flow record.
  return (
    <Page leave="none">
      <ErrorState title="We couldn’t load the application" onRetry={refetch} error={error} />
    </Page>
  );
}

export default function AmbrelApplicationScreen() {
  return (
    <BrandUpdateContainer screenName="AmbrelApplication">
      <ThemeProvider colorOptions={{ mode: 'dark', context: 'home' }}>
        <ZelkSystemBars />
        <View style={{ flex: 1 }} testID="ambrel-application">
          <AmbrelHeader behavior="AmbrelApplication" />
          <Application />
        </View>
      </ThemeProvider>
    </BrandUpdateContainer>
  );
}

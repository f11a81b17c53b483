import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import type { MessageStep, RentReportingRecord, SelectionStep, StepAction } from '@core/features/rent-reporting/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { ResultPage, type ResultStatus } from '@kit/screen/ResultPage';
import { AmountRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet } from 'react-native';
import { PaymentVerificationTrackingEvents } from '../events';
import { usePeriodToVerify } from '../hooks';
import { formatLeaseAddress } from '../rules';
import { NOTHING_TO_VERIFY_STEP, normalizeMarkdown } from './rules';
import { useFlow } from './use-flow';

function useStepActions(code: string) {
  const openConcierge = useOpenConcierge();
  const flow = useFlow();
  function run(action: StepAction) {
    void trackButtonClick(code, { action: action.kind, label: action.label });
    switch (action.kind) {
      case 'next':
        return flow.push(action.stepId);
      case 'amend':
        void trackButtonClick(PaymentVerificationTrackingEvents.ACTION, { action: action.amendment });
        return flow.amend({ action: action.amendment }, () => action.stepId);
      case 'concierge':
        return openConcierge();
      case 'back':
        return flow.back();
      default:
        return flow.close();
    }
  }
  return { ...flow, run };
}

/** None for a step that brings none: the page has a way out of its own. */
function renderActions({ actions }: MessageStep, flow: ReturnType<typeof useStepActions>) {
  if (actions.length === 0) return undefined;
  return (
    <Box gap="between-sm">
      {actions.map((action, index) => (
        <Button
          key={action.label}
          content={action.label}
          size="large"
          behavior="fill"
          color={index === 0 ? 'primary' : 'secondary'}
          {...(action.kind === 'amend' && flow.submitting)}
          onPress={() => flow.run(action)}
        />
      ))}
    </Box>
  );
}

function PaymentToVerify({ record }: { record: RentReportingRecord }) {
  const period = usePeriodToVerify(record.id);
  if (!period) return null;
  return (
    <RowGroup>
      <AmountRow
        mask="note"
        icon="house-line-regular"
        title={formatCalendarDate(period.dueOn, 'MMMM YYYY')}
        note={formatLeaseAddress(record)}
        amount={toCurrencyString(period.amount)}
      />
    </RowGroup>
  );
}

export function InfoStep({ step }: { step: MessageStep }) {
  const flow = useStepActions(PaymentVerificationTrackingEvents.INFO_STEP_ACTION_CLICKED);
  const color = useZelkTheme().newTheme.color[SECONDARY_COLOR];
  const { record } = flow;
  const overrideStyles = { paragraph: styles.paragraph, link: [styles.link, { color }] };
  return (
    <Page heading={step.title} onLeave={flow.back} footer={renderActions(step, flow)}>
      {record && <PaymentToVerify record={record} />}
      <Markdown color={color} overrideStyles={overrideStyles}>
        {normalizeMarkdown(step.content)}
      </Markdown>
    </Page>
  );
}

function OutcomeStep({
  step,
  code,
  ...look
}: {
  step: MessageStep;
  code: string;
  status: ResultStatus;
  icon?: string;
}) {
  const flow = useStepActions(code);
  return (
    <ResultPage
      {...look}
      title={step.title}
      text={step.content}
      onDone={flow.close}
      footer={renderActions(step, flow)}
    />
  );
}

export const ConfirmationStep = ({ step }: { step: MessageStep }) => (
  <OutcomeStep step={step} status="success" code={PaymentVerificationTrackingEvents.CONFIRMATION_STEP_ACTION_CLICKED} />
);

export const ErrorStep = ({ step }: { step: MessageStep }) => (
  <OutcomeStep
    step={step}
    status="pending"
    icon="warning-circle-regular"
    code={PaymentVerificationTrackingEvents.ERROR_STEP_ACTION_CLICKED}
  />
);

export const NothingToVerify = () => <ConfirmationStep step={NOTHING_TO_VERIFY_STEP} />;

export function SingleOptionSelectionStep({ step }: { step: SelectionStep }) {
  const flow = useFlow();
  function choose(stepId: string) {
    void trackButtonClick(PaymentVerificationTrackingEvents.OPTION_CLICKED, { stepId });
    flow.push(stepId);
  }
  return (
    <Page heading={step.title} description={step.content} onLeave={flow.back}>
      <RowGroup>
        {step.options.map(({ label, note, stepId }) => (
          <LinkRow key={label} title={label} note={note} onPress={() => choose(stepId)} />
        ))}
      </RowGroup>
    </Page>
  );
}

const styles = StyleSheet.create({
  paragraph: { marginVertical: 8 },
  link: { textDecorationLine: 'underline' },
});

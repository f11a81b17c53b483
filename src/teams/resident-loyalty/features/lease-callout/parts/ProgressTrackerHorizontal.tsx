import { getFormattedLeaseHolderName, getLeaseStage, isOneOf, isSignedInApp } from '@core/features/leases/rules';
import { ownValue } from '@core/services/utilities/own-value';
import { Badge } from '@kit/controls/badges/Badge';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { StyleSheet } from 'react-native';
import type { LeaseOffer } from '../offer';

interface Step {
  label: string;
  status: string;
}
interface TrackedStep extends Step {
  id: string;
  completed: boolean;
  active: boolean;
}
interface Viewer {
  leaseHolderName?: string;
  isPrimaryLeaseholder?: boolean;
}

const BADGE_TEXTS: Record<string, string> = {
  complete: 'Complete',
  processing: 'Processing',
  incomplete: 'Incomplete',
};
const MAX_NAME_LENGTH = 15;
const PRIMARY = 'action/background/primary';
const OUTLINE = 'element/foreground/contour/outline';

export const getBadgeContent = (status: string) => ownValue(BADGE_TEXTS, status) ?? 'Pending';
export const getBadgeColor = (status: string) =>
  status === 'complete' || status === 'incomplete' ? 'primary' : 'secondary';

export function StepBadge({
  stepIndex,
  status,
  leaseHolderName,
  isPrimaryLeaseholder = false,
}: Viewer & { stepIndex: number; status: string }) {
  const isComplete = status === 'complete';
  let name = leaseHolderName ?? 'primary leaseholder';
  if (leaseHolderName && name.length > MAX_NAME_LENGTH) name = `${name.slice(0, MAX_NAME_LENGTH)}...`;
  // The first step is the primary leaseholder's, so everyone else sees who that is.
  const content =
    stepIndex > 0 || isPrimaryLeaseholder ? getBadgeContent(status) : `${isComplete ? 'By' : 'Waiting on'} ${name}`;
  return (
    <Badge
      content={content}
      color={getBadgeColor(status)}
      size="XS"
      rightIcon={isComplete ? 'check-bold' : undefined}
      style={styles.badge}
    />
  );
}

export const ProgressStepIcon = ({ completed }: { completed: boolean }) => (
  <Box
    bg={completed ? PRIMARY : 'element/background/card'}
    borderColor={completed ? PRIMARY : OUTLINE}
    style={styles.marker}
  >
    {completed && <Icon token="check-bold" size="content-xs" color="action/foreground/content/on-primary" />}
  </Box>
);

const Line = ({ isHidden, completed }: { isHidden: boolean; completed?: boolean }) => (
  <Box flex={1} h={isHidden ? 0 : 1} bg={completed ? PRIMARY : OUTLINE} />
);

function ProgressStepComponent({
  step,
  steps,
  isFirst,
  isLast,
  ...viewer
}: Viewer & { step: TrackedStep; steps: TrackedStep[]; isFirst: boolean; isLast: boolean }) {
  const index = steps.indexOf(step);
  const badge = <StepBadge stepIndex={index} status={step.status} {...viewer} />;
  if (useHasLargerText()) {
    return (
      <Box flexDirection="row" alignItems="center" flexWrap="wrap" gap="between-sm">
        <ProgressStepIcon completed={step.completed} />
        <Label.Sm>{step.label}</Label.Sm>
        {badge}
      </Box>
    );
  }
  return (
    <Box flex={1} alignItems="center" gap="between-xs">
      <Box flexDirection="row" alignItems="center" alignSelf="stretch">
        <Line isHidden={isFirst} completed={step.completed} />
        <ProgressStepIcon completed={step.completed} />
        <Line isHidden={isLast} completed={steps[index + 1]?.completed} />
      </Box>
      <Label.Sm>{step.label}</Label.Sm>
      {badge}
    </Box>
  );
}

/** The steps side by side, or as a list when larger text leaves no room for that. */
export function ProgressTrackerHorizontal({ steps, ...viewer }: Viewer & { steps: Step[] }) {
  const tracked = steps.map((step, index) => ({
    ...step,
    id: `step-${index}`,
    completed: step.status === 'complete',
    active: step.status === 'complete',
  }));
  const isList = useHasLargerText();
  return (
    <Box flexDirection={isList ? 'column' : 'row'} alignItems="flex-start" gap={isList ? 'between-sm' : undefined}>
      {tracked.map((step, index) => (
        <ProgressStepComponent
          key={step.id}
          step={step}
          steps={tracked}
          isFirst={index === 0}
          isLast={index === tracked.length - 1}
          {...viewer}
        />
      ))}
    </Box>
  );
}

export function SigningProgress({ offer }: { offer: LeaseOffer }) {
  const stage = getLeaseStage(offer.status);
  const isInApp = isSignedInApp(offer.status);
  let signing = stage === 'ready' ? 'incomplete' : 'pending';
  if (isOneOf(stage, ['preparing', 'awaiting-roommates'])) signing = 'processing';
  if (isOneOf(stage, ['awaiting-property', 'complete'])) signing = 'complete';
  let approval = stage === 'awaiting-property' || (!isInApp && stage === 'pending') ? 'processing' : 'pending';
  if (stage === 'complete') approval = 'complete';
  const steps = [
    { label: 'Terms', status: stage === 'undecided' ? 'pending' : 'complete' },
    ...(isInApp ? [{ label: 'Signatures', status: signing }] : []),
    { label: 'Property', status: approval },
  ];
  return (
    <ProgressTrackerHorizontal
      steps={steps}
      isPrimaryLeaseholder={offer.isPrimaryLeaseholder ?? true}
      leaseHolderName={offer.leaseHolderName && getFormattedLeaseHolderName(offer.leaseHolderName)}
    />
  );
}

const styles = StyleSheet.create({
  marker: { width: 24, height: 24, borderRadius: 12, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  badge: { alignSelf: 'center' },
});

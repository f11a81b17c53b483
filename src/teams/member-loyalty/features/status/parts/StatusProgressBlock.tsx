import {
  DisabledStatusProgressGraph,
  type GraphType,
  StatusProgressCirularGraphs,
} from '@app/shared/loyalty/StatusProgressGraphs';
import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { getNextTier } from '@core/features/loyalty/next-tier';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import type { LoyaltyUser } from '@core/features/loyalty/types';
import type { SheetRecord } from '@core/services/content/records';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Card } from '@kit/surfaces/cards/Card';
import { View } from 'react-native';
import { describeDistance, describeSpendAlternative } from '../texts';

const ACCENT = 'visual/accent/accent-primary';

interface Props {
  /** Opens when the block is pressed, also while it loads. */
  sheet?: SheetRecord;
  /** Adds the "View status" row. */
  onViewStatus?: () => void;
  type?: GraphType;
  /** A container for a page that doesn't use cards. */
  container?: 'containerRedesign' | 'containerFull' | 'containerDefault' | 'containerHomeFeed';
}

function useStatusProgressBlock() {
  const { loyaltyUser, loyaltyUserError, refetch } = useLoyaltyUser();
  return {
    member: loyaltyUser,
    error: loyaltyUserError,
    refetch,
    sheetControl: useCmsContentSheet(),
  };
}

/** How far the member is from the next tier. */
function StatusProgressBlock({ sheet, onViewStatus, type, container }: Props) {
  const styles = useThemedStyles(statusProgressBlockStyles);
  const { member, error, refetch, sheetControl } = useStatusProgressBlock();
  if (error) return <StatusProgressError onRetry={refetch} error={error} />;

  const content = (
    <View>
      <PressTarget onPress={sheet && sheetControl.open} style={styles.content} pressedStyle={styles.pressed}>
        {member ? (
          <>
            <StatusProgressHeader member={member} hasSheet={Boolean(sheet)} />
            <StatusProgressCirularGraphs type={type} />
          </>
        ) : (
          <StatusProgressLoading type={type} />
        )}
      </PressTarget>
      {onViewStatus && <StatusProgressBottomCta onPress={onViewStatus} />}
    </View>
  );
  return (
    <View testID="status-progress">
      {container ? <View style={styles[container]}>{content}</View> : <Card layout="dense">{content}</Card>}
      {sheet && (
        <CmsContentSheet
          {...sheet}
          sheetRef={sheetControl.ref}
          isOpen={sheetControl.isOpen}
          closeSheet={sheetControl.close}
        />
      )}
    </View>
  );
}

export default withWidgetBoundary(StatusProgressBlock);

function StatusProgressHeader({ member, hasSheet }: { member: LoyaltyUser; hasSheet: boolean }) {
  const next = getNextTier(member);
  return (
    <Box flexDirection="row" gap="between-md">
      <Box flex={1} gap="between-3xs">
        <Strong.Md>{next ? describeDistance(next) : 'You’ve earned every tier'}</Strong.Md>
        <Secondary.Sm>{next ? describeSpendAlternative(next) : 'All of their benefits are yours to use.'}</Secondary.Sm>
      </Box>
      {hasSheet && <Icon token="info-regular" size="content-md" color={SECONDARY_COLOR} />}
    </Box>
  );
}

const StatusProgressLoading = ({ type }: { type?: GraphType }) => (
  <>
    <Box gap="between-sm">
      <Skeleton width="55%" height={24} />
      <Skeleton width="75%" height={16} />
    </Box>
    <DisabledStatusProgressGraph type={type} />
  </>
);

const StatusProgressError = ({ onRetry, error }: { onRetry: () => unknown; error: unknown }) => (
  <ErrorState title="We couldn’t load your status" onRetry={onRetry} error={error} />
);

function StatusProgressBottomCta({ onPress }: { onPress: () => void }) {
  const styles = useThemedStyles(statusProgressBlockStyles);
  return (
    <PressTarget onPress={onPress} reach={8} style={styles.bottomCta} pressedStyle={styles.pressed}>
      <Strong.Xs color={ACCENT}>View status</Strong.Xs>
      <Icon token="caret-right-bold" size="content-xs" color={ACCENT} />
    </PressTarget>
  );
}

const statusProgressBlockStyles = createThemedStyleSheet({
  containerRedesign: {
    borderRadius: 'radius:radius-2xl',
    borderWidth: 'stroke:stroke-xs',
    borderColor: 'theme:element/foreground/content/on-surface-alternate',
    paddingVertical: 'space:padding-4xl',
    paddingHorizontal: 'space:padding-xl',
  },
  containerFull: { backgroundColor: 'theme:element/background/section', borderRadius: 'radius:radius-xs' },
  containerDefault: { marginHorizontal: 'space:between-md' },
  containerHomeFeed: { marginHorizontal: 0 },
  content: { gap: 20 },
  pressed: { opacity: 0.7 },
  bottomCta: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 16,
    paddingTop: 14,
    borderTopWidth: 1,
    borderTopColor: 'theme:element/foreground/contour/divider',
  },
});

/*
 * Shows a group's details and, below them, the one action that fits the member: report it, join
 * it, or delete a request that waits for approval. Which one is worked out at each render by
 * comparing the group with the member's list in the posts context, so the sheet follows a list
 * that changes while it is open. Joining and deleting share one pattern: send, close the sheet,
 * show a toast. If they fail, the sheet stays open with the error, and the refusal notice is told
 * too.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import type { JoinGroupResult } from '@core/features/community/types';
import { selectPropertyUuid } from '@core/features/residence/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ServiceSheet, showFailure } from '../../../parts/service-page';
import { useFeedsClient } from '../access';
import { countOf } from '../format';
import { keyOf } from '../groups';
import { useCommunityPostsContext } from '../posts-context';
import { useDeleteCommunityGroupRequestMutation, useJoinCommunityGroupMutation } from '../requests';
import type { CommunityFeedGroup } from '../types';

interface Props {
  group: CommunityFeedGroup;
  /**
   * Called before the sheet closes, with the server's answer, which may be a membership or a
   * request still to be decided.
   */
  onJoinSuccess?: (result: JoinGroupResult) => void;
  onClose: () => void;
}

/**
 * What a member sees in place of a join button. The report catches its own failures and shows
 * them, so useTask serves here to mark the row as busy and dim it.
 */
function ReportGroup({ group, onClose }: Pick<Props, 'group' | 'onClose'>) {
  const client = useFeedsClient();
  const { isRunning, run } = useTask();
  async function report() {
    try {
      await client?.flag({ group: group.type, id: group.id });
      onClose();
      showToast({ title: 'Thanks for letting us know. We’ll look into this group.', type: 'positive' });
    } catch (error) {
      console.warn('Failed to report group', error);
      showFailure(getErrorMessage(error, 'We couldn’t send your report. Please try again.'));
    }
  }
  return (
    <PressTarget
      isBusy={isRunning}
      onPress={() => void run(report)}
      style={[styles.report, isRunning && styles.sending]}
      pressedStyle={styles.pressed}
    >
      <Icon token="warning-octagon-regular" size="content-sm" />
      <Strong.Xs style={{ flexShrink: 1 }}>Report this group</Strong.Xs>
    </PressTarget>
  );
}

/** The one thing to do with the group, by where the member stands with it. */
export function BottomCTA({ group, onJoinSuccess, onClose }: Props) {
  // All hooks run before the early return for members, since React needs the same hooks in the
  // same order when a group changes from not joined to joined.
  const propertyUuid = useSelector(selectPropertyUuid);
  const { feedGroupList } = useCommunityPostsContext();
  const [joinGroup, join] = useJoinCommunityGroupMutation();
  const [deleteRequest, deletion] = useDeleteCommunityGroupRequestMutation();
  const tellWhoeverLeft = useRefusalNotice();
  // One line of text serves both mutations, as the join and delete buttons aren't shown together.
  const failure = join.error ?? deletion.error;
  // Pending requests are in the member's list as well, so being listed isn't enough. A listed book
  // club gives true; a listed request with isPending gives false and gets the delete button.
  const isMember = !group.isPending && feedGroupList.some((known) => keyOf(known) === keyOf(group));

  // Joining can end in two ways: the status "member" means that the member is in at once, and any
  // other is announced as a request that was sent. Without a group id or a property, nothing is
  // sent.
  async function sendJoin() {
    if (!group.id || !propertyUuid) return;
    try {
      const result = await joinGroup({ propertyUuid, feedId: group.id }).unwrap();
      onJoinSuccess?.(result);
      onClose();
      const title = result.status === 'member' ? `You joined ${group.name}.` : 'Your request to join was sent.';
      showToast({ title, type: 'positive' });
    } catch (error) {
      console.warn('[GroupInfoSheet] Join failed', error, { feedId: group.id });
      // The error also shows above the button through join.error; this call is for a member who
      // has gone elsewhere by then.
      tellWhoeverLeft(`We couldn’t add you to ${group.name}`, getErrorMessage(error));
    }
  }

  // Deletes the member's own request. For a pending group, group.id is the id of the request and
  // is sent as such.
  async function withdraw() {
    if (!group.id || !propertyUuid) return;
    try {
      await deleteRequest({ propertyUuid, requestId: group.id }).unwrap();
      onClose();
      showToast({ title: 'Your request was deleted.', type: 'positive' });
    } catch (error) {
      console.warn('[GroupInfoSheet] Delete request failed', error, { requestId: group.id });
      tellWhoeverLeft('We couldn’t delete your request', getErrorMessage(error));
    }
  }

  if (isMember) return <ReportGroup group={group} onClose={onClose} />;
  const button = { size: 'large', behavior: 'fill' } as const;
  return (
    <Box gap="between-sm">
      <ErrorText>{failure && getErrorMessage(failure, 'That didn’t work. Please try again.')}</ErrorText>
      {group.isPending ? (
        <Button
          {...button}
          color="secondary"
          content={deletion.isLoading ? 'Deleting…' : 'Delete request'}
          isLoading={deletion.isLoading}
          onPress={withdraw}
        />
      ) : (
        <Button {...button} content="Join this group" isLoading={join.isLoading} onPress={sendJoin} />
      )}
    </Box>
  );
}

export function GroupInfoSheet(props: Props) {
  // A missing count becomes 0, and then the line about members is left out.
  const { name, description, imageUrl, memberCount = 0, isPending } = props.group;
  const { feedGroupList } = useCommunityPostsContext();
  // Once a request is approved, there is none to delete, and the group is among the member's own.
  if (isPending && !feedGroupList.some((known) => keyOf(known) === keyOf(props.group))) return null;
  return (
    <ServiceSheet title={isPending ? 'Waiting for approval' : 'Group'} onClose={props.onClose}>
      {Boolean(imageUrl) && (
        <CoreImage source={{ uri: imageUrl }} useDynamicSizing={false} alt="" style={styles.picture} />
      )}
      <Box gap="between-xs">
        <Heading.Md>{name}</Heading.Md>
        {memberCount > 0 && <Secondary.Sm>{countOf(memberCount, 'member')}</Secondary.Sm>}
        <Secondary.Md>{description}</Secondary.Md>
      </Box>
      <BottomCTA {...props} />
    </ServiceSheet>
  );
}

/**
 * At least 48 high, so that the small text of the report row is still easy to hit.
 */
const styles = StyleSheet.create({
  picture: { width: '100%', height: 160, borderRadius: 16 },
  report: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 48 },
  pressed: { opacity: 0.7 },
  sending: { opacity: 0.5 },
});

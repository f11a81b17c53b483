/*
 * Shows the member's own groups, then the others in the building, and opens the sheets for details
 * and for a new group. Pressing a joined group selects it in the shared context and tells the
 * parent, while a pending or unjoined one opens its details. The own groups come from the feed
 * list and the rest from otherGroups, which is undefined until loaded; the two sections therefore
 * appear independently, and own groups can stand below a loading or error state.
 */
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRowGroup } from '@kit/screen/loading';
import { PageContent } from '@kit/screen/Page';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useHomeForm } from '../../../parts/use-home-form';
import { countOf } from '../format';
import { ANNOUNCEMENTS, keyOf, POLLS_AND_SURVEYS_GROUP } from '../groups';
import { useCommunityPostsContext } from '../posts-context';
import type { CommunityFeedGroup } from '../types';
import { CreateGroupSheet, EMPTY_GROUP } from './CreateGroupSheet';
import { GroupsViewEmptyState } from './empty-states';
import { GroupInfoSheet } from './GroupInfoSheet';

/**
 * The feed list also holds entries that aren't groups of neighbors, such as the one of type
 * "home". They are left out by type, so they neither appear as rows nor keep the empty state from
 * showing.
 */
const NOT_GROUPS_OF_NEIGHBORS = ['home', ANNOUNCEMENTS, POLLS_AND_SURVEYS_GROUP.type];

/** Neighbors upload these, and the address of an upload is signed as it is. */
const GroupPicture = ({ url }: { url: string }) => (
  <Thumbnail variant="custom">
    <CoreImage source={{ uri: url }} useDynamicSizing={false} alt="" style={StyleSheet.absoluteFill} />
  </Thumbnail>
);

/**
 * A count of 0 and a missing one both read "New group". A pending group has a "Requested" badge
 * where others have a caret.
 */
const GroupRow = ({ group, onPress }: { group: CommunityFeedGroup; onPress: () => void }) => (
  <ItemRow
    leading={group.imageUrl ? <GroupPicture url={group.imageUrl} /> : <Thumbnail icon="users-three-regular" />}
    title={group.name}
    note={group.memberCount ? countOf(group.memberCount, 'member') : 'New group'}
    trailing={group.isPending ? <Badge content="Requested" color="warning" /> : <Caret />}
    onPress={onPress}
  />
);

/** The member's groups, and the others in the building. */
export function GroupsView({ onGroupSelected }: { onGroupSelected: () => void }) {
  const posts = useCommunityPostsContext();
  const { feedGroupList, otherGroups, selectGroup, onGroupJoined, reloadGroups, haveGroupsFailed } = posts;
  // The group whose details are open, or undefined when the sheet is closed. It is set for pending
  // and unjoined groups; joined ones are selected instead.
  const [shownGroup, setShownGroup] = useState<CommunityFeedGroup>();
  const [isCreating, setIsCreating] = useState(false);
  // Held here and not in the sheet, which unmounts on closing, so a half-written request is still
  // there when it is opened again.
  const [form, setForm] = useHomeForm('community_group', EMPTY_GROUP);
  // Includes pending requests, so a member with just one request sees "Your groups" and not the
  // empty state.
  const ownGroups = feedGroupList.filter(({ type }) => !NOT_GROUPS_OF_NEIGHBORS.includes(type));
  // Opens the form for a new group. The empty state and the button below the lists share it, and
  // they don't appear together: one needs no own groups, the other at least one.
  const openJoinGroupSheet = () => setIsCreating(true);

  // For rows under "Your groups". A pending group has no feed to select yet, so its details open,
  // where the request can be deleted. Rows under "More in your building" skip this function and
  // open the details directly.
  function open(group: CommunityFeedGroup) {
    if (group.isPending) return setShownGroup(group);
    selectGroup(group);
    onGroupSelected();
  }

  return (
    <PageContent onRefresh={reloadGroups}>
      {!otherGroups && !haveGroupsFailed && <LoadingRowGroup count={4} />}
      {!otherGroups && haveGroupsFailed && (
        <ErrorState title="We couldn’t load the groups" onRetry={reloadGroups} error={undefined} />
      )}
      {otherGroups && ownGroups.length === 0 && <GroupsViewEmptyState openJoinGroupSheet={openJoinGroupSheet} />}
      {ownGroups.length > 0 && (
        <RowGroup title="Your groups">
          {ownGroups.map((group) => (
            <GroupRow key={keyOf(group)} group={group} onPress={() => open(group)} />
          ))}
        </RowGroup>
      )}
      {otherGroups && otherGroups.length > 0 && (
        <RowGroup title="More in your building">
          {otherGroups.map((group) => (
            <GroupRow key={keyOf(group)} group={group} onPress={() => setShownGroup(group)} />
          ))}
        </RowGroup>
      )}
      {ownGroups.length > 0 && (
        <Button content="Create a group" color="secondary" behavior="fill" onPress={openJoinGroupSheet} />
      )}
      {shownGroup && (
        <GroupInfoSheet
          group={shownGroup}
          onJoinSuccess={(result) => {
            // The context gets the result of the join first; the reload then fetches both lists
            // anew, and its promise isn't awaited, so the sheet can close at once.
            onGroupJoined(result);
            void reloadGroups();
          }}
          onClose={() => setShownGroup(undefined)}
        />
      )}
      {isCreating && <CreateGroupSheet form={form} onChangeForm={setForm} onClose={() => setIsCreating(false)} />}
    </PageContent>
  );
}

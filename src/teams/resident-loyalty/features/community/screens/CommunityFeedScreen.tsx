import { getInitialsFromFullName } from '@core/services/format/initials';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { PageFrame } from '@kit/screen/Page';
import { HeaderAction } from '@kit/screen/PageHeader';
import { pageColumn } from '@kit/screen/page-layout';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useHomeForm } from '../../../parts/use-home-form';
import { useFeedsClient } from '../access';
import { isOpenForPosts } from '../groups';
import { Avatar } from '../parts/Avatar';
import { BookmarksView } from '../parts/BookmarksView';
import { CreatePostSheet, EMPTY_DRAFT } from '../parts/CreatePostSheet';
import { GroupsView } from '../parts/GroupsView';
import { PostsView } from '../parts/PostsView';
import { PostActionsProvider } from '../parts/post-actions';
import { useCommunityPostsContext } from '../posts-context';
import { useLiveState } from '../use-live';

const VIEWS = ['Posts', 'Groups', 'Saved'];

function OwnProfileButton() {
  const { navigateTo } = useZelkNavigation();
  const user = useLiveState(useFeedsClient()?.user);
  if (!user) return null;
  const { id, name = '', image, created_at } = user;
  const initials = getInitialsFromFullName(name);
  return (
    <PressTarget
      aria-label={image ? 'Your profile' : `${initials}, your profile`}
      style={styles.profile}
      onPress={() =>
        navigateTo('CommunityPostProfile', { userId: id, userName: name, imageUri: image, createdAt: created_at })
      }
    >
      <Avatar size={36} imageUri={image} initials={initials} />
    </PressTarget>
  );
}

export function CommunityFeedScreen() {
  const { selectedGroup } = useCommunityPostsContext();
  const [view, setView] = useState(0);
  const [isWriting, setIsWriting] = useState(false);
  const [draft, setDraft] = useHomeForm('community_post', EMPTY_DRAFT);
  function openCreatePostSheet() {
    // A new post is for the group on screen, and stays so when the member goes on with it from another one.
    if (!draft.text && draft.images.length === 0) setDraft({ ...EMPTY_DRAFT, group: selectedGroup });
    setIsWriting(true);
  }
  const canPost = view === 0 && selectedGroup !== undefined && isOpenForPosts(selectedGroup);
  return (
    <PostActionsProvider>
      <PageFrame
        title="Community"
        action={
          <HeaderAction>
            <OwnProfileButton />
          </HeaderAction>
        }
        footer={
          canPost && <Button size="large" behavior="fill" content="Create a post" onPress={openCreatePostSheet} />
        }
      >
        <View style={styles.views}>
          <ButtonSegmented choices={3} position={view} onPositionChange={setView} segmentContent={VIEWS} />
        </View>
        {view === 0 && <PostsView openCreatePostSheet={openCreatePostSheet} />}
        {view === 1 && <GroupsView onGroupSelected={() => setView(0)} />}
        {view === 2 && <BookmarksView />}
      </PageFrame>
      {isWriting && (
        <CreatePostSheet
          draft={draft}
          onChangeDraft={setDraft}
          onPostCreated={() => showToast({ title: 'Your post is up.', type: 'positive' })}
          onClose={() => setIsWriting(false)}
        />
      )}
    </PostActionsProvider>
  );
}

const styles = StyleSheet.create({
  views: { ...pageColumn, paddingTop: 4, paddingBottom: 8 },
  profile: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
});

import { selectPropertyUuid } from '@core/features/residence/selectors';
import { getInitialsFromFullName } from '@core/services/format/initials';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { useFeedsAccess, useFeedsClient } from '../access';
import { Avatar } from '../parts/Avatar';
import { CommunityProfileEditor } from '../parts/CommunityProfileEditor';
import { EmptyState } from '../parts/empty-states';
import { LiveFeedItem } from '../parts/LiveFeedItem';
import { PostSkeletons } from '../parts/PostSkeletons';
import { PostActionsProvider } from '../parts/post-actions';
import { useCommunityPostsContext } from '../posts-context';
import { useLiveState } from '../use-live';
import { useUserActivities } from '../use-user-activities';

interface SheetProps {
  userId: string;
  userName?: string;
  imageUri?: string;
  createdAt?: string;
  onClose: () => void;
  onBackToFeed: () => void;
}

function ProfileSheet({ userId, userName = 'Neighbor', imageUri, createdAt, onClose, onBackToFeed }: SheetProps) {
  const isOwn = useFeedsAccess()?.userId === userId;
  const propertyUuid = useSelector(selectPropertyUuid);
  const user = useLiveState(useFeedsClient()?.user);
  const { navigateTo } = useZelkNavigation();
  const { hiddenActivityIds } = useCommunityPostsContext();
  const { userActivities, loading, error, retry } = useUserActivities(propertyUuid && `${userId}-${propertyUuid}`);
  const [isEditing, setIsEditing] = useState(false);
  const name = (isOwn && user?.name) || userName;
  const image = isOwn ? user?.image : imageUri;

  function renderEmpty() {
    if (error) {
      return <ErrorState title="We couldn’t load these posts" onRetry={retry} error={error} isRetrying={loading} />;
    }
    return loading ? <PostSkeletons /> : <EmptyState icon="chat-circle-regular" heading="No posts yet" />;
  }

  return (
    <PostActionsProvider>
      <PageFrame title="Profile" onLeave={onClose}>
        <PageList
          data={userActivities.filter(({ id }) => !hiddenActivityIds.includes(id))}
          keyExtractor={({ id }) => id}
          ListHeaderComponent={
            <Box alignItems="center" gap="between-sm" pb="padding-5xl">
              <Avatar size={88} imageUri={image} initials={getInitialsFromFullName(name)} />
              <Heading.Md style={styles.centered}>{name}</Heading.Md>
              {createdAt && (
                <Secondary.Sm
                  style={styles.centered}
                >{`In the community since ${formatDate(new Date(createdAt), 'MMMM YYYY')}`}</Secondary.Sm>
              )}
              {isOwn && (
                <Button
                  size="small"
                  color="secondary"
                  content="Edit profile"
                  style={styles.button}
                  onPress={() => setIsEditing(true)}
                />
              )}
            </Box>
          }
          ListEmptyComponent={renderEmpty()}
          ListFooterComponent={
            loading ? undefined : (
              <Box pt="padding-5xl">
                <Button behavior="fill" color="secondary" content="Back to the feed" onPress={onBackToFeed} />
              </Box>
            )
          }
          renderItem={({ item }) => (
            <LiveFeedItem
              activity={item}
              onOpenAuthor={null}
              onOpen={() =>
                navigateTo('CommunityPostDetail', { activityId: item.id, fromProfile: true, profileUserId: userId })
              }
            />
          )}
        />
      </PageFrame>
      {isEditing && <CommunityProfileEditor onClose={() => setIsEditing(false)} />}
    </PostActionsProvider>
  );
}

export function ProfileScreen({ route }: ScreenProps<'CommunityPostProfile'>) {
  const { goBack, popToTop } = useZelkNavigation();
  return <ProfileSheet {...route.params} onClose={goBack} onBackToFeed={popToTop} />;
}

const styles = StyleSheet.create({ button: { alignSelf: 'center' }, centered: { textAlign: 'center' } });

import type { CommunityUserDetails } from '@core/features/community/types';
import type { CommunityFeedsClient } from '@platform/activity-feeds/types';
import { type PickedImage, uploadPickedImage } from './create-post';

export const buildUserDetails = (
  displayName: string,
  currentImage?: string,
  uploadedImage?: string,
): CommunityUserDetails => ({ displayName, imageUrl: uploadedImage || currentImage });

/** Writes name and picture to the member's user on the activity-feeds service. */
export const syncUserToStream = (
  client: Pick<CommunityFeedsClient, 'updateUser'>,
  userId: string,
  name: string,
  image?: string,
) => client.updateUser(userId, { name, ...(image && { image }) });

interface ProfileChange {
  displayName: string;
  newAvatar?: PickedImage;
  propertyUuid?: string;
  updateProfile: (change: { propertyUuid: string; data: { userDetails: CommunityUserDetails } }) => Promise<unknown>;
}

/** Saves the member's community profile. False when there is nothing to save; rejects when it wasn't saved. */
export async function saveProfile(
  client: Pick<CommunityFeedsClient, 'user' | 'uploadImage' | 'updateUser'> | undefined,
  { displayName, newAvatar, propertyUuid, updateProfile }: ProfileChange,
): Promise<boolean> {
  const name = displayName.trim();
  if (!client || !name || !propertyUuid) return false;
  const { id, image } = client.user.getState();
  const uploaded = newAvatar && (await uploadPickedImage(client, newAvatar, { size: 400, fallbackName: 'avatar.jpg' }));
  const userDetails = buildUserDetails(name, image, uploaded);
  await updateProfile({ propertyUuid, data: { userDetails } });
  if (id) {
    await syncUserToStream(client, id, name, userDetails.imageUrl).catch((error) =>
      console.warn('Failed to sync display name to Stream', error),
    );
  }
  return true;
}

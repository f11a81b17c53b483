import type { CommunityFeedsClient, FeedAttachment } from '@platform/activity-feeds/types';
import type { LocalFile } from '@platform/file-picker/types';
import { targetFeedOf } from './groups';
import type { CommunityFeedGroup } from './types';

export type PickedImage = Pick<LocalFile, 'uri' | 'name' | 'type'>;
type Uploader = Pick<CommunityFeedsClient, 'uploadImage'>;

/** Uploads a picked image, cropped to a square of this size, and returns its address if the service gives one. */
export async function uploadPickedImage(
  client: Uploader,
  { uri, name, type }: PickedImage,
  { size, fallbackName }: { size: number; fallbackName: string },
): Promise<string | undefined> {
  const { file } = await client.uploadImage({
    file: { uri, name: name || fallbackName, type: type || 'image/jpeg' },
    upload_sizes: [{ width: size, height: size, resize: 'clip', crop: 'center' }],
  });
  return file;
}

/** Photos that have arrived. Another try sends the very same post, which the service then recognizes. */
const uploadedImages = new WeakMap<PickedImage, string>();

async function uploadPostImage(client: Uploader, image: PickedImage): Promise<FeedAttachment> {
  if (!image.uri) throw new Error('The photo has no location');
  const image_url =
    uploadedImages.get(image) ?? (await uploadPickedImage(client, image, { size: 800, fallbackName: 'image.jpg' }));
  if (!image_url) throw new Error('The upload gave no address');
  uploadedImages.set(image, image_url);
  return { type: 'image', image_url, custom: {} };
}

interface Post {
  text: string;
  images: readonly PickedImage[];
  group?: CommunityFeedGroup;
  userId?: string;
  propertyUuid?: string;
}

/**
 * Adds a post to its group and to the member's own feed. False when there is nothing to send or nowhere to send it.
 * Rejects, without a post, when any photo can't be uploaded.
 */
export async function createPost(
  client: (Uploader & Pick<CommunityFeedsClient, 'addActivity'>) | undefined,
  { text, images, group, userId, propertyUuid }: Post,
): Promise<boolean> {
  const target = group && targetFeedOf(group, propertyUuid);
  if (!client || !text.trim() || !target) return false;
  const attachments = await Promise.all(images.map((image) => uploadPostImage(client, image)));
  await client.addActivity({
    type: 'post',
    feeds: [target, `user:${userId}-${propertyUuid}`],
    text,
    ...(attachments.length > 0 && { attachments }),
  });
  return true;
}

/*
 * Lets a neighbor write a post with photos, choose the group it goes to and send it. The draft
 * belongs to the caller and is changed through updater functions, so that a send finishing late
 * works on the draft as it then is. Two marks guard against double sending: a ref for quick
 * presses within one mounted sheet, and isPosting in the draft for a sheet that was closed and
 * reopened. The error text and the group chooser's open state are local and go when the sheet
 * closes.
 */
import { selectPropertyUuid } from '@core/features/residence/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { CoreImage } from '@kit/images/CoreImage';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { showErrorBanner } from '@kit/toasts/banners';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { pickPhotos, takePhoto } from '@platform/file-picker';
import { describeRejection } from '@platform/file-picker/rules';
import type { LocalFile, PickResult } from '@platform/file-picker/types';
import { type Dispatch, type SetStateAction, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { OptionRows } from '../../../parts/OptionRows';
import { PickButton } from '../../../parts/PickButton';
import { ServiceSheet } from '../../../parts/service-page';
import { useFeedsAccess, useFeedsClient } from '../access';
import { createPost } from '../create-post';
import { isOpenForPosts, keyOf } from '../groups';
import { PHOTO_OPTIONS } from '../photo-options';
import { useCommunityPostsContext } from '../posts-context';
import type { CommunityFeedGroup } from '../types';

/**
 * The limit of 4 is for one visit to the picker; MOST_PHOTOS limits the whole post. Three visits
 * with 4 photos each would make 12, of which 10 are kept.
 */
const PICK = { ...PHOTO_OPTIONS, limit: 4 };
const MOST_PHOTOS = 10;
const LONGEST_POST = 2000;

interface SelectGroupProps {
  groups: CommunityFeedGroup[];
  selected?: CommunityFeedGroup;
  onSelect: (group: CommunityFeedGroup) => void;
  onClose: () => void;
}

/**
 * Offers the groups as options identified by keyOf, since an option carries a string and not the
 * group. The chosen key is looked up again in the same list, and the sheet closes after any
 * choice.
 */
export const SelectGroupSheet = ({ groups, selected, onSelect, onClose }: SelectGroupProps) => (
  <ServiceSheet title="Post to" onClose={onClose}>
    <OptionRows
      label="Post to"
      options={groups.map((group) => ({ value: keyOf(group), label: group.name }))}
      selected={selected && keyOf(selected)}
      onSelect={(key) => {
        const group = groups.find((candidate) => keyOf(candidate) === key);
        if (group) onSelect(group);
        onClose();
      }}
    />
  </ServiceSheet>
);

/**
 * Gives the text to show under the form after picking, or undefined when there is nothing to say.
 * Since the result goes straight to setError, undefined also clears an older message.
 */
function messageFor(result: PickResult): string | undefined {
  if (result.status === 'denied') return 'Allow camera access in Settings to take a photo.';
  return result.status === 'picked' ? describeRejection(result.rejected, PICK) : undefined;
}

export type PostDraft = {
  text: string;
  images: LocalFile[];
  /** The one on screen when the post was begun, unless another was chosen under "Post to". */
  group?: CommunityFeedGroup;
  /** Here, so that whoever leaves meanwhile and comes back can't send it again. */
  isPosting?: boolean;
};

/**
 * Has neither group nor isPosting, so resetting to it also drops an earlier choice under "Post to"
 * and returns to the default group.
 */
export const EMPTY_DRAFT: PostDraft = { text: '', images: [] };

interface Props {
  /** Held above the sheet, so that closing it loses nothing. */
  draft: PostDraft;
  /**
   * A React state setter, because the sheet needs the updater form. Typing, photos and the busy
   * mark each change one part and must keep the others as they currently are.
   */
  onChangeDraft: Dispatch<SetStateAction<PostDraft>>;
  onPostCreated?: () => void;
  onClose: () => void;
}

/** Where a neighbor writes a post. It stays open, with text and photos, until the post was added. */
export function CreatePostSheet({ draft, onChangeDraft, onPostCreated, onClose }: Props) {
  const { text, images, isPosting } = draft;
  const { navigation } = useZelkNavigation();
  // Applies a change to the photos in the current draft, not to those of the render in which the
  // handler was made.
  const setImages = (change: (held: LocalFile[]) => LocalFile[]) =>
    onChangeDraft((current) => ({ ...current, images: change(current.images) }));
  const client = useFeedsClient();
  const userId = useFeedsAccess()?.userId;
  const propertyUuid = useSelector(selectPropertyUuid);
  const groups = useCommunityPostsContext().feedGroupList.filter(isOpenForPosts);
  // With no group chosen, the first one open for posts is used. It is undefined while there are
  // none, and the row then has no note.
  const group = draft.group ?? groups[0];
  const [isChoosingGroup, setIsChoosingGroup] = useState(false);
  const [error, setError] = useState<string>();
  // A ref, because a second press can arrive before the button has rendered as busy.
  const isSending = useRef(false);

  // Shared by the photo picker and the camera, which differ in the function passed and the text
  // logged. New photos go after the held ones and the first 10 stay: with 8 held and 4 picked, all
  // has 12, the message about the limit appears and the last 2 are dropped. That message takes
  // precedence over one about rejected files. If nothing was picked, the photos stay the same.
  async function addImages(pick: () => Promise<PickResult>, failure: string) {
    try {
      const result = await pick();
      const all = result.status === 'picked' ? [...images, ...result.files] : images;
      setError(all.length > MOST_PHOTOS ? `A post can have up to ${MOST_PHOTOS} photos.` : messageFor(result));
      setImages(() => all.slice(0, MOST_PHOTOS));
    } catch (exception) {
      console.warn(failure, exception);
      setError('We couldn’t add your photos. Please try again.');
    }
  }

  // Sets both marks together. The ref changes at once, for the next press; the draft changes with
  // the next render, which disables the text field and shows the button as busy.
  function markSending(isNow: boolean) {
    isSending.current = isNow;
    onChangeDraft((current) => ({ ...current, isPosting: isNow }));
  }

  async function send() {
    // Stops a second press in the same sheet. A reopened sheet starts with a fresh ref, so there
    // the busy button, fed by isPosting, has to hold back the press.
    if (isSending.current) return;
    markSending(true);
    setError(undefined);
    try {
      // A falsy result leaves the draft and the sheet as they are. On success the draft is emptied
      // before the sheet closes, because it outlives the sheet and would otherwise come back with
      // the posted text.
      if (await createPost(client, { text, images, group, userId, propertyUuid })) {
        onChangeDraft(EMPTY_DRAFT);
        onPostCreated?.();
        onClose();
      }
    } catch (exception) {
      console.warn('Failed to create post', exception);
      // Whoever has gone to another screen can't see the error in the sheet, so a banner tells
      // them as well.
      if (!navigation.isFocused()) showErrorBanner('We couldn’t share your post');
      setError('We couldn’t share your post. Nothing is lost, so please try again.');
    } finally {
      // Runs after success too, when the draft is already empty. The updater adds isPosting: false
      // to that empty draft; spreading the draft captured at the press would bring the old text
      // back.
      markSending(false);
    }
  }

  return (
    <>
      <ServiceSheet
        title="Create a post"
        onClose={onClose}
        action={{
          content: 'Post',
          isLoading: isPosting,
          offReason: !text.trim() && 'Write something first',
          onPress: send,
        }}
        error={error}
      >
        <TextEntry
          label="What’s on your mind?"
          placeholder="Share news, ask for a hand, give something away…"
          multiline
          numberOfLines={5}
          hasActionRight={false}
          maxLength={LONGEST_POST}
          editable={!isPosting}
          value={text}
          onChangeText={(typed) => onChangeDraft((current) => ({ ...current, text: typed }))}
        />
        <SpokenMessage text={pluralizeUnit({ count: images.length, singularUnitName: 'photo', showCount: true })} />
        {images.length > 0 && (
          <View style={styles.images}>
            {images.map(({ uri, name }, index) => (
              <View key={`${uri}-${index}`}>
                <CoreImage source={{ uri }} useDynamicSizing={false} alt={name} style={styles.image} />
                <ButtonIconCore
                  icon="x-bold"
                  size="small"
                  treatment="solid"
                  style={styles.remove}
                  accessibilityLabel={`Remove ${name || 'photo'}`}
                  onPress={() => {
                    // Clears a message such as the one about the limit of 10, which may no longer
                    // hold once a photo is gone.
                    setError(undefined);
                    // Removes by position, because the same photo can be in the post twice. From
                    // a, b, a, removing the last leaves a, b, where comparing addresses would
                    // leave only b.
                    setImages((held) => held.filter((_, place) => place !== index));
                  }}
                />
              </View>
            ))}
          </View>
        )}
        <View style={styles.buttons}>
          <PickButton
            content="Add photos"
            leftIcon="image-regular"
            onPick={() => addImages(() => pickPhotos(PICK), 'Image picker exception')}
          />
          <PickButton
            content="Take a photo"
            leftIcon="camera-regular"
            onPick={() => addImages(() => takePhoto(PHOTO_OPTIONS), 'Camera exception')}
          />
        </View>
        <RowGroup>
          <LinkRow
            icon="users-three-regular"
            title="Post to"
            note={group?.name}
            onPress={() => setIsChoosingGroup(true)}
          />
        </RowGroup>
      </ServiceSheet>
      {isChoosingGroup && (
        <SelectGroupSheet
          groups={groups}
          selected={group}
          onSelect={(chosen) => onChangeDraft((current) => ({ ...current, group: chosen }))}
          onClose={() => setIsChoosingGroup(false)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  images: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, paddingTop: 8 },
  image: { width: 72, height: 72, borderRadius: 12 },
  remove: { position: 'absolute', top: -8, right: -8 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});

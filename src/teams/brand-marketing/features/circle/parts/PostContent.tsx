/*
 * Draws a post for the feed or for its own page: the author's row with its badges, a heading, and
 * the body as a list of blocks. PostContent chooses the short or the full version by viewType and
 * hands the blocks to PostBlocks, which gives each kind to its own component. Videos also receive
 * the post, because they name it in their events.
 */
import { Markdown, type MarkdownRule } from '@app/teams/platform/features/content/markdown/Markdown';
import { safeAddress } from '@app/teams/platform/features/content/markdown/safe-address';
import { getDateString } from '@core/features/member-day/rules';
import { getInitialsFromFullName } from '@core/services/format/initials';
import { Badge } from '@kit/controls/badges/Badge';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';
import type { BlogPost, PostBlock } from '../types';
import { PostVideo } from './PostVideo';
import { AmbrelIconList } from './tiles';

interface AuthorProps {
  post: BlogPost;
  isExpired: boolean;
  isViewed: boolean;
  /** Until the viewed state is known, the post isn't marked as new. */
  isViewedLoading: boolean;
}

export function AmbrelAuthorArea({ post, isExpired, isViewed, isViewedLoading }: AuthorProps) {
  const { authorName, authorDescription, authorHeadshot, tags, publishDateTime, pinned } = post;
  const day = getDateString(publishDateTime);
  const column = useTextColumn();
  // A post that is unread, not expired and known to be unread counts as new. Expiry wins over
  // that, so an unread expired post shows only its expiry, and the badge below is also left out
  // for pinned posts. A pinned post that has expired shows both of those badges.
  const isNew = !isViewed && !isViewedLoading && !isExpired;
  return (
    <View style={styles.author}>
      <View style={[column, styles.person]}>
        {authorName && (
          <View aria-hidden>
            <Avatar src={authorHeadshot?.url} fallback={getInitialsFromFullName(authorName)} size="medium" />
          </View>
        )}
        <View style={styles.fill}>
          {authorName && <Strong.Xxs>{authorName}</Strong.Xxs>}
          {authorDescription && <Secondary.Xs>{authorDescription}</Secondary.Xs>}
          <Secondary.Xs>{[day, ...tags.map(({ displayName }) => displayName)].join(' · ')}</Secondary.Xs>
        </View>
      </View>
      {pinned && <Badge content="Pinned" color="secondary" size="small" leftIcon="push-pin-fill" />}
      {isExpired && <Badge content="Expired" color="secondary" size="small" />}
      {isNew && !pinned && <Badge content="New" color="context" size="small" />}
    </View>
  );
}

/** Pictures between the paragraphs all have the same height. */
const drawImage: MarkdownRule = ({ key, attributes }) => {
  // An address that safeAddress turns down leaves out just the picture, and the text around it
  // stays. The fallback for alt matters because String(undefined) would be read out as the word
  // "undefined".
  const uri = safeAddress(attributes.src);
  return uri ? <CoreImage key={key} source={{ uri }} alt={String(attributes.alt ?? '')} style={styles.image} /> : null;
};

/**
 * Created once outside the components, so Markdown receives the same object on every render.
 */
const markdownRules = { image: drawImage };

interface BlocksProps {
  blocks: readonly PostBlock[];
  blogPost: Pick<BlogPost, 'id' | 'title'>;
}

/**
 * Returns a bare array, so each element needs a key, and the block's id serves for that. The tests
 * on _modelApiKey also narrow the type, which is what makes fields such as text and video
 * available in each branch.
 */
export const PostBlocks = ({ blocks, blogPost }: BlocksProps) =>
  blocks.map((block) => {
    if (block._modelApiKey === 'editorial_text') {
      return (
        <Markdown key={block.id} rules={markdownRules}>
          {block.text}
        </Markdown>
      );
    }
    // The whole record is spread into props, so the names of the block's fields must match the
    // props of AmbrelIconList.
    if (block._modelApiKey === 'icon_list') return <AmbrelIconList key={block.id} {...block} />;
    if (block._modelApiKey === 'ambrel_video' && block.video) {
      return <PostVideo key={block.id} asset={block.video} blogPost={blogPost} />;
    }
    // The editors may have kinds that this version doesn't know yet, or have deleted a video.
    return null;
  });

/**
 * Carries the author's props along, so that PostContent can split off viewType and pass the rest
 * on unchanged.
 */
type PostContentProps = AuthorProps & { viewType: 'list' | 'detail' };

/** A post without its benefit: short in the feed, whole on its own page. */
export function PostContent({ viewType, ...author }: PostContentProps) {
  const { post } = author;
  // This one flag switches both heading and body. In the list they are inFeedTitle and
  // feedContent, on the page title and content, so the two versions can differ in wording and not
  // just in length.
  const isList = viewType === 'list';
  return (
    <Box gap="between-md">
      <AmbrelAuthorArea {...author} />
      {isList ? (
        <Heading.Sm>{post.inFeedTitle}</Heading.Sm>
      ) : (
        <Heading.Md maxFontSizeMultiplier={1.75}>{post.title}</Heading.Md>
      )}
      <PostBlocks blocks={isList ? post.feedContent : post.content} blogPost={post} />
    </Box>
  );
}

const styles = StyleSheet.create({
  /** With large text the badge moves below the author. */
  author: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 8 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  image: { width: '100%', height: 160, borderRadius: 8, marginVertical: 4 },
});

import { ArticleImage } from '@app/teams/platform/features/content/ArticleImage';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import type { ArticleBlock, ArticleRecord } from '@core/features/member-day/types';
import { fsEvent } from '@core/services/events/feature-events';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Caption, HeadingCompact, Label, Paragraph } from '@kit/typography/CoreTypography';
import { Heading } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import { type ComponentProps, type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { VideoFrame } from '../VideoFrame';

const VIDEO_ASPECT_RATIO = 7 / 5;

function CaptionAndDate({ caption, date }: { caption?: string | null; date?: string | null }) {
  if (!caption && !date) return null;
  return (
    <View>
      {caption && (
        <Caption.Small secondary style={{ marginBottom: date ? 8 : 24 }}>
          {caption.toUpperCase()}
        </Caption.Small>
      )}
      {date && (
        <Label.Small tertiary style={styles.date}>
          {formatCalendarDate(date, 'MMMM DD, YYYY')}
        </Label.Small>
      )}
    </View>
  );
}

/** Links in the article open other screens, over which its sound would go on. */
function ArticleVideo(props: ComponentProps<typeof VideoFrame>) {
  return <VideoFrame {...props} hasControls isHidden={!useIsFocused()} style={styles.video} />;
}

function Block({ block }: { block: ArticleBlock }) {
  const { photo, quote, text, caption } = block;
  const video = block.video?.video;
  if (photo) return <ArticleImage source={{ uri: photo.url }} caption={caption} />;
  if (quote) return <HeadingCompact.XLarge style={styles.block}>{quote}</HeadingCompact.XLarge>;
  if (!video) {
    return (
      <View style={styles.block}>
        <Markdown isEditorial>{text}</Markdown>
      </View>
    );
  }
  return (
    <View style={styles.block}>
      <ArticleVideo uri={video.mp4Url} thumbnailUrl={video.thumbnailUrl} title={caption || 'the video'} />
      {caption && (
        <Paragraph.Small tertiary style={styles.caption}>
          {caption}
        </Paragraph.Small>
      )}
    </View>
  );
}

function useViewTracking({ id: recordId, title, topic }: ArticleRecord) {
  const topicName = topic?.[0]?.name ?? '';
  const isTracked = Boolean(title || topic);
  useEffect(() => {
    if (!isTracked) return;
    fsEvent('Viewed editorial', { recordId });
    fsEvent('viewed-screen', { screen: 'Article', metadata: { title: title ?? '', recordId, topic: topicName } });
  }, [isTracked, recordId, title, topicName]);
}

/** An article from its picture to its last block, then whatever follows it. */
export function ArticleContent({ article, children }: { article: ArticleRecord; children?: ReactNode }) {
  useViewTracking(article);
  const { title, subtitle, heroImage, caption, publishedOn, blocks } = article;
  return (
    <View>
      {heroImage && <CoreImage source={{ uri: heroImage.url }} alt="" style={styles.hero} />}
      <Box gap="between-xs" pb="padding-3xl">
        <Heading.Xl>{title}</Heading.Xl>
        <Secondary.Md>{subtitle}</Secondary.Md>
      </Box>
      <CaptionAndDate caption={caption} date={publishedOn} />
      {blocks.map((block) => (
        <Block key={block.id} block={block} />
      ))}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { width: '100%', aspectRatio: 1.5, borderRadius: 20, marginBottom: 20 },
  date: { marginBottom: 24 },
  block: { marginBottom: 24 },
  /** As wide as the screen. */
  video: { marginHorizontal: -LAYOUT.body['margin-standard'], aspectRatio: VIDEO_ASPECT_RATIO },
  caption: { marginTop: 8 },
});

import { trackVelloraTab } from '@core/features/member-day/events';
import type { VelloraHubRecord, VelloraOfferRecord } from '@core/features/member-day/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const CARD_WIDTH = 220;

interface PictureCardProps {
  imageUrl?: string;
  label: string;
  title: string;
  isVideo?: boolean;
  onPress: () => void;
}

const PictureCard = ({ imageUrl, label, title, isVideo, onPress }: PictureCardProps) => (
  <PressTarget onPress={onPress} style={[styles.card, { width: useCardWidth(CARD_WIDTH) }]}>
    <View style={styles.picture}>
      <CoreImage source={{ uri: imageUrl }} alt="" style={StyleSheet.absoluteFill} />
      {isVideo && (
        <Box role="img" aria-label="Video" bg="element/background/surface" radius="radius-max" p="padding-lg">
          <Icon token="play-fill" size="content-sm" />
        </Box>
      )}
    </View>
    <Label.Xs color="action/foreground/content/context">{label}</Label.Xs>
    <Strong.Xxs>{title}</Strong.Xxs>
  </PressTarget>
);

const CardRow = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="between-sm">
    <SectionHeading title={title} />
    <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.cards}>
      {children}
    </HorizontalScroller>
  </Box>
);

function Videos({ offers }: { offers: VelloraOfferRecord[] }) {
  const { navigateTo } = useZelkNavigation();
  function play(slug: string) {
    trackVelloraTab('PLAY_VELLORA_VIDEO');
    navigateTo('VelloraOfferVideo', { slug });
  }
  return (
    <CardRow title="Watch">
      {offers.map(
        ({ slug, title, category, video }) =>
          video && (
            <PictureCard
              key={slug}
              isVideo
              imageUrl={video.thumbnailUrl}
              label={category?.name ?? ''}
              title={title}
              onPress={() => play(slug)}
            />
          ),
      )}
    </CardRow>
  );
}

function Articles({ articles }: Pick<VelloraHubRecord, 'articles'>) {
  const { navigateTo } = useZelkNavigation();
  return (
    <CardRow title="Read">
      {articles.map(({ id, _modelApiKey, title, topic, heroImage }) => (
        <PictureCard
          key={id}
          imageUrl={heroImage?.url}
          label={topic?.[0]?.name ?? ''}
          title={title}
          onPress={() => navigateTo(_modelApiKey === 'article' ? 'Article' : 'FitnessEditorial', { recordId: id })}
        />
      ))}
    </CardRow>
  );
}

function Invitations({ letter, survey }: Pick<VelloraHubRecord, 'letter' | 'survey'>) {
  const { navigateTo } = useZelkNavigation();
  function openLetter() {
    trackVelloraTab('OPENED_LETTER');
    navigateTo('CeoLetter');
  }
  function openSurvey(surveyId: string) {
    trackVelloraTab('OPENED_SURVEY');
    navigateTo('BrandSurvey', { surveyId });
  }
  if (!letter && !survey) return null;
  return (
    <RowGroup title="From us to you">
      {letter && (
        <LinkRow
          leading={<Thumbnail variant="image" src={letter.image?.url} />}
          title={letter.title}
          note={letter.description}
          onPress={openLetter}
        />
      )}
      {survey && (
        <LinkRow
          icon="chat-circle-regular"
          title={survey.title}
          note={survey.description}
          onPress={() => openSurvey(survey.surveyId)}
        />
      )}
    </RowGroup>
  );
}

interface Props {
  offers: VelloraOfferRecord[];
  hub?: VelloraHubRecord | null;
}

/** Videos, letter, survey and articles. Extras, so nothing shows while they load or when they can't be loaded. */
export function MoreToDo({ offers, hub }: Props) {
  const withVideo = offers.filter(({ video }) => video);
  return (
    <>
      {hub && <Invitations letter={hub.letter} survey={hub.survey} />}
      {withVideo.length > 0 && <Videos offers={withVideo} />}
      {hub?.articles?.length ? <Articles articles={hub.articles} /> : null}
    </>
  );
}

const MARGIN = LAYOUT.body['margin-standard'];
const styles = StyleSheet.create({
  card: { gap: 4 },
  picture: {
    width: '100%',
    aspectRatio: 1.5,
    marginBottom: 6,
    borderRadius: 16,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  bleed: { marginHorizontal: -MARGIN },
  cards: { gap: 14, paddingHorizontal: MARGIN },
});

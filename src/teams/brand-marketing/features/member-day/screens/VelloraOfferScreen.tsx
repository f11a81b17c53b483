import { shareLink } from '@app/shared/links/share-link';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { type VelloraOfferRecord, VelloraOfferType } from '@core/features/member-day/types';
import { VELLORA_OFFER_SLUG_PREFIX } from '@core/features/transfer-partners/ids';
import { fsEvent } from '@core/services/events/feature-events';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { CoreImage } from '@kit/images/CoreImage';
import { ArticleLoading } from '@kit/layout/ArticleLoading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { VELLORA_OFFER_QUERY } from '../content';
import { ExperienceStatus } from '../offer/ExperienceStatus';
import { OfferFooter } from '../offer/OfferFooter';
import { ExclusivityLockup, OfferCountdown } from '../parts';
import { useRecord } from '../use-record';

/** Lets the button's press animation finish before the share sheet covers it. */
const SHARE_DELAY_MS = 250;

function onShare({ slug, title }: VelloraOfferRecord) {
  if (!slug) return;
  fsEvent('click', { code: 'share', screen: 'vellora-offer', section: 'header' });
  const text = `${VELLORA_OFFER_SLUG_PREFIX}${slug}`;
  setTimeout(() => void shareLink({ title, text }), SHARE_DELAY_MS);
}

function OfferContent({ offer }: { offer: VelloraOfferRecord }) {
  const { navigateTo } = useZelkNavigation();
  const { slug, title, category, imageUrl, content, terms, video, offerType, tabGroupId } = offer;
  return (
    <>
      <CoreImage source={{ uri: imageUrl }} alt="" style={styles.picture} />
      <Box gap="between-2xs">
        <ExclusivityLockup
          description={[offer.isVelloraExclusive && 'Only on Vellora', category?.name].filter(Boolean).join(' · ')}
          isVelloraExclusive={offer.isVelloraExclusive}
        />
        <Heading.Xl>{title}</Heading.Xl>
        <OfferCountdown offer={offer} />
      </Box>
      <Markdown>{content}</Markdown>
      {offerType === VelloraOfferType.EXPERIENCE && tabGroupId && <ExperienceStatus tabGroupId={tabGroupId} />}
      {video && (
        <Button
          content="Watch the video"
          color="secondary"
          leftIcon="play-fill"
          onPress={() => navigateTo('VelloraOfferVideo', { slug })}
          style={styles.start}
        />
      )}
      {terms && <Secondary.Xs>{terms}</Secondary.Xs>}
    </>
  );
}

export default function VelloraOfferScreen({ route }: ScreenProps<'VelloraOffer'>) {
  const { navigateTo } = useZelkNavigation();
  const query = useRecord(VELLORA_OFFER_QUERY, ({ velloraOffer }) => velloraOffer, { slug: route.params.slug });
  const offer = query.currentData;
  const hasButton =
    offer && offer.offerType !== VelloraOfferType.NO_CTA && offer.offerType !== VelloraOfferType.EXPERIENCE;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <ZelkSystemBars />
      <Page
        testID="vellora-offer"
        action={
          offer?.slug && (
            <ButtonIcon
              icon="share-regular"
              treatment="ghost"
              accessibilityLabel="Share"
              onPress={() => onShare(offer)}
            />
          )
        }
        footer={hasButton && <OfferFooter offer={offer} />}
      >
        <QueryView
          query={query}
          errorTitle="We couldn’t load this offer"
          loading={<ArticleLoading />}
          isEmpty={(found) => found === null}
          empty={
            <EmptyState
              icon="vellora-regular"
              title="This offer has ended"
              text="There’s always more on the first."
              action={{ label: 'See what’s on', onPress: () => navigateTo('VelloraTab') }}
            />
          }
        >
          {(found) => found && <OfferContent offer={found} />}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 1.5, borderRadius: 20 },
  start: { alignSelf: 'flex-start' },
});

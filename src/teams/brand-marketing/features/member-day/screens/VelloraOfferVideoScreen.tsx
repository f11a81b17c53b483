import { trackVelloraTab } from '@core/features/member-day/events';
import type { VelloraOfferRecord } from '@core/features/member-day/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useVelloraOffers } from '../use-record';
import { VideoFrame } from '../VideoFrame';

function OfferVideo({ offer }: { offer: VelloraOfferRecord }) {
  const isFocused = useIsFocused();
  if (!offer.video) return null;
  const { mp4Url, thumbnailUrl, badge } = offer.video;
  return (
    <Box gap="between-xl" style={styles.content}>
      <Box alignItems="center" gap="between-xs">
        {badge && <Badge content={badge} shape="rounded" leftIcon="vellora-regular" style={styles.badge} />}
        <Heading.Lg aria-live="polite" style={styles.centered}>
          {offer.title}
        </Heading.Lg>
        <Secondary.Md style={styles.centered}>{offer.description}</Secondary.Md>
      </Box>
      <VideoFrame
        key={offer.slug}
        uri={mp4Url}
        thumbnailUrl={thumbnailUrl}
        title={offer.title}
        startsPlaying
        isHidden={!isFocused}
        style={styles.video}
      />
    </Box>
  );
}

/** The member day's videos, one offer at a time. */
export default function VelloraOfferVideoScreen({ route }: ScreenProps<'VelloraOfferVideo'>) {
  const { navigateTo } = useZelkNavigation();
  const goBack = useGoBack();
  const [slug, setSlug] = useState(route.params.slug);
  const query = useVelloraOffers();
  const offers = query.currentData?.filter(({ video }) => video) ?? [];
  const index = offers.findIndex((offer) => offer.slug === slug);
  const offer = offers[index];

  function go(step: 1 | -1) {
    const next = offers[index + step];
    if (!next) return;
    trackVelloraTab(step > 0 ? 'PLAY_NEXT_VELLORA_VIDEO' : 'PLAY_PREV_VELLORA_VIDEO');
    setSlug(next.slug);
  }

  function close() {
    trackVelloraTab('CLOSE_VELLORA_VIDEO');
    goBack();
  }

  function openOffer() {
    trackVelloraTab('OPENED_BENEFIT_FROM_VIDEO');
    navigateTo('VelloraOffer', { slug });
  }

  return (
    <ThemeProvider colorOptions={{ context: 'vellora', mode: 'dark' }}>
      <ZelkSystemBars />
      <Page
        testID="vellora-video"
        leave="close"
        onLeave={close}
        action={
          offers.length > 1 && (
            <>
              <ButtonIcon
                icon="caret-left-bold"
                treatment="ghost"
                aria-label="Previous video"
                isDisabled={index <= 0}
                onPress={() => go(-1)}
              />
              <ButtonIcon
                icon="caret-right-bold"
                treatment="ghost"
                aria-label="Next video"
                isDisabled={index < 0 || index === offers.length - 1}
                onPress={() => go(1)}
              />
            </>
          )
        }
        footer={offer && <Button content="See the offer" size="large" behavior="fill" onPress={openOffer} />}
      >
        <QueryView
          query={query}
          errorTitle="We couldn’t load this video"
          loading={<ScreenLoading />}
          isEmpty={() => !offer}
          empty={<EmptyState icon="play-regular" title="This video is no longer available" />}
        >
          {() => offer && <OfferVideo offer={offer} />}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center' },
  badge: { alignSelf: 'center' },
  centered: { textAlign: 'center' },
  video: { width: '100%', aspectRatio: 1.4, borderRadius: 20 },
});

import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { AnimatedView } from '@kit/motion/AnimatedView';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Page, PageFrame } from '@kit/screen/Page';
import { PageStart } from '@kit/screen/PageStart';
import { pageColumn } from '@kit/screen/page-layout';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Display, Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { Video } from '@platform/video';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { getVideoUrl } from '../rules';
import type { ApplicationStatus, RequestFlowRecord, VideoAsset } from '../types';
import { AmbrelHeader } from './AmbrelHeader';
import { AmbrelLogo } from './AmbrelLogo';

/** Under the introduction's text, which stands at the bottom of the picture. */
const TEXT_SHADE = ['#0D0F1300', '#0D0F13E6'] as const;

interface BackdropProps {
  asset: VideoAsset | null;
  /** How much of the picture the page's own color covers. */
  shade: number;
  onEnd?: () => void;
}

/** Fills the page with a silent video, or with its still picture for members who prefer less motion. */
function Backdrop({ asset, shade, onEnd }: BackdropProps) {
  const isStill = useReducedMotion();
  return (
    <View style={StyleSheet.absoluteFill} aria-hidden>
      <CoreImage source={{ uri: asset?.video?.thumbnailUrl }} alt="" style={StyleSheet.absoluteFill} />
      {asset && !isStill && (
        <Video
          uri={getVideoUrl(asset)}
          isMuted
          isLooping={!onEnd}
          onEnd={onEnd}
          // A video that can't play must not hold up the way in.
          onError={onEnd}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Box bg="element/background/section" style={[StyleSheet.absoluteFill, { opacity: shade }]} />
    </View>
  );
}

export interface FlowViewProps {
  ambrelData: RequestFlowRecord | undefined;
  isLoading: boolean;
  error: unknown;
  onRetry: () => void;
  onClose: () => void;
}

/** Takes the place of a view while its texts load or after they failed to. */
function WithData({
  ambrelData,
  isLoading,
  error,
  onRetry,
  children,
}: Omit<FlowViewProps, 'onClose'> & { children: ReactNode }) {
  if (ambrelData) return children;
  if (isLoading) return <ScreenLoading />;
  return (
    <Page leave="none">
      <ErrorState title="We couldn’t open Ambrel" onRetry={onRetry} error={error} />
    </Page>
  );
}

export function IntroView({ onEnd, onClose, ...content }: FlowViewProps & { onEnd: () => void }) {
  const { introVideo = null, introBody } = content.ambrelData ?? {};
  return (
    <PageStart>
      <AmbrelHeader behavior="AmbrelIntro" onLeave={onClose} onAction={onEnd} />
      <WithData {...content}>
        <Backdrop asset={introVideo} shade={0.25} onEnd={onEnd} />
        <LinearGradient colors={TEXT_SHADE} locations={[0.45, 0.8]} style={StyleSheet.absoluteFill} />
        <View style={styles.intro}>
          <ScreenTitleContext value={true}>
            <Heading.Xl>{introBody}</Heading.Xl>
          </ScreenTitleContext>
        </View>
      </WithData>
    </PageStart>
  );
}

interface LandingProps extends FlowViewProps {
  isHome?: boolean;
  /** An application is waiting for its decision. */
  showSubmitted: boolean;
  applicationStatus?: ApplicationStatus;
  onAction: () => void;
  onContinue: () => void;
}

function LandingFooter({ isHome, showSubmitted, applicationStatus, onContinue }: LandingProps) {
  if (showSubmitted) {
    return <Body.Md style={styles.centered}>Your application is in. We’ll email you as soon as there’s news.</Body.Md>;
  }
  const isDeclined = applicationStatus === 'DECLINED';
  const again = isDeclined ? 'Apply again' : 'Apply to join';
  return (
    <>
      {isDeclined && !isHome && (
        <Secondary.Sm style={styles.centered}>
          We couldn’t offer you a spot last time. Tell us a little more about yourself, and we’ll take another look.
        </Secondary.Sm>
      )}
      <Button size="large" behavior="fill" content={isHome ? 'Step inside' : again} onPress={onContinue} />
    </>
  );
}

/** Presents the circle: to visitors with the way to apply, to new members with the way in. */
export function LandingView(props: LandingProps) {
  const { isHome = false, onClose, onAction, ambrelData } = props;
  return (
    <>
      <AmbrelHeader behavior={isHome ? 'AmbrelHome' : 'AmbrelLanding'} onLeave={onClose} onAction={onAction} />
      <WithData {...props}>
        <Backdrop asset={ambrelData?.backgroundVideo ?? null} shade={0.88} />
        <Page isTransparent leave="none" footer={<LandingFooter {...props} />}>
          <Box gap="between-xs" style={styles.opening}>
            {ambrelData?.zelkLogo && (
              <CoreImage
                source={{ uri: ambrelData.zelkLogo.url }}
                alt={ambrelData.zelkLogo.alt || 'Zelk'}
                resizeMode="contain"
                contentPosition="left"
                style={styles.zelkLogo}
              />
            )}
            <Strong.Xs>{isHome ? 'Welcome to Ambrel' : 'Ambrel, the members’ circle'}</Strong.Xs>
            <ScreenTitleContext value={true}>
              <Display.Sm maxFontSizeMultiplier={1.15}>{ambrelData?.accessHeading}</Display.Sm>
            </ScreenTitleContext>
          </Box>
          {ambrelData?.ambrelFeatures.map(({ id, title, body }) => (
            <View key={id} style={styles.feature}>
              <Icon token="star-four-fill" size="content-xs-h" color="action/foreground/content/context" />
              <Box flex={1} gap="between-3xs">
                <Strong.Xs>{title}</Strong.Xs>
                <Secondary.Md>{body}</Secondary.Md>
              </Box>
            </View>
          ))}
        </Page>
      </WithData>
    </>
  );
}

/** Plays once and keeps its last frame. */
function LogoInMotion({ animation }: { animation: VideoAsset | null }) {
  const isStill = useReducedMotion();
  const [hasFailed, setHasFailed] = useState(false);
  if (!animation || isStill || hasFailed) {
    return <AmbrelLogo size="content-6xl" color="action/foreground/content/context" height={56} />;
  }
  return (
    <Video
      uri={getVideoUrl(animation)}
      accessibilityLabel="Ambrel"
      isMuted
      contentFit="contain"
      onError={() => setHasFailed(true)}
      style={styles.animation}
    />
  );
}

/** Confirms an application that was just sent. */
export function AmbrelSubmitted({ onClose, ...content }: FlowViewProps) {
  return (
    <>
      <AmbrelHeader behavior="AmbrelSubmitted" onLeave={onClose} />
      <WithData {...content}>
        <Backdrop asset={content.ambrelData?.backgroundVideo ?? null} shade={0.88} />
        <PageFrame isTransparent leave="none">
          <AnimatedView entering={FadeIn.duration(1500)} style={styles.submitted}>
            <Box role="status" alignItems="center" gap="between-lg">
              <LogoInMotion animation={content.ambrelData?.ambrelLogoAnimation ?? null} />
              <ScreenTitleContext value={true}>
                <Heading.Lg style={styles.centered}>Thank you</Heading.Lg>
              </ScreenTitleContext>
              <Body.Lg style={styles.centered}>{content.ambrelData?.submittedBody}</Body.Lg>
            </Box>
          </AnimatedView>
        </PageFrame>
      </WithData>
    </>
  );
}

const styles = StyleSheet.create({
  intro: { ...pageColumn, flex: 1, justifyContent: 'flex-end', paddingBottom: 72 },
  opening: { paddingTop: 56, paddingBottom: 12 },
  zelkLogo: { width: 96, height: 28 },
  animation: { width: 168, height: 56 },
  feature: { flexDirection: 'row', gap: 14, paddingTop: 2 },
  submitted: { ...pageColumn, flex: 1, justifyContent: 'center', paddingBottom: 80 },
  centered: { textAlign: 'center' },
});

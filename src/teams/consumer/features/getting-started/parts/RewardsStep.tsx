import { openableLink } from '@app/teams/platform/features/content/cms-route';
import { useContentQuery } from '@core/services/content/use-content-query';
import { openLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { OnboardingTabEvents, trackOnboarding } from '../events';
import { GETTING_STARTED_QUERY, type OnboardingReward } from '../rewards-content';
import { supportedOnboardingStepActionTypes } from '../steps';
import { ImageContainer } from './containers';
import { StepAction } from './StepAction';

function Reward({ reward, link }: { reward: OnboardingReward; link: string }) {
  const { borderOpaque } = useZelkTheme();

  function open() {
    trackOnboarding(OnboardingTabEvents.CLICK_ONBOARDING_CTA, {
      actionType: supportedOnboardingStepActionTypes.REWARDS,
      reward: reward.title,
    });
    void openLink(link);
  }

  return (
    <PressTarget
      role="link"
      onPress={open}
      style={[styles.reward, { borderColor: borderOpaque }]}
      pressedStyle={styles.pressed}
    >
      <ImageContainer>
        {reward.image && <CoreImage source={{ uri: reward.image.url }} style={StyleSheet.absoluteFill} alt="" />}
      </ImageContainer>
      <Label.Md style={styles.title}>{reward.title}</Label.Md>
    </PressTarget>
  );
}

/** What points are good for, as far as this version of the app can lead there. */
export function RewardsStep() {
  const { data, loading } = useContentQuery(GETTING_STARTED_QUERY, { useCache: true });
  const rewards = (data?.gettingStarted?.rewards ?? []).flatMap((reward) => {
    const link = openableLink(reward.route);
    return link ? [{ reward, link }] : [];
  });
  if (!loading && rewards.length === 0) {
    return (
      <StepAction
        actionType="REWARDS"
        text="You earn points by paying rent or a mortgage. Use them for things you love."
        label="Shop with points"
        screen="ShopWithPointsHome"
      />
    );
  }
  return (
    <>
      <Secondary.Sm>You earn points by paying rent or a mortgage. Here’s what you can do with them.</Secondary.Sm>
      {loading && <Skeleton height={120} borderRadius={12} />}
      <View style={styles.rewards}>
        {rewards.map(({ reward, link }) => (
          <Reward key={reward.title} reward={reward} link={link} />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  rewards: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  reward: { flexGrow: 1, flexBasis: 130, borderWidth: 1, borderRadius: 12, overflow: 'hidden' },
  pressed: { opacity: 0.7 },
  title: { padding: 12 },
});

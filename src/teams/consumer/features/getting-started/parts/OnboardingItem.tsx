import { ownValue } from '@core/services/utilities/own-value';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { slowEaseInEaseOut } from '@kit/motion/layout-animations';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { type ReactNode, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { OnboardingTabEvents, trackOnboarding } from '../events';
import { ADD_HOME_STEP, isStepDone, STEPS } from '../steps';

interface Props {
  actionType: string;
  status: string;
  startsExpanded?: boolean;
  needsHome?: boolean;
  onExpand?: () => void;
  children?: ReactNode;
}

/** One step of the page: what it is about, and on a press how to do it. */
export function OnboardingItem({ actionType, status, needsHome, startsExpanded = false, onExpand, children }: Props) {
  const [isExpanded, setIsExpanded] = useState(startsExpanded);
  const isDone = isStepDone({ status });
  const hasIcon = !useIsWidestText();
  const { icon, title }: { icon: IconToken; title: string } = (needsHome
    ? ADD_HOME_STEP
    : ownValue(STEPS, actionType)) ?? {
    icon: 'sparkle-regular',
    title: actionType,
  };

  function toggle() {
    if (!isExpanded) {
      onExpand?.();
      trackOnboarding(OnboardingTabEvents.EXPAND_ONBOARDING_ITEM, { actionType, status });
    }
    LayoutAnimation.configureNext(slowEaseInEaseOut);
    setIsExpanded(!isExpanded);
  }

  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View>
        <PressTarget role="button" aria-expanded={isExpanded} onPress={toggle} style={styles.head}>
          {hasIcon && (
            <Thumbnail
              icon={isDone ? 'check-bold' : icon}
              iconColor={isDone ? 'validation/foreground/content/success' : undefined}
            />
          )}
          <View style={styles.title}>
            <Heading.Xs>{title}</Heading.Xs>
            {isDone && <Secondary.Xs>Done</Secondary.Xs>}
          </View>
          <Icon
            token={isExpanded ? 'caret-up-regular' : 'caret-down-regular'}
            size="content-xs"
            color={SECONDARY_COLOR}
          />
        </PressTarget>
        {isExpanded && <View style={styles.content}>{children}</View>}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, borderRadius: 8 },
  title: { flex: 1 },
  content: { paddingTop: 16, gap: 16 },
});

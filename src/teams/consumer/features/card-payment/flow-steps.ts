/** What the steps of the payment flow and of the autopay flow have in common. */
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import {
  CommonActions,
  type NavigationProp,
  type ParamListBase,
  useIsFocused,
  useNavigation,
} from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

type StepNavigation = NavigationProp<ParamListBase>;

/** Lets a flow's provider, which sits above its stack, navigate through the step on top. */
export function useStepNavigation<Step extends string>() {
  const top = useRef<StepNavigation>(undefined);
  return {
    bind(navigation: StepNavigation) {
      top.current = navigation;
    },
    goTo: (step: Step) => top.current?.dispatch(CommonActions.navigate(step)),
  };
}

export function useBindOnFocus(bind: (navigation: StepNavigation) => void) {
  const navigation = useNavigation<StepNavigation>();
  const isFocused = useIsFocused();
  const onFocus = useEffectEvent(() => bind(navigation));
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);
}

export const trackStepViewed = (code: string, step: string) =>
  void trackEvent(ZelkEventType.OBJECT_VIEW, { code, objectType: 'MODAL', metadata: { step } });

export function useStepViewed(code: string, step: string) {
  useEffect(() => trackStepViewed(code, step), [code, step]);
}

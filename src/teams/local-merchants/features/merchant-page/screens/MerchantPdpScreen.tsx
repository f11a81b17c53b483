import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Box } from '@kit/styles/Box';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import SharedPdpContent from '../SharedPdpContent';

const FloatingHeader = ({
  onBack,
  topInset,
  canGoBack,
}: {
  onBack: () => void;
  topInset: number;
  canGoBack: boolean;
}) => (
  <Box pointerEvents="box-none" alignSelf="flex-start" p="padding-3xl" style={{ marginTop: topInset }}>
    <ButtonIcon
      icon={canGoBack ? 'arrow-left-regular' : 'x-regular'}
      accessibilityLabel={canGoBack ? 'Go back' : 'Close'}
      size="medium"
      color="contrast"
      onPress={onBack}
    />
  </Box>
);

export default function MerchantPdpScreen({ route }: ScreenProps<'Merchant'>) {
  const { navigateTo } = useZelkNavigation();
  const navigation = useNavigation();
  const goBack = useGoBack();
  // Right above the tabs the page closes; deeper in, it leads back to another inner screen.
  const [canGoBack] = useState(() => (navigation.getState()?.index ?? 0) > 1);
  return (
    <SharedPdpContent
      {...route.params}
      onExplore={() => navigateTo('NeighborhoodHome')}
      renderHeader={(topInset) => <FloatingHeader onBack={goBack} topInset={topInset} canGoBack={canGoBack} />}
    />
  );
}

import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useEffect } from 'react';

interface Props {
  brand: string;
  zelkClassId: string;
}

/** Takes the old route's place, so that Back doesn't return to it. */
function LegacyChangeFitnessSeatRedirect({ brand, zelkClassId }: Props) {
  const { navigation } = useZelkNavigation();
  useEffect(() => {
    navigation.replace('ChangeFitnessSeat', { brand, zelkClassId });
  }, [navigation, brand, zelkClassId]);
  return null;
}

export const LegacyChangeBikeRedirect = ({ route }: ScreenProps<'ChangeBike'>) => (
  <LegacyChangeFitnessSeatRedirect brand="soulcycle" zelkClassId={route.params.zelkClassId} />
);

export const LegacyChangeBikeBarrysRedirect = ({ route }: ScreenProps<'ChangeBikeBarrys'>) => (
  <LegacyChangeFitnessSeatRedirect brand="barrys" zelkClassId={route.params.zelkClassId} />
);

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';

/** The app reads the answer to its own sign-ins inside their page, so one that arrives as a link isn't its own. */
export default function FitnessAccountCallbackScreen() {
  const { navigateTo } = useZelkNavigation();
  return (
    <MessagePage
      icon="link-regular"
      title="This sign-in didn’t start in Zelk"
      text="Nothing was linked. To link your SoulCycle account, choose a class and book it."
    >
      <Button
        content="Browse classes"
        size="large"
        behavior="fill"
        onPress={() => navigateTo('NeighborhoodHome', { category: 'fitness' })}
      />
    </MessagePage>
  );
}

import { goToAppStore } from '@core/services/links/app-store';
import { toastPresenter } from '@kit/toasts/presenter';
import { Label } from '@kit/typography/families';

/** One name, so that a second refusal replaces the first instead of stacking on it. */
const TOAST_ID = 'unsupported-operation';

export function showUpdateToast(title: string) {
  toastPresenter.show(
    {
      type: 'negative',
      title,
      showClose: false,
      onPress: () => void goToAppStore(),
      rightElement: <Label.Sm style={{ marginLeft: 8 }}>Update</Label.Sm>,
    },
    { id: TOAST_ID, duration: 8000, position: 'top-center' },
  );
}

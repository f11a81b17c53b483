import { Icon } from '@kit/icons/Icon';
import { showToast } from '@kit/toasts/show-toast';

export const showCheckoutError = (title: string) =>
  showToast({
    title,
    icon: <Icon token="warning-fill" size="content-md" color="validation/foreground/content/error" />,
    animationType: 'BOTTOM',
    type: 'negative',
  });

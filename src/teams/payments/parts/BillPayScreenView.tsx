import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { Page, type PageProps } from '@kit/screen/Page';

interface Props extends Omit<PageProps, 'action'> {
  /** The screen's main button, above any `footer`. */
  action?: Pick<MainButtonProps, 'content' | 'onPress' | 'offReason' | 'isLoading'>;
}

/** The frame of a bill pay setup step. */
export const BillPayScreenView = ({ action, footer, ...page }: Props) => (
  <Page
    {...page}
    footer={
      (action || footer) && (
        <>
          {action && <Button {...action} size="large" behavior="fill" />}
          {footer}
        </>
      )
    }
  />
);

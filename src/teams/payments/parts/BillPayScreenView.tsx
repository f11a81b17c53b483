import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page, type PageProps } from '@kit/screen/Page';

interface Props extends Omit<PageProps, 'action'> {
  /** The screen's main button, above any `footer`. */
  action?: Pick<MainButtonProps, 'content' | 'onPress' | 'offReason' | 'isLoading'>;
  /** Why its last press failed. */
  error?: string;
}

/** The frame of a bill pay setup step. */
export const BillPayScreenView = ({ action, error, footer, ...page }: Props) => (
  <Page
    {...page}
    footer={
      (action || footer) && (
        <>
          <ErrorText isTriedAgain={action?.isLoading}>{error}</ErrorText>
          {action && <Button {...action} size="large" behavior="fill" />}
          {footer}
        </>
      )
    }
  />
);

import type { DEFAULT_SESSION_STATE_COPY } from '@core/features/checkout/copy';
import { ResultPage } from '@kit/screen/ResultPage';
import type { ComponentProps } from 'react';

type Props = Omit<ComponentProps<typeof ResultPage>, 'text'> & { body: string };

export const StateMessage = ({ body, ...page }: Props) => <ResultPage {...page} text={body} />;

/** The page of a session that has ended. */
export function renderTerminalStatus(status: string, copy: typeof DEFAULT_SESSION_STATE_COPY, onDone: () => void) {
  const done = { doneLabel: copy.done, onDone };
  switch (status) {
    case 'COMPLETED':
    case 'CAPTURED':
      return <StateMessage {...done} status="success" title={copy.capturedTitle} body={copy.capturedBody} />;
    case 'EXPIRED':
      return (
        <StateMessage
          {...done}
          status="failed"
          icon="clock-regular"
          title={copy.expiredTitle}
          body={copy.expiredBody}
        />
      );
    case 'CANCELLED':
      return <StateMessage {...done} status="failed" title={copy.cancelledTitle} body={copy.cancelledBody} />;
    default:
      // It may have been paid, so nobody is sent back to order again.
      return (
        <StateMessage
          {...done}
          status="pending"
          title="We can’t show your order’s status"
          body="Update the app, or check your email for a confirmation before you order again."
        />
      );
  }
}

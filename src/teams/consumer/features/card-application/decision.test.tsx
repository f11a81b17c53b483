import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import { ApplicationProvider, useApplication } from './ApplicationProvider';

function Stage() {
  const { currentStage, decisionWait, startPolling, showDecision, agreements, setAgreements } = useApplication();
  const text = decisionWait ? `awaited: ${decisionWait.outcome ?? 'nothing yet'}` : currentStage;
  return (
    <>
      <button type="button" onClick={() => (decisionWait ? showDecision() : startPolling(30_000))}>
        {text}
      </button>
      <input type="checkbox" checked={agreements.length > 0} onChange={() => setAgreements(['CREDIT_TERMS'])} />
    </>
  );
}

const Application = () => (
  <ApplicationProvider preselectedTier="SAPREL">
    <Stage />
  </ApplicationProvider>
);

test('a freeze that the service still reports after it was lifted isn’t taken for the decision', async () => {
  const application = { id: '1', cardProduct: 'SAPREL', cardlessStatus: 'CREDIT_FROZEN_OR_LOCKED_FILE' };
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/products') ? {} : { ...application } });
  showCardScreen(Application, { get, post: get });
  const button = await screen.findByText('CREDIT_FROZEN');
  jest.useFakeTimers();
  const read = () => act(() => jest.advanceTimersByTimeAsync(2000));
  fireEvent.click(button);
  await read();
  screen.getByText('awaited: nothing yet');
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  fireEvent.click(button);
  screen.getByText('CREDIT_FROZEN');
  expect(presentedToasts().at(-1)?.text).toMatch(/still frozen/);
  fireEvent.click(button);
  Object.assign(application, { cardlessStatus: undefined, status: 'APPROVED_PENDING_ACCEPTANCE' });
  await read();
  screen.getByText('awaited: APPROVED');
  jest.useRealTimers();
});

test('an application that the issuer sends back from its review can be completed again', async () => {
  const application = { id: '1', cardProduct: 'SAPREL', status: 'SUBMITTED' };
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/products') ? {} : { ...application } });
  jest.useFakeTimers();
  showCardScreen(Application, { get, post: get });
  await act(() => jest.advanceTimersByTimeAsync(1000));
  screen.getByText('PENDING');
  const agreement = screen.getByRole<HTMLInputElement>('checkbox');
  fireEvent.click(agreement);
  expect(agreement.checked).toBe(true);
  application.status = 'DRAFT';
  await act(() => jest.advanceTimersByTimeAsync(5000));
  screen.getByText('FINANCIAL_INFO');
  expect(agreement.checked).toBe(false);
  jest.useRealTimers();
});

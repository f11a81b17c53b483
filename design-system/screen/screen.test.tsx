import { onRetryFailed } from '@platform/connectivity/failed-requests';
import * as z from '@platform/validation/zod.ahead';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { useController } from 'react-hook-form';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Button } from '../controls/buttons/Button';
import { TextEntry } from '../controls/text-entries/TextEntry';
import { toastPresenter } from '../toasts/presenter';
import { type FormFailure, FormTextField, SubmitButton, useZodForm } from './form';
import { MessagePage } from './MessagePage';
import { Page, PageContent, PageFooter, PageFrame } from './Page';
import { QueryView } from './QueryView';
import { ResultPage } from './ResultPage';
import { ReviewTotal } from './ReviewPage';
import { AmountRow, RowGroup } from './rows';
import { SearchCount } from './SearchCount';
import { SwitchRow } from './SwitchRow';

test('only titles are headings', () => {
  render(
    <ResultPage status="success" title="Payment submitted" amount="$2,040.00" onDone={() => {}}>
      <RowGroup title="Receipt">
        <AmountRow title="December rent" amount="$2,140.00" />
      </RowGroup>
    </ResultPage>,
  );
  const headings = screen.getAllByRole('heading').map((each) => [each.textContent, each.getAttribute('aria-level')]);
  expect(headings).toEqual([
    ['Payment submitted', '1'],
    ['Receipt', '2'],
  ]);
});

test('a press on the text of a switch flips it, and the switch stays the only control', () => {
  const change = jest.fn();
  const { rerender } = render(<SwitchRow title="Text alerts" isOn={false} onChange={change} />);
  fireEvent.click(screen.getByText('Text alerts'));
  expect(change.mock.calls).toEqual([[true]]);
  const control = screen.getByRole('switch', { name: 'Text alerts' });
  expect(screen.queryByRole('button')).toBeNull();

  rerender(<SwitchRow title="Text alerts" isOn={false} isDisabled onChange={change} />);
  fireEvent.click(screen.getByText('Text alerts'));
  expect(change).toHaveBeenCalledTimes(1);
  // Another element in its place would have lost the focus.
  expect(screen.getByRole('switch')).toBe(control);
});

test('a screen reader goes on from the title of the next step, unless a field there has the focus', () => {
  const navigation = { isFocused: () => true };
  const step = (heading: string, field?: ReactNode) => (
    <NavigationContext value={navigation as never}>
      <Page key={heading} title="Join" heading={heading}>
        {field}
      </Page>
    </NavigationContext>
  );
  const { rerender } = render(step('Your address'));
  expect(document.activeElement).toBe(document.body);
  rerender(step('How to pay'));
  expect(document.activeElement?.textContent).toBe('How to pay');
  rerender(
    <NavigationContext value={navigation as never}>
      <MessagePage icon="envelope-regular" title="Check your email" />
    </NavigationContext>,
  );
  expect(document.activeElement?.textContent).toBe('Check your email');
  rerender(step('Your code', <input autoFocus aria-label="Code" />));
  expect(document.activeElement).toBe(screen.getByLabelText('Code'));
});

test('a screen reader says how much another search has found, but not what the page opens with or loads later', () => {
  jest.useFakeTimers();
  const { rerender, container } = render(<SearchCount search="" count={40} />);
  const said = (search: string, count?: number, hasMore?: boolean) => {
    rerender(<SearchCount search={search} count={count} hasMore={hasMore} />);
    act(() => jest.advanceTimersByTime(1000));
    return container.textContent;
  };
  expect(said('')).toBe('');
  expect(said('sushi')).toBe('');
  expect(said('sushi', 20, true)).toBe('20 or more results');
  expect(said('sushi', 24)).toBe('20 or more results');
  expect(said('sushi bar', 1)).toBe('1 result');
  expect(said('sushi barn', 0)).toBe('No results');
  expect(said('', 40)).toBe('40 results');
  jest.useRealTimers();
});

test('a long pull from the top refreshes once, and the spinner ends even if that fails', async () => {
  const onRefresh = jest.fn(() => Promise.reject(new Error('offline')));
  render(<Page heading="Trips" onRefresh={onRefresh} />);
  const pull = (distance: number) => {
    const at = (clientY: number) => ({ changedTouches: [{ clientY, force: 1 }], touches: [] });
    fireEvent.touchStart(screen.getByText('Trips'), at(100));
    fireEvent.touchEnd(screen.getByText('Trips'), at(100 + distance));
  };
  pull(30);
  expect(onRefresh).not.toHaveBeenCalled();
  pull(120);
  pull(120);
  expect(onRefresh).toHaveBeenCalledTimes(1);
  expect(screen.getByLabelText('Refreshing')).toBeTruthy();
  await waitFor(() => expect(screen.queryByLabelText('Refreshing')).toBeNull());
});

test('a web page ends above the phone’s own buttons, and at the page’s footer if there is one', () => {
  const paddingWith = (footer?: ReactNode) => {
    const { unmount } = render(
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 48, left: 0 }}>
        <PageFrame keepsBottomInset footer={footer}>
          <Text>Partner’s page</Text>
        </PageFrame>
      </SafeAreaInsetsContext>,
    );
    const { paddingBottom } = getComputedStyle(screen.getByText('Partner’s page').parentElement as Element);
    unmount();
    return paddingBottom;
  };
  expect([paddingWith(), paddingWith(<Text>Skip</Text>)]).toEqual(['48px', '0px']);
});

test.each([
  ['', (content: ReactNode, action: ReactNode) => <Page footer={action}>{content}</Page>],
  [
    ' in a footer of its own',
    (content: ReactNode, action: ReactNode) => (
      <PageFrame>
        <PageContent>{content}</PageContent>
        <PageFooter>{action}</PageFooter>
      </PageFrame>
    ),
  ],
])('a page’s content takes no presses while its main action%s is working', (_, drawPage) => {
  const draw = (isLoading: boolean) =>
    drawPage(
      <>
        <SwitchRow title="Text alerts" isOn onChange={() => {}} />
        <TextEntry label="Amount" />
      </>,
      <Button content="Save" isLoading={isLoading} onPress={() => {}} />,
    );
  const { rerender } = render(draw(false));
  const takesPresses = () => getComputedStyle(screen.getByText('Text alerts')).pointerEvents !== 'none';
  // The amount is priced.
  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' });
  rerender(draw(true));
  expect(takesPresses()).toBe(true);
  rerender(draw(false));
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  rerender(draw(true));
  expect(takesPresses()).toBe(false);
  rerender(draw(false));
  expect(takesPresses()).toBe(true);
});

test.each([
  ['nothing yet', undefined, false, 'loading'],
  ['a failure', undefined, true, 'failed'],
  ['an empty result', [], false, 'empty'],
  ['an empty result whose refetch failed', [], true, 'failed'],
  ['data whose refetch failed', ['Lisbon'], true, 'Lisbon'],
  ['a response that lacks the data', undefined, false, 'empty', true],
])('QueryView with %s', (_, currentData: string[] | undefined, isError, expected, isSuccess = false) => {
  render(
    <QueryView
      query={{ currentData, isError, error: undefined, isSuccess, isFetching: false, refetch: () => {} }}
      errorTitle="failed"
      loading={<Text>loading</Text>}
      empty={<Text>empty</Text>}
    >
      {(trips) => <Text>{trips.join()}</Text>}
    </QueryView>,
  );
  expect(screen.getByText(expected)).toBeTruthy();
});

test('QueryView offers another try of all that failed, unless what it asks for is gone', async () => {
  // A query that is skipped by now throws.
  const refetch = jest.fn((): void => {
    throw new Error('not started');
  });
  const query = { isError: true, refetch };
  const retryOthers = jest.fn();
  const stop = onRetryFailed(retryOthers);
  const { rerender } = render(<QueryView query={{ ...query, error: { status: 503 } }} errorTitle="failed" />);
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  expect([refetch, retryOthers].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);
  stop();
  for (const status of [404, 410]) {
    rerender(<QueryView query={{ ...query, error: { status } }} errorTitle="failed" />);
    expect(screen.getByText('This may no longer be available.')).toBeTruthy();
    expect(screen.queryByRole('button')).toBeNull();
  }
});

test('QueryView says what the service wrote for members, and offers no try that it would refuse again', () => {
  const query = { isError: true, refetch: () => {} };
  const refusal = { status: 403, message: 'Come back tomorrow.', humanReadableMessage: true, retry: false };
  const { rerender } = render(<QueryView query={{ ...query, error: refusal }} errorTitle="failed" errorText="why" />);
  expect(screen.getByText('Come back tomorrow.')).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
  const outage = { status: 503, message: 'Upstream timeout', humanReadableMessage: false, retry: true };
  rerender(<QueryView query={{ ...query, error: outage }} errorTitle="failed" errorText="why" />);
  expect(screen.getByText('why')).toBeTruthy();
  expect(screen.getByRole('button', { name: 'Try again' })).toBeTruthy();
});

const guestSchema = z.object({
  name: z.string().trim().min(1, 'Enter a name'),
  email: z.email('Enter an email'),
});
type Guest = z.infer<typeof guestSchema>;

interface GuestFormProps {
  schema?: z.ZodType<Guest, Guest>;
  onSubmit: (guest: Guest) => Promise<FormFailure<Guest> | undefined>;
}

function GuestForm({ schema = guestSchema, onSubmit }: GuestFormProps) {
  const form = useZodForm({ schema, defaultValues: { name: '', email: '' }, onSubmit });
  return (
    <>
      <FormTextField form={form} name="name" label="Name" />
      <FormTextField form={form} name="email" label="Email" />
      <SubmitButton form={form} content="Send" />
    </>
  );
}

const travelerSchema = z.object({
  name: z.string().min(1, 'Enter a name'),
  title: z.string().min(1, 'Choose a title'),
});
function TravelerForm() {
  const form = useZodForm({ schema: travelerSchema, defaultValues: { name: '', title: '' }, onSubmit() {} });
  const { field } = useController({ control: form.control, name: 'title' });
  return (
    <>
      <FormTextField form={form} name="name" label="Name" />
      <button type="button" onClick={() => field.onChange('ms')}>
        Ms
      </button>
      <SubmitButton form={form} content="Send" />
    </>
  );
}

describe('a form', () => {
  const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
  const type = (name: string, value: string) => act(async () => fireEvent.change(field(name), { target: { value } }));
  const send = () => fireEvent.click(screen.getByRole('button', { name: 'Send' }));
  const alerts = () => screen.queryAllByRole('alert').map((alert) => alert.textContent);

  test('shows every error, focuses the first and sends nothing', async () => {
    const onSubmit = jest.fn();
    render(<GuestForm onSubmit={onSubmit} />);
    send();
    await waitFor(() => expect(alerts()).toEqual(['Enter a name', 'Enter an email']));
    await waitFor(() => expect(document.activeElement).toBe(field('Name')));
    expect(onSubmit).not.toHaveBeenCalled();
  });

  test.each([undefined, 'email'] as const)(
    'sends once on a double press, keeps its values after a failure (field: %s) and can be sent again',
    async (failedField) => {
      const onSubmit = jest.fn().mockResolvedValueOnce({ message: 'Already invited', field: failedField });
      render(<GuestForm onSubmit={onSubmit} />);
      await type('Name', ' Ada ');
      await type('Email', 'ada@example.com');
      send();
      send();
      await waitFor(() => expect(alerts()).toEqual(['Already invited']));
      expect(onSubmit.mock.calls).toEqual([[{ name: 'Ada', email: 'ada@example.com' }]]);
      expect(field('Email').value).toBe('ada@example.com');
      expect(field('Email').getAttribute('aria-invalid')).toBe(failedField ? 'true' : null);

      await waitFor(() => expect(screen.getByRole('button', { name: 'Send' }).getAttribute('aria-busy')).toBeNull());
      send();
      await waitFor(() => expect(onSubmit).toHaveBeenCalledTimes(2));
      await waitFor(() => expect(alerts()).toEqual([]));
    },
  );

  test('takes back an error that another field has put right, but no refusal', async () => {
    const onSubmit = jest.fn().mockResolvedValueOnce({ message: 'Already invited', field: 'email' });
    const pair = guestSchema.refine(({ name, email }) => email.startsWith(name), {
      path: ['email'],
      error: 'Not yours',
    });
    render(<GuestForm schema={pair} onSubmit={onSubmit} />);
    await type('Name', 'bob');
    await type('Email', 'ada@example.com');
    send();
    await waitFor(() => expect(alerts()).toEqual(['Not yours']));
    await type('Name', 'al');
    expect(alerts()).toEqual(['Not yours']);
    await type('Name', 'ada');
    expect(alerts()).toEqual([]);
    send();
    await waitFor(() => expect(alerts()).toEqual(['Already invited']));
    await type('Name', 'ad');
    expect(alerts()).toEqual(['Already invited']);
  });

  test('takes back a refusal that names no field once one of them is changed', async () => {
    const onSubmit = jest.fn().mockResolvedValueOnce({ message: 'Already invited' });
    render(<GuestForm onSubmit={onSubmit} />);
    await type('Name', 'Ada');
    await type('Email', 'ada@example.com');
    send();
    await waitFor(() => expect(alerts()).toEqual(['Already invited']));
    await act(async () => fireEvent.blur(field('Email')));
    expect(alerts()).toEqual(['Already invited']);
    await type('Email', 'ben@example.com');
    expect(alerts()).toEqual([]);
  });

  test('says at its button which choice is left out, once no field takes the member there', async () => {
    render(<TravelerForm />);
    send();
    await waitFor(() => expect(alerts()).toEqual(['Enter a name']));
    await type('Name', 'Ada');
    await waitFor(() => expect(alerts()).toEqual(['Choose a title']));
    await act(async () => fireEvent.click(screen.getByText('Ms')));
    expect(alerts()).toEqual([]);
  });

  test.each(['back', 'on to another page'])(
    'tells a member who has gone %s meanwhile that it was refused',
    async (way) => {
      const tell = jest.spyOn(toastPresenter, 'error').mockClear();
      let refuse = (_: FormFailure<Guest>) => {};
      const answer = new Promise<FormFailure<Guest>>((resolve) => {
        refuse = resolve;
      });
      const onSubmit = jest.fn(() => answer);
      const navigation = { isFocused: () => true };
      const { unmount } = render(
        <NavigationContext value={navigation as never}>
          <GuestForm onSubmit={onSubmit} />
        </NavigationContext>,
      );
      await type('Name', 'Ada');
      await type('Email', 'ada@example.com');
      send();
      await waitFor(() => expect(onSubmit).toHaveBeenCalled());
      if (way === 'back') unmount();
      else navigation.isFocused = () => false;
      await act(async () => refuse({ message: 'Already invited', field: 'email' }));
      expect(tell).toHaveBeenCalledWith('Already invited', undefined);
      expect(alerts()).toEqual(way === 'back' ? [] : ['Already invited']);
      // It would leave the field of the page that the member is on.
      expect(document.activeElement).toBe(document.body);
    },
  );
});

test('a browser’s screen reader says a total that has changed with its cents', async () => {
  const { rerender } = render(<ReviewTotal label="You pay" amount="$91.46" />);
  const said: (string | null)[] = [];
  const follow = new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes)
      said.push(...[...(type === 'characterData' ? [target] : addedNodes)].map((node) => node.textContent));
  });
  follow.observe(document.body, { subtree: true, childList: true, characterData: true });
  rerender(<ReviewTotal label="You pay" amount="$76.46" />);
  await waitFor(() => expect(said).toEqual(['$76.46']));
  follow.disconnect();
});

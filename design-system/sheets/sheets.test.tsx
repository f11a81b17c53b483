import { useCloseRequest } from '@platform/close-request/use-close-request';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { type ReactNode, use, useEffect, useRef, useState } from 'react';
import { Pressable, Text, TextInput } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Button } from '../controls/buttons/Button';
import { SwipableButton } from '../controls/buttons/SwipableButton';
import { TextEntry } from '../controls/text-entries/TextEntry';
import { SheetContext } from './core/sheet-context';
import type { SheetHandle } from './core/types';
import { ButtonBlock } from './older/ButtonBlock';
import { CoreSheet } from './older/CoreSheet';
import { useCoreSheet } from './older/use-core-sheet';
import { SheetDialog } from './SheetDialog';
import { SheetDraggable } from './SheetDraggable';
import { SheetPartial } from './SheetPartial';
import { createStackedHandle } from './stacked-handle';
import { useZelkSheet } from './use-sheet-controller';
import { ZelkSheetFlatList } from './ZelkSheetFlatList';

const Screen = ({ children }: { children: ReactNode }) => <GestureHandlerRootView>{children}</GestureHandlerRootView>;
const Action = ({ name, onPress }: { name: string; onPress: () => void }) => (
  <Pressable role="button" onPress={onPress}>
    <Text>{name}</Text>
  </Pressable>
);
const press = (name: string) => {
  const button = screen.getByRole('button', { name });
  act(() => button.focus());
  fireEvent.click(button);
  return button;
};
const pressEscape = () => fireEvent.keyDown(document.body, { key: 'Escape' });
const ignore = () => {};
const dialogs = () => screen.queryAllByRole('dialog').length;

function Stacked({ onClosed }: { onClosed: (name: string) => void }) {
  const lower = useZelkSheet();
  const upper = useZelkSheet();
  return (
    <Screen>
      <Action name="Open" onPress={lower.open} />
      <SheetPartial ref={lower.ref} onClosed={() => onClosed('lower')}>
        <Action name="More" onPress={upper.open} />
      </SheetPartial>
      <SheetPartial ref={upper.ref} onClosed={() => onClosed('upper')}>
        <Text>{'Details'}</Text>
      </SheetPartial>
    </Screen>
  );
}

test('sheets stack, close one by one and give the focus back', async () => {
  const closed: string[] = [];
  render(
    <>
      <div inert>A screen beneath this one</div>
      <Stacked onClosed={(name) => closed.push(name)} />
    </>,
  );
  expect(dialogs()).toBe(0);

  const opener = press('Open');
  const lower = await screen.findByRole('dialog');
  expect(lower.contains(document.activeElement)).toBe(true);
  expect(opener.closest('[inert]')).not.toBeNull();

  const more = press('More');
  expect(await screen.findByText('Details')).toBeTruthy();
  expect(more.closest('[inert]')).not.toBeNull();

  pressEscape();
  await waitFor(() => expect(closed).toEqual(['upper']));
  expect(document.activeElement).toBe(more);

  pressEscape();
  await waitFor(() => expect(closed).toEqual(['upper', 'lower']));
  expect(document.activeElement).toBe(opener);
  expect(dialogs()).toBe(0);
  expect([...document.querySelectorAll('[inert]')]).toEqual([screen.getByText('A screen beneath this one')]);
});

function Insistent({ onOpened }: { onOpened: () => void }) {
  const sheet = useZelkSheet();
  const isFirst = useRef(true);
  const closed = () => {
    if (isFirst.current) sheet.open();
    isFirst.current = false;
  };
  return (
    <Screen>
      <Action name="Open" onPress={sheet.open} />
      <SheetPartial ref={sheet.ref} onOpened={onOpened} onClosed={closed}>
        <Text>{'Please choose'}</Text>
      </SheetPartial>
    </Screen>
  );
}

function SplitSheet() {
  const [isByPerson, setByPerson] = useState(false);
  return (
    <Screen>
      <SheetPartial
        index={0}
        accessibilityLabel={isByPerson ? 'Split by person' : 'Split the check'}
        goBack={isByPerson && (() => setByPerson(false))}
      >
        {isByPerson && <Text>{'2 people'}</Text>}
        <Action name={isByPerson ? 'Ask them to pay' : 'By person'} onPress={() => setByPerson(true)} />
      </SheetPartial>
    </Screen>
  );
}

test('the next step of a sheet starts at its top, is told to a screen reader and leads back to the one before', async () => {
  render(<SplitSheet />);
  await screen.findByRole('dialog', { name: 'Split the check' });
  const scroller = screen.getByRole('button', { name: 'By person' }).parentElement?.parentElement as Element;
  scroller.scrollTop = 80;
  // The pressed button stays, for another purpose.
  press('By person');
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'Split by person' }));
  expect(scroller.scrollTop).toBe(0);
  pressEscape();
  expect(screen.getByRole('dialog', { name: 'Split the check' })).toBeTruthy();
  pressEscape();
  await waitFor(() => expect(dialogs()).toBe(0));
});

test('a sheet that is asked for again as it closes comes up again', async () => {
  const onOpened = jest.fn();
  render(<Insistent onOpened={onOpened} />);
  press('Open');
  await waitFor(() => expect(onOpened).toHaveBeenCalledTimes(1));
  pressEscape();
  await waitFor(() => expect(onOpened).toHaveBeenCalledTimes(2));
  pressEscape();
  await waitFor(() => expect(dialogs()).toBe(0));
});

test('a sheet that shares its screen leaves it free until it is drawn up', () => {
  const sheet = (index: number) => (
    <Screen>
      <SheetDraggable key={index} snapPoints={[96, 240]} index={index} backdropSnapToIndex={0} />
    </Screen>
  );
  const isFree = () => getComputedStyle(screen.getByTestId('sheet-scrim').parentElement as Element).pointerEvents;
  const { rerender } = render(sheet(0));
  expect(isFree()).toBe('none');
  rerender(sheet(1));
  expect(isFree()).toBe('auto');
});

function Question({ onClose }: { onClose: () => void }) {
  const [isAsking, setAsking] = useState(true);
  const close = () => {
    onClose();
    setAsking(false);
  };
  return (
    <Screen>
      <SheetDialog show={isAsking} close={close} accessibilityLabel="Retry message">
        <TextInput aria-label="Message" />
        <Action name="Cancel" onPress={() => setAsking(false)} />
      </SheetDialog>
    </Screen>
  );
}

test.each([
  ['the member dismisses it', pressEscape, 1],
  [
    'the member presses Escape in its field',
    () => fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Escape' }),
    1,
  ],
  ['its owner closes it', () => press('Cancel'), 0],
])('a dialog calls back only when %s', async (_, leave, calls) => {
  const onClose = jest.fn();
  render(<Question onClose={onClose} />);
  expect(await screen.findByRole('dialog', { name: 'Retry message' })).toBeTruthy();
  leave();
  await waitFor(() => expect(dialogs()).toBe(0));
  expect(onClose).toHaveBeenCalledTimes(calls);
});

function Removal() {
  const [home, setHome] = useState<string>();
  const close = () => setHome(undefined);
  return (
    <Screen>
      <Action name="Remove Oak Street" onPress={() => setHome('Oak Street')} />
      <Action name="Remove Elm Street" onPress={() => setHome('Elm Street')} />
      <SheetDialog
        show={home !== undefined}
        close={close}
        accessibilityLabel="Remove this home?"
        actionRails={<Action name={`Keep ${home}`} onPress={close} />}
      >
        {home && <Text>{`You’ll lose your points at ${home}.`}</Text>}
      </SheetDialog>
    </Screen>
  );
}

test('a closing dialog still shows what it was about, and the next one what that is about', async () => {
  render(<Removal />);
  for (const home of ['Oak Street', 'Elm Street']) {
    press(`Remove ${home}`);
    const dialog = await screen.findByRole('dialog');
    const text = dialog.textContent;
    expect(text).toBe(`You’ll lose your points at ${home}.Keep ${home}`);
    press(`Keep ${home}`);
    expect(dialog.isConnected).toBe(true);
    expect(dialog.textContent).toBe(text);
    await waitFor(() => expect(dialogs()).toBe(0));
  }
});

function Cancellation({ isPriceLoading = false }) {
  const [isCanceling, setCanceling] = useState(false);
  const [isAsking, setAsking] = useState(true);
  return (
    <Screen>
      <SheetDialog show={isAsking} close={() => setAsking(false)} accessibilityLabel="Cancel your class?">
        <Button content="Cancel class" isLoading={isCanceling || isPriceLoading} onPress={() => setCanceling(true)} />
        <Button content="Keep it" onPress={() => setAsking(false)} />
      </SheetDialog>
      <Action name="Refuse" onPress={() => setCanceling(false)} />
    </Screen>
  );
}

function Redemption() {
  const [isAsking, setAsking] = useState(true);
  const complete = useRef<(isDone: boolean) => void>(ignore);
  const keep = (completion: (isDone: boolean) => void) => {
    complete.current = completion;
  };
  return (
    <Screen>
      <SheetDialog show={isAsking} close={() => setAsking(false)} accessibilityLabel="Redeem your points?">
        <SwipableButton label="Swipe to redeem" onSwipe={keep} />
        <Button content="Keep it" onPress={() => setAsking(false)} />
      </SheetDialog>
      <Action name="Refuse" onPress={() => complete.current(false)} />
    </Screen>
  );
}

function Renaming() {
  const [isSaving, setSaving] = useState(false);
  const [isOpen, setOpen] = useState(true);
  const save = () => setSaving(true);
  return (
    <Screen>
      <SheetDialog show={isOpen} close={() => setOpen(false)} accessibilityLabel="Rename your card">
        <TextEntry label="Name" onSubmitEditing={save} />
        <Button content="Save" isLoading={isSaving} onPress={save} />
        <Button content="Keep it" onPress={() => setOpen(false)} />
      </SheetDialog>
      <Action name="Refuse" onPress={() => setSaving(false)} />
    </Screen>
  );
}

const pressEnter = () => fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' });

test.each([
  ['a button', <Cancellation key="button" />, () => press('Cancel class')],
  ['a swipe', <Redemption key="swipe" />, () => press('Swipe to redeem')],
  ['the Enter key', <Renaming key="enter" />, pressEnter],
])('a dialog stays until the request that %s began has ended', async (_, dialog, begin) => {
  render(dialog);
  await screen.findByRole('dialog');
  begin();
  pressEscape();
  press('Keep it');
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(dialogs()).toBe(1);

  fireEvent.click(screen.getByRole('button', { name: 'Refuse', hidden: true }));
  press('Keep it');
  await waitFor(() => expect(dialogs()).toBe(0));
});

test('what a dialog asks for takes no presses while the answer is being sent', async () => {
  render(<Renaming />);
  await screen.findByRole('dialog');
  const takesPresses = () => getComputedStyle(screen.getByRole('textbox')).pointerEvents !== 'none';
  expect(takesPresses()).toBe(true);
  press('Save');
  expect(takesPresses()).toBe(false);
  fireEvent.click(screen.getByRole('button', { name: 'Refuse', hidden: true }));
  expect(takesPresses()).toBe(true);
});

test('a dialog whose button only waits for a price can be dismissed', async () => {
  render(<Cancellation isPriceLoading />);
  await screen.findByRole('dialog');
  pressEscape();
  await waitFor(() => expect(dialogs()).toBe(0));
});

function Confirmation() {
  const sheet = useCoreSheet();
  return (
    <Screen>
      <Action name={sheet.isOpen ? 'Opened' : 'Open'} onPress={sheet.open} />
      <CoreSheet
        ref={sheet.ref}
        title="Turn off autopay?"
        tertiaryBtnProps={{ label: 'Later', onPress: ignore }}
        secondaryBtnProps={[
          { label: 'Keep it', onPress: ignore },
          { label: 'Ask me', onPress: ignore },
        ]}
        primaryBtnProps={{ label: 'Turn off', onPress: sheet.close }}
      />
    </Screen>
  );
}

test('a core sheet is named by its title and shows its buttons in their order', async () => {
  render(<Confirmation />);
  press('Open');
  const dialog = await screen.findByRole('dialog', { name: 'Turn off autopay?' });
  const names = [...dialog.querySelectorAll('[role=button], button')].map((button) => button.textContent);
  expect(names).toEqual(['Turn off', 'Keep it', 'Ask me', 'Later']);
  expect(screen.getByText('Opened')).toBeTruthy();

  press('Turn off');
  await waitFor(() => expect(dialogs()).toBe(0));
  expect(screen.getByText('Open')).toBeTruthy();
});

test('a button of a core sheet keeps the focus when its label changes', () => {
  const { rerender } = render(<ButtonBlock primaryBtnProps={{ label: 'Save', onPress: ignore }} />);
  const button = press('Save');
  rerender(<ButtonBlock primaryBtnProps={{ label: 'Saving', loading: true, onPress: ignore }} />);
  expect(document.activeElement).toBe(button);
});

function Flow({ onBack }: { onBack: () => void }) {
  useCloseRequest(true, onBack);
  return <Question onClose={ignore} />;
}

test('a sheet makes way for a screen that opens over its own, and is there again afterwards', async () => {
  const onBack = jest.fn();
  const listeners: (() => void)[] = [];
  let isFocused = true;
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_: string, listener: () => void) => {
      listeners.push(listener);
      return ignore;
    },
  };
  const turnTo = (focused: boolean) =>
    act(() => {
      isFocused = focused;
      for (const listener of listeners) listener();
    });
  render(
    <NavigationContext value={navigation as never}>
      <Flow onBack={onBack} />
      <Screen>
        <SheetDraggable index={0} testID="places" />
      </Screen>
    </NavigationContext>,
  );
  const sheet = await screen.findByRole('dialog');
  turnTo(false);
  // A sheet that shares its screen stays: the focus returns to it together with the screen.
  expect(screen.getByTestId('places').closest('[aria-hidden]')).toBeNull();
  pressEscape();
  // Out of reach are only its own parts, which would otherwise take the presses meant for the new screen.
  expect(dialogs()).toBe(0);
  expect([...document.querySelectorAll('[inert]')].map((element) => element.contains(sheet))).toEqual([true]);
  turnTo(true);
  expect(dialogs()).toBe(1);
  expect(sheet.closest('[inert]')).toBeNull();
  // It still lies above what its screen opened before it.
  pressEscape();
  await waitFor(() => expect(dialogs()).toBe(0));
  expect(onBack).not.toHaveBeenCalled();
  pressEscape();
  expect(onBack).toHaveBeenCalledTimes(1);
});

function ListUnderPage({ isClosed, isUnderPage }: { isClosed: boolean; isUnderPage: boolean }) {
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (isClosed) sheet.current?.close();
    else sheet.current?.open();
  }, [isClosed]);
  const list = { data: ['Places'], renderItem: ({ item }: { item: string }) => <Text>{item}</Text> };
  return (
    <Screen>
      <ZelkSheetFlatList ref={sheet} inline index={0} keepsContent={isUnderPage} testID="list" {...list} />
    </Screen>
  );
}

test('a list that closes for a page over it stays as it was, and goes once it isn’t needed', async () => {
  const { rerender } = render(<ListUnderPage isClosed={false} isUnderPage={false} />);
  const list = await screen.findByTestId('list');
  rerender(<ListUnderPage isClosed isUnderPage />);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(screen.queryByTestId('list')).toBe(list);
  rerender(<ListUnderPage isClosed={false} isUnderPage={false} />);
  expect(screen.queryByTestId('list')).toBe(list);
  rerender(<ListUnderPage isClosed isUnderPage />);
  rerender(<ListUnderPage isClosed isUnderPage={false} />);
  await waitFor(() => expect(screen.queryByTestId('list')).toBeNull());
});

test('the row that stays at the top of a list is the same one below a header', async () => {
  render(
    <Screen>
      <ZelkSheetFlatList
        inline
        index={0}
        data={['Title', 'Filters', 'Places']}
        renderItem={({ item }) => <Text>{item}</Text>}
        ListHeaderComponent={<Text>Header</Text>}
        stickyHeaderIndices={[1]}
      />
    </Screen>,
  );
  await screen.findByText('Filters');
  const isSticky = (text: string) => {
    for (let node = screen.getByText(text).parentElement; node; node = node.parentElement) {
      if (getComputedStyle(node).position === 'sticky') return true;
    }
    return false;
  };
  expect(['Header', 'Title', 'Filters', 'Places'].filter(isSticky)).toEqual(['Filters']);
});

function Offset({ onTell }: { onTell: (offset?: number) => void }) {
  const scrolled = use(SheetContext)?.scrolled;
  return <Action name="Tell" onPress={() => onTell(scrolled?.get())} />;
}

function Terms({ onTell }: { onTell: (offset?: number) => void }) {
  const sheet = useZelkSheet();
  return (
    <Screen>
      <Action name="Open" onPress={sheet.open} />
      <SheetPartial ref={sheet.ref}>
        <Offset onTell={onTell} />
        <Action name="Close" onPress={sheet.close} />
      </SheetPartial>
    </Screen>
  );
}

test('a sheet that was scrolled when it closed begins at its top again', async () => {
  const offsets: unknown[] = [];
  render(<Terms onTell={(offset) => offsets.push(offset)} />);
  press('Open');
  await screen.findByRole('dialog');
  const scroller = screen.getByRole('button', { name: 'Tell' }).parentElement?.parentElement as HTMLElement;
  scroller.scrollTop = 200;
  fireEvent.scroll(scroller);
  press('Tell');
  // The browser's scroll view tells the last offset once more when the scrolling has ended.
  await act(() => new Promise((resolve) => setTimeout(resolve, 150)));
  press('Close');
  await waitFor(() => expect(dialogs()).toBe(0));
  press('Open');
  await screen.findByRole('dialog');
  press('Tell');
  expect(offsets).toEqual([200, 0]);
});

test('a sheet opened from outside is that of the uppermost screen, also once another one has gone', async () => {
  const handle = createStackedHandle<SheetHandle>();
  const stack = (hasUpper: boolean) => (
    <Screen>
      <SheetPartial ref={handle.ref} accessibilityLabel="Lower" />
      {hasUpper && <SheetPartial ref={handle.ref} accessibilityLabel="Upper" />}
    </Screen>
  );
  const { rerender } = render(stack(true));
  rerender(stack(false));
  act(() => handle.current?.open());
  await screen.findByRole('dialog', { name: 'Lower' });
});

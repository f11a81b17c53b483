import { RootStack } from '@app/navigation/RootStack';
import type { AppScreen } from '@app/navigation/screens';
import type { ScreenFrameProps } from '@app/navigation/stack-types';
import { withDetails } from '@app/shared/offers/benefit-text';
import { MiniCard } from '@app/shared/offers/MiniCard';
import { Progressive } from '@app/shared/offers/Progressive';
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { RowItem } from '@app/shared/wallet/RowItem';
import { GestureRoot } from '@app/start-up/GestureRoot';
import { RootUpdateGate } from '@app/start-up/RootUpdateGate';
import { store } from '@app/store';
import { QuestionSection } from '@app/teams/brand-marketing/features/game/parts/answers';
import { StatusBar } from '@app/teams/brand-marketing/features/surveys/parts/chrome';
import { ConversionDisplay } from '@app/teams/member-loyalty/features/zelk-cash/parts/ConversionDisplay';
import { ConnectionLoader } from '@app/teams/payments/features/bill-pay-portal/parts/ConnectionLoader';
import { CONNECTION_STEPS } from '@app/teams/payments/features/bill-pay-portal/texts';
import { AmountField } from '@app/teams/payments/features/payment-amount/parts/AmountField';
import { RecentPaymentCard } from '@app/teams/payments/features/payment-history/parts/RecentPaymentCard';
import { InfoModal } from '@app/teams/platform/features/content/sheet/InfoModal';
import { ErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { PlaceSearchField } from '@app/teams/platform/features/place-search/PlaceSearchField';
import { CardTapButton } from '@app/teams/platform/features/verification/parts/CardTapButton';
import { CardTapLayer } from '@app/teams/platform/features/verification/parts/CardTapLayer';
import { CodeField } from '@app/teams/platform/features/verification/parts/CodeField';
import BookingConfirming from '@app/teams/travel/features/hotel-checkout/parts/BookingConfirming';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import type { CorrectAnswer } from '@core/features/game/types';
import type { Cents } from '@core/services/format/money';
import { navigateUnchecked, navigationRef } from '@core/services/navigation/navigation-ref';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { SwipableButton } from '@kit/controls/buttons/SwipableButton';
import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { ContextMenu } from '@kit/controls/menus/ContextMenu';
import { CorePill } from '@kit/controls/older/CorePill';
import { DOUBLE_PRESS_MS } from '@kit/controls/press/double-press';
import { ComboBox } from '@kit/controls/selects/ComboBox';
import { Slider } from '@kit/controls/steppers/Slider';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { formatEntry } from '@kit/controls/text-entries/entry-formats';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { TextEntryEmail } from '@kit/controls/text-entries/TextEntryEmail';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { ConfirmButton, ReviewTotal } from '@kit/screen/ReviewPage';
import { ValueLine } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { TotalLine } from '@kit/screen/TotalLine';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { ScreenPresentationContext } from '@kit/surfaces/insets/screen-presentation';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { toastPresenter } from '@kit/toasts/presenter';
import { ToastHost } from '@kit/toasts/ToastHost';
import { Body } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { getAppState, onAppStateChange } from '@platform/app-state';
import { deviceCalendar } from '@platform/calendar';
import { createVaultCollector, VaultInput } from '@platform/card-vault';
import { fillField } from '@platform/card-vault/collector';
import type { VaultFieldType } from '@platform/card-vault/types';
import { pickPhotos, takePhoto } from '@platform/file-picker';
import { holdFocus } from '@platform/focus';
import { inAppBrowser } from '@platform/in-app-browser';
import { useKeyboardHeight } from '@platform/keyboard';
import { onLink } from '@platform/links';
import { cardReader } from '@platform/nfc';
import { Portal, PortalBackground, PortalHost } from '@platform/portal';
import { pushService } from '@platform/push';
import { shareText } from '@platform/share';
import { BarStyle, SystemBars } from '@platform/system-bars';
import { windowOverlay } from '@platform/window-overlay';
import { noteTouch } from '@platform/window-overlay/system-views';
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { createNavigationContainerRef, NavigationContainer, NavigationContext } from '@react-navigation/native';
import { launchImageLibraryAsync } from 'expo-image-picker';
import * as Notifications from 'expo-notifications';
import { dismissBrowser, openAuthSessionAsync, openBrowserAsync } from 'expo-web-browser';
import { createContext, createRef, lazy, memo, type ReactElement, Suspense, use, useState } from 'react';
import {
  AccessibilityInfo,
  Alert,
  Appearance,
  AppState,
  BackHandler,
  DeviceEventEmitter,
  Dimensions,
  FlatList,
  Linking,
  Modal,
  Platform,
  ScrollView,
  Share,
  StyleSheet,
  Text,
  TextInput,
  View,
} from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';
import { type Drawn, findSplitLines, findStopsWithinStops } from './drawn-faults';
import { findLayoutFaults, loadLayoutEngine } from './layout-faults';

jest.mock('expo-web-browser', () => ({
  dismissBrowser: jest.fn(),
  openBrowserAsync: jest.fn(),
  openAuthSessionAsync: jest.fn(),
  getCustomTabsSupportingBrowsersAsync: async () => ({ preferredBrowserPackage: null, browserPackages: ['browser'] }),
}));
jest.mock('expo-image-picker', () => ({
  ...jest.requireActual('expo-image-picker'),
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: async () => ({ assets: [{ uri: 'file:///photo.jpg', mimeType: 'image/jpeg' }] }),
  launchImageLibraryAsync: jest.fn(),
}));
const mockCalendarEvents: { title: string; location: string; startDate: Date; endDate: Date }[] = [];
let mockMayReadEvents = true;
jest.mock('expo-calendar', () => {
  const calendar = (isVisible: boolean) => ({
    isVisible,
    isPrimary: !isVisible,
    allowsModifications: true,
    async listEvents(from: Date, to: Date) {
      if (!mockMayReadEvents) throw new Error('Missing full access');
      const listed = mockCalendarEvents.filter(({ startDate, endDate }) => startDate < to && endDate > from);
      return listed.map((event) => ({
        title: event.title,
        startDate: event.startDate.toJSON(),
        endDate: event.endDate.toJSON(),
        update: async (changes: object) => void Object.assign(event, changes),
      }));
    },
    createEvent: async (event: (typeof mockCalendarEvents)[0]) => void (isVisible && mockCalendarEvents.push(event)),
  });
  const permission = (granted: boolean) => ({ granted, status: granted ? 'granted' : 'denied' });
  return {
    EntityTypes: {},
    requestCalendarPermissions: async () => permission(mockMayReadEvents),
    getCalendarPermissions: async (writeOnly: boolean) => permission(writeOnly || mockMayReadEvents),
    getDefaultCalendarSync: () => calendar(true),
    getCalendars: async () => [calendar(false), calendar(true)],
  };
});
const mockFile = { bytes: jest.fn(), write: jest.fn(), size: 1, exists: true, create: jest.fn() };
jest.mock('expo-file-system', () => ({ File: jest.fn(() => mockFile), Paths: {} }));

/** The second of two quick presses opens no view of the system's, and each test is a member of its own. */
let elapsed = 0;
jest.spyOn(performance, 'now').mockImplementation(() => Date.now() + elapsed);
const waitForNextPress = () => {
  elapsed += 1000;
};
beforeEach(waitForNextPress);

/** An iPhone says news once its screen reader has moved. */
const waitForNews = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 150)));

async function draw(element: ReactElement, nativeView: object | null = null): Promise<ReactTestRenderer> {
  let drawn: ReactTestRenderer | undefined;
  await act(async () => {
    drawn = create(element, { createNodeMock: () => nativeView });
  });
  return drawn as ReactTestRenderer;
}

test.each<[VaultFieldType, typed: string, shown: string, details: object]>([
  ['card-number', '4242424242424242', '4242 4242 4242 4242', { last4: '4242', cardBrand: 'VISA' }],
  ['expiration-date', '12/2031', '12/31', {}],
])('the field for a %s shows what is typed or scanned in its usual form', async (type, typed, shown, details) => {
  const collector = createVaultCollector('vault', 'sandbox');
  const onStateChange = jest.fn();
  const look = { label: 'Card', color: '#000', placeholderColor: '#777', fontFamily: 'System' };
  const { root } = await draw(
    <VaultInput collector={collector} name="card" type={type} onStateChange={onStateChange} {...look} />,
  );
  const field = root.findByType(TextInput);

  act(() => field.props.onChangeText(typed));
  expect(field.props.value).toBe(shown);
  expect(onStateChange).toHaveBeenLastCalledWith({ isEmpty: false, isValid: true, isFocused: true, ...details });

  act(() => field.props.onChangeText(''));
  act(() => fillField(collector, 'card', typed));
  expect(field.props.value).toBe(shown);
});

test('a card number that is corrected in its middle keeps its digits in order', async () => {
  const setSelection = jest.fn();
  Object.assign(TextInput.prototype, { setSelection });
  const look = { label: 'Card', color: '#000', placeholderColor: '#777', fontFamily: 'System' };
  const { root } = await draw(
    <VaultInput
      collector={createVaultCollector('vault', 'sandbox')}
      name="card"
      type="card-number"
      onStateChange={() => {}}
      {...look}
    />,
  );
  const { onChange, onChangeText } = root.findByType(TextInput).props;
  act(() => {
    onChange({ nativeEvent: { text: '42427 4242', selection: { start: 5, end: 5 } } });
    onChangeText('42427 4242');
  });
  expect(root.findByType(TextInput).props.value).toBe('4242 7424 2');
  expect(setSelection).toHaveBeenCalledWith(6, 6);
});

test('a security code goes along with the order of a member who leaves right after the press', async () => {
  const collector = createVaultCollector('vault', 'sandbox');
  const look = { label: 'Security code', color: '#000', placeholderColor: '#777', fontFamily: 'System' };
  const drawn = await draw(
    <VaultInput collector={collector} name="cvv" type="security-code" onStateChange={() => {}} {...look} />,
  );
  act(() => drawn.root.findByType(TextInput).props.onChangeText('123'));
  await act(async () => drawn.unmount());
  const send = jest.spyOn(globalThis, 'fetch').mockResolvedValue({ status: 200 } as Response);
  await collector.submit('/orders', 'POST', {}, { cvc: '{{cvv}}' });
  const fields = new Headers(send.mock.lastCall?.[1]?.headers).get('x-vault-fields') ?? '';
  expect(decodeURIComponent(atob(fields))).toBe('{"cvv":"123"}');
});

test('a screen reader finds what a page mounts only once it is scrolled to', async () => {
  jest.spyOn(require('@app/shared/offers/visibility'), 'observeVisibility').mockReturnValue(() => {});
  const isReading = jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(false);
  const page = (
    <Progressive initialCount={0}>
      <Text>Offers for you</Text>
    </Progressive>
  );
  const { root } = await draw(page, {});
  expect(root.findAllByType(Text)).toEqual([]);
  isReading.mockResolvedValue(true);
  expect((await draw(page, {})).root.findAllByType(Text)).toHaveLength(1);
});

test.each([
  ['the dots of a hidden phone number', 'Sent to (•••) •••-0190', 'Sent to a number ending in 0 1 9 0'],
  ['the stars of one', 'We sent a code to ***-0148', 'We sent a code to a number ending in 0 1 4 8'],
  ['those of an account', 'Ending in ****6789', 'ending in 6 7 8 9'],
  ['the hidden letters of an email', 'Code for a***@example.com', 'Code for a, hidden letters, @example.com'],
  ['no hyphen of an amount, which it is given as a minus', 'Jan 15 - 16: -$12.50', 'Jan 15 to 16: −$12.50'],
  [
    'a benefit’s former value, which is struck through',
    withDetails('Earn [STRIKE:2X|3X]', '0.16 mi'),
    'Earn 3X, 0.16 mi',
  ],
  ['the dot of a list’s entry', '• Points on rent', 'Points on rent'],
  ['the dots between parts', 'Tue, Feb 9 • Economy', 'Tue, Feb 9, Economy'],
])('a screen reader passes over %s', async (_, text, spoken) => {
  const { root } = await draw(<Body.Sm>{text}</Body.Sm>);
  expect(root.findAllByType(Text)[0]?.props.accessibilityLabel).toBe(spoken);
});

test.each([
  ['The account ending in 7788', 'The account ending in 7 7 8 8'],
  ['Routing number 021000021', 'Routing number 0 2 1 0 0 0 0 2 1'],
  ['Card number 6512 6849 0796 3552', 'Card number 6 5 1 2 6 8 4 9 0 7 9 6 3 5 5 2'],
  ['Ending in 2 days, on Jan 1, 2027, or in 1h 25m', 'Ending in 2 days, on Jan 1, 2027, or in 1 hour 25 minutes'],
  ['Feb 24 - Mar 2, 5:00 PM – 10:30 PM, (212) 555-0148', 'Feb 24 to Mar 2, 5:00 PM to 10:30 PM, (212) 555-0148'],
  ['$45/mo. + 250 pts or 9,000pts', '$45 a month + 250 points or 9,000 points'],
  ['¹Claim $10 Zelk Cash²', 'footnote 1 Claim $10 Zelk Cash, footnote 2'],
  ['2 bd · 1 ba · 980 sq ft', '2 beds, 1 bath, 980 sq ft'],
])('a screen reader says what “%s” stands for', async (text, spoken) => {
  const { root } = await draw(<Body.Sm>{text}</Body.Sm>);
  expect(root.findAllByType(Text)[0]?.props.accessibilityLabel).toBe(spoken);
});

test('a screen reader says the last digits of an account, not dots and a number in the thousands', async () => {
  const { root } = await draw(
    <>
      <Body.Sm>Checking ••••4321</Body.Sm>
      <Button content="About" accessibilityLabel="About Checking ••••4321" onPress={() => {}} />
    </>,
  );
  const named = root.findAll(({ type, props }) => typeof type === 'string' && props.accessibilityLabel);
  expect(named.map(({ props }) => props.accessibilityLabel)).toEqual([
    'Checking ending in 4 3 2 1',
    'About Checking ending in 4 3 2 1',
  ]);
});

if (Platform.OS === 'android') {
  test('a screen reader calls a button by its words, which take no focus from it', async () => {
    const { root } = await draw(
      <>
        <Button content="Pay rent" onPress={() => {}} />
        <CorePill label="18%" onPress={() => {}} />
      </>,
    );
    const focused = root.findAll(({ type, props }) => typeof type === 'string' && props.accessible);
    expect(focused.map(({ type }) => type)).toEqual(['View', 'View']);
  });
}

test('a screen reader is taken to the title of the next step of a screen that shows its steps in place', async () => {
  const heard: unknown[] = [];
  const focus = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
  focus.mockImplementation((title) => void heard.push((title as unknown as ReactTestInstance).props.children));
  // Only an iPhone cuts off what it says for the title.
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
  say.mockImplementation((words) => void heard.push(words));
  const navigation = { isFocused: () => true };
  const step = (heading: string, news?: string) => (
    <NavigationContext value={navigation as never}>
      <Page key={heading} heading={heading}>
        <Box role="status">{news && <Text>{news}</Text>}</Box>
      </Page>
    </NavigationContext>
  );
  const { update } = await draw(step('Which card?'));
  act(() => update(step('What happened to it?', 'Your card is locked')));
  // The phone doesn't know the new title yet.
  expect(heard).toEqual([]);
  await waitForNews();
  expect(heard).toEqual(['What happened to it?', ...(Platform.OS === 'ios' ? ['Your card is locked'] : [])]);
  focus.mockRestore();
  say.mockRestore();
});

test('a screen reader tells who guessed an answer of the trivia game, and how far a survey has come', async () => {
  const correctAnswers = [{ answerOptionId: 'a', position: 1, label: 'Pizza' }] as CorrectAnswer[];
  const result = {
    id: 'question',
    questionText: 'Best slice?',
    correctAnswers,
    userGuesses: [{ answerOptionId: 'a' }],
  };
  const { root } = await draw(
    <>
      <QuestionSection result={result} />
      <StatusBar currentIndex={1} total={5} />
    </>,
  );
  const marks = root.findAll(({ type, props }) => (type as unknown) === 'View' && props.accessible);
  expect(marks.map(({ props }) => props['aria-label'])).toEqual(['You: guessed', 'Question 2 of 5']);
});

test('Android’s Back answers the system’s dialogs as their “Cancel” does, or their only button', () => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation();
  const [cancel, remove] = [jest.fn(), jest.fn()];
  const goBack = () => {
    const { cancelable, onDismiss } = alert.mock.lastCall?.[3] ?? {};
    if (cancelable) onDismiss?.();
    return cancelable;
  };
  const question = [{ text: 'Remove', onPress: remove }];
  showAlert('Remove card', '', [{ text: 'Cancel', isCancel: true, onPress: cancel }, ...question]);
  expect(goBack()).toBe(true);
  expect([cancel, remove].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  showAlert('Removed', '', [{ text: 'Got it', onPress: cancel }]);
  expect(goBack()).toBe(true);
  expect(cancel).toHaveBeenCalledTimes(2);
  showAlert('Card or bank account?', '', [...question, ...question]);
  expect(goBack()).toBe(false);
});

test('a dialog that comes up while the member is in another app shows when they return', () => {
  const alert = jest.spyOn(Alert, 'alert').mockClear().mockImplementation();
  const listen = jest.spyOn(AppState, 'addEventListener').mockClear();
  const away = jest.replaceProperty(AppState, 'currentState', 'background');
  showAlert('Request Failed');
  listen.mock.lastCall?.[1]('background');
  expect(alert).not.toHaveBeenCalled();
  listen.mock.lastCall?.[1]('active');
  expect(alert.mock.calls.map(([title]) => title)).toEqual(['Request Failed']);
  away.restore();
});

test('autofill writes the lines of an address where they belong', async () => {
  const lines = ['address-line1', 'address-line2'];
  const { root } = await draw(lines.map((line) => <TextEntry key={line} autoComplete={line as never} />) as never);
  const names = Platform.select({ android: ['street-address', 'postal-address-unit'], default: lines });
  expect(root.findAllByType(TextInput).map(({ props }) => props.autoComplete)).toEqual(names);
});

test('the keyboard capitalizes names and leaves them as they are typed', async () => {
  const { root } = await draw([
    <TextEntry key="member" autoComplete="family-name" />,
    <TextEntry key="guest" autoCapitalize="words" />,
    <TextEntry key="note" />,
  ] as never);
  const keyboards = root.findAllByType(TextInput).map(({ props }) => [props.autoCapitalize, props.autoCorrect]);
  expect(keyboards).toEqual([
    ['words', false],
    ['words', false],
    [undefined, undefined],
  ]);
});

test('an email address takes no blank from the keyboard’s suggestions', async () => {
  const change = jest.fn();
  const { root } = await draw(<TextEntryEmail onChangeText={change} />);
  act(() => root.findByType(TextInput).props.onChangeText('ada@zelk.example '));
  expect(change).toHaveBeenCalledWith('ada@zelk.example');
});

test.each([
  [false, '12 Main St Apt 4'],
  [true, '\n12 Main St\r\nApt 4\n'],
])('line breaks of a pasted text stay only in a field of several lines: %s', async (multiline, text) => {
  const change = jest.fn();
  const { root } = await draw(<TextEntry multiline={multiline} onChangeText={change} />);
  act(() => root.findByType(TextInput).props.onChangeText('\n12 Main St\r\nApt 4\n'));
  expect(change).toHaveBeenCalledWith(text);
});

test('an iPhone whose keypad has a comma for the point takes cents', () => {
  expect(formatEntry('currency', '$948,')).toBe(Platform.select({ ios: '$948.', default: '$948' }));
});

test('a screen reader turns the pages of a carousel', async () => {
  const { root } = await draw(
    <PaginatedCarousel data={['Zelk Blue', 'Everyday']} width={300} renderItem={({ item }) => <Text>{item}</Text>} />,
  );
  const scrollTo = jest.spyOn(root.findByType(ScrollView).instance, 'scrollTo').mockImplementation();
  const pager = root.findByProps({ 'aria-valuetext': '1 of 2' });
  act(() => pager.props.onAccessibilityAction({ nativeEvent: { actionName: 'increment' } }));
  expect(scrollTo).toHaveBeenCalledWith(expect.objectContaining({ x: 300 }));
});

test('a screen reader gets to every page of a carousel that has no dots to turn it by', async () => {
  const { root } = await draw(
    <PaginatedCarousel
      loops
      data={['Winter', 'Prints']}
      width={300}
      paginationPosition="none"
      renderItem={({ item }) => <Text>{item}</Text>}
    />,
  );
  const pages = root.findAll(({ type, props }) => typeof type === 'string' && props['aria-hidden'] === false);
  expect(pages.map((page) => page.findByType(Text).props.children)).toEqual(['Winter', 'Prints']);
});

test('a screen reader hears which chip is chosen', async () => {
  const { root } = await draw(
    <ThemeProvider>
      <ChipSelection content="7:00 PM" onPress={() => {}} />
      <ChipSelection content="7:30 PM" onPress={() => {}} isSelected />
    </ThemeProvider>,
  );
  const chips = root.findAll(({ type, props }) => typeof type === 'string' && props.role === 'button');
  expect(chips.map(({ props }) => props.accessibilityState?.selected)).toEqual([false, true]);
});

test('a slider and a list of choices have roles that an iPhone’s reader knows', async () => {
  const { root } = await draw(
    <GestureHandlerRootView>
      <Slider value={1} max={2} accessibilityLabel="Points" />
      <ComboBox label="Party size" data={[]} />
    </GestureHandlerRootView>,
  );
  const controls = root.findAll(({ type, props }) => (type as unknown) === 'View' && props.accessible);
  const roles = controls.map(({ props }) => props.accessibilityRole ?? props.role);
  expect(roles).toEqual(['adjustable', Platform.select({ ios: 'button', default: 'combobox' })]);
});

test('a screen reader is taken to the choices that open, and closes only them', async () => {
  const focus = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent').mockImplementation();
  const close = jest.fn();
  const anchor = { measureInWindow: (tell: (...box: number[]) => void) => tell(0, 0, 100, 40) };
  const { root } = await draw(
    <ContextMenu
      visible
      onClose={close}
      anchor={{ current: anchor as never }}
      options={[{ id: 1, label: 'Newest' }]}
      onSelect={() => {}}
    />,
  );
  await act(async () => root.findByType(ScrollView).props.onContentSizeChange(100, 40));
  expect(focus).toHaveBeenCalledWith(expect.anything(), 'focus');
  const [layer] = root.findAll(({ props }) => props.onAccessibilityEscape);
  act(() => layer?.props.onAccessibilityEscape());
  expect(close).toHaveBeenCalledTimes(1);
});

test('no choice of a long menu lies under the phone’s status bar or its buttons', async () => {
  const { height } = Dimensions.get('window');
  const insets = { top: 59, bottom: 48, left: 0, right: 0 };
  const menuAt = async (y: number) => {
    const anchor = { measureInWindow: (tell: (...box: number[]) => void) => tell(0, y, 100, 40) };
    const { root } = await draw(
      <SafeAreaInsetsContext value={insets}>
        <ContextMenu
          visible
          onClose={() => {}}
          anchor={{ current: anchor as never }}
          options={[{ id: 1, label: 'Newest' }]}
          onSelect={() => {}}
        />
      </SafeAreaInsetsContext>,
    );
    await act(async () => root.findByType(ScrollView).props.onContentSizeChange(100, 2000));
    const [panel] = root.findAll(({ props }) => StyleSheet.flatten(props.style)?.maxHeight > 0);
    const { top, maxHeight } = StyleSheet.flatten(panel?.props.style);
    return [top, top + maxHeight];
  };
  expect(await menuAt(100)).toEqual([146, height - 56]);
  expect(await menuAt(height - 100)).toEqual([67, height - 106]);
});

test('a menu on a modal opens below its field, which an iPhone measures from the modal’s own top', async () => {
  const { height } = Dimensions.get('window');
  const anchor = { measureInWindow: (tell: (...box: number[]) => void) => tell(0, 100, 100, 40) };
  const modal = (isOpen: boolean) => (
    <Provider store={store}>
      <ScreenPresentationContext value={{ isModal: true }}>
        <Page testID="modal">
          <ContextMenu
            visible={isOpen}
            onClose={() => {}}
            anchor={{ current: anchor as never }}
            options={[{ id: 1, label: 'Newest' }]}
            onSelect={() => {}}
          />
        </Page>
      </ScreenPresentationContext>
    </Provider>
  );
  const drawn = await draw(modal(false));
  const [page] = drawn.root.findAll(({ props }) => props.testID === 'modal' && props.onLayout);
  await act(async () => page?.props.onLayout({ nativeEvent: { layout: { height: height - 60 } } }));
  await act(async () => drawn.update(modal(true)));
  const [panel] = drawn.root.findAll(({ props }) => StyleSheet.flatten(props.style)?.maxHeight > 0);
  expect(StyleSheet.flatten(panel?.props.style).top).toBe(60 + 100 + 40 + 6);
});

test('a tap on the status bar leads a page to its top: an iPhone does so for a single scroll view only', async () => {
  const { root } = await draw(
    <Page title="Stays" footer={<Button content="Search" size="large" />}>
      <HorizontalScroller>
        <Text>Paris</Text>
      </HorizontalScroller>
      <PaginatedCarousel data={['Rome']} renderItem={({ item }) => <Text>{item}</Text>} />
    </Page>,
  );
  const following = root.findAllByType(ScrollView).filter(({ props }) => props.scrollsToTop !== false);
  expect(following).toHaveLength(1);
});

/** What the app has said aloud, in whichever way. */
function listen() {
  const say = jest.fn();
  jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockImplementation(say);
  jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockImplementation((words) => say(words));
  return say;
}

test('a screen reader says once what goes wrong, and the quantity and total after a press', async () => {
  const say = listen();
  const page = (value: number, error?: string) => (
    <GestureHandlerRootView>
      <Stepper label="Tickets" value={value} />
      <ReviewTotal label="You pay" amount={`$${value}`} />
      <TotalLine label="Due now" value={`$${value}`} />
      <Button content="Pay" size="large" offReason={value > 1 ? 'Your credit pays for one' : 'Choose a day'} />
      <ErrorText>{error}</ErrorText>
      {error && <ErrorState title="We couldn’t load your cart" error={undefined} />}
      <Box role="status">
        <Text>{`${value} in your cart.`}</Text>
        <Text>Ready to order</Text>
      </Box>
    </GestureHandlerRootView>
  );
  const drawn = await draw(page(1));
  for (const next of [page(2), page(2, 'Only two are left.')]) {
    await waitForNews();
    act(() => drawn.update(next));
  }
  await waitForNews();
  expect(say.mock.calls.flat()).toEqual([
    '1 in your cart. Ready to order',
    '2',
    'You pay $2',
    'Due now $2',
    'Your credit pays for one',
    '2 in your cart. Ready to order',
    'Only two are left.',
    'We couldn’t load your cart',
  ]);
  // Android says what changes in one by itself.
  expect(drawn.root.findAllByType(View).some(({ props }) => props['aria-live'])).toBe(false);
});

test('a screen reader says again what went wrong when the next try fails in the same way', async () => {
  const say = listen();
  const question = (isLoading: boolean, error?: string) => (
    <GestureHandlerRootView>
      <PortalHost>
        <ConfirmDialog
          show
          title="Confirm your home"
          action={{ label: 'Confirm home', isLoading, onPress: () => {} }}
          error={error}
          onClose={() => {}}
        />
        <ConfirmButton content="Pay" isLoading={isLoading} error={error} />
      </PortalHost>
    </GestureHandlerRootView>
  );
  const failure = 'We couldn’t add this home.';
  const drawn = await draw(question(false, failure));
  for (const next of [question(true, failure), question(false, failure)]) {
    await waitForNews();
    act(() => drawn.update(next));
  }
  await waitForNews();
  expect(say.mock.calls.flat()).toEqual([failure, failure, failure, failure]);
  act(drawn.unmount);
});

test('a screen reader says it again when another try doesn’t load a page either', async () => {
  const say = listen();
  const title = 'We couldn’t load your trips';
  const { root } = await draw(<ErrorState title={title} onRetry={waitForNews} error={undefined} />);
  await waitForNews();
  act(() => void root.findByProps({ content: 'Try again' }).props.onPress());
  await waitForNews();
  await waitForNews();
  expect(say.mock.calls.flat()).toEqual([title, title]);
});

test('a screen reader says each time that “Try again” in a row has changed nothing', async () => {
  const say = listen();
  const { root, unmount } = await draw(<RetryButton onRetry={async () => {}} />);
  for (const count of [1, 2]) {
    act(() => void root.findByProps({ content: 'Try again' }).props.onPress());
    await waitForNews();
    await waitForNews();
    expect(say.mock.calls.flat()).toEqual(Array(count).fill('Tried again, but nothing has changed'));
  }
  act(unmount);
});

test('a screen reader stops once at a line of a price, unless something can be pressed in it', async () => {
  const { root } = await draw(
    <>
      <ValueLine label="Tax" value="$2.00" />
      <ValueLine label={<Button content="Fee" />} value="$3.00" />
    </>,
  );
  const lines = root.findAllByType(ValueLine).map((line) => line.findAllByType(View)[0]?.props.accessible);
  expect(lines).toEqual([true, false]);
});

test('a screen reader says each amount of a redemption with what it is of, and doesn’t stop at the partner’s logo', async () => {
  const partner = { partnerName: 'Walgreens', partnerIconUrl: 'https://zelk.test/logo.png' };
  const drawn = await draw(
    <Box>
      <ConversionDisplay {...partner} costCents={1000 as Cents} creditCents={1000 as Cents} />
      <RowItem title="You paid">
        <Text>3,572 pts</Text>
      </RowItem>
    </Box>,
  );
  const box = drawn.toJSON() as Drawn;
  expect([...findSplitLines(box), ...findStopsWithinStops(box)]).toEqual([]);
});

test('a screen reader says what a member is waiting for', async () => {
  const say = listen();
  const { unmount } = await draw(
    <>
      <BookingConfirming />
      <ConnectionLoader stepKey="syncing" />
    </>,
  );
  await waitForNews();
  expect(say.mock.calls).toEqual([[expect.stringContaining('booking')], [CONNECTION_STEPS.syncing.text]]);
  act(unmount);
});

test('a screen reader says how many places a search has found, or once that it failed', async () => {
  const say = listen();
  const search = jest.fn(async () => [{ id: '1' }, { id: '2' }]);
  const { root } = await draw(
    <PlaceSearchField
      label="Address"
      search={search}
      debounceMs={0}
      describe={({ id }) => ({ id, title: id })}
      onSelect={() => {}}
    />,
  );
  const type = async (text: string) => {
    act(() => root.findByType(TextInput).props.onChangeText(text));
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  };
  await type('12 Main');
  await waitForNews();
  search.mockRejectedValueOnce(new Error('offline'));
  await type('12 Main Street');
  await waitForNews();
  expect(say.mock.calls).toEqual([['2 places found'], ['Search isn’t working Check your connection and try again.']]);
});

test('whoever uses a screen reader confirms by a press what others swipe for', async () => {
  const confirm = jest.fn();
  const { root } = await draw(
    <GestureHandlerRootView>
      <SwipableButton label="Swipe to buy" onSwipe={confirm} />
    </GestureHandlerRootView>,
  );
  const press = Platform.select({ ios: 'onAccessibilityTap', default: 'onAccessibilityAction' });
  const [target] = root.findAll(({ type, props }) => typeof type === 'string' && props[press]);
  act(() => target?.props[press]({ nativeEvent: { actionName: 'activate' } }));
  expect(confirm).toHaveBeenCalledTimes(1);
});

function Steps({ agree }: { agree: () => void }) {
  const [isReading, setReading] = useState(false);
  return <Button content={isReading ? 'Agree' : 'Continue'} onPress={isReading ? agree : () => setReading(true)} />;
}

test('a tap is known as the second of a double one also when the phone was busy with the first', async () => {
  const agree = jest.fn();
  const { root } = await draw(
    <ThemeProvider>
      <Steps agree={agree} />
    </ThemeProvider>,
  );
  const [target] = root.findAll(({ props }) => props.onPressIn);
  for (const timestamp of [1000, 1200]) {
    act(() => target?.props.onPress({ nativeEvent: { pageX: 200, pageY: 700, timestamp } }));
    await act(() => new Promise((resolve) => setTimeout(resolve, DOUBLE_PRESS_MS)));
  }
  expect(agree).not.toHaveBeenCalled();
});

test('a screen reader moves a slider by its steps, and leaves one alone that is off', async () => {
  const complete = jest.fn();
  const slider = (isDisabled: boolean) => (
    <GestureHandlerRootView>
      <Slider
        value={500}
        max={2000}
        step={500}
        accessibilityLabel="Points"
        {...{ isDisabled }}
        onSlidingComplete={complete}
      />
    </GestureHandlerRootView>
  );
  const swipeUp = ({ root }: ReactTestRenderer) =>
    act(async () =>
      root
        .findAll(({ type, props }) => typeof type === 'string' && props.onAccessibilityAction)[0]
        ?.props.onAccessibilityAction({ nativeEvent: { actionName: 'increment' } }),
    );
  await swipeUp(await draw(slider(true)));
  expect(complete).not.toHaveBeenCalled();
  await swipeUp(await draw(slider(false)));
  expect(complete).toHaveBeenCalledWith(1000);
});

test('the system’s keyboard and dialogs are as dark as the member wants the app', async () => {
  const setColorScheme = jest.spyOn(Appearance, 'setColorScheme').mockImplementation();
  const bars = await draw(<SystemBars isDark followsPhone background="#000" />);
  await act(async () => bars.update(<SystemBars isDark followsPhone={false} background="#000" />));
  expect(setColorScheme.mock.calls).toEqual([['auto'], ['dark']]);
});

test('the status bar takes the colors of the screen in front, not of one beneath it', async () => {
  let isFocused = true;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_event: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const { root } = await draw(
    <NavigationContext value={navigation as never}>
      <ZelkSystemBars style="light" />
    </NavigationContext>,
  );
  expect(root.findAllByType(BarStyle)).toHaveLength(1);
  isFocused = false;
  await act(async () => {
    for (const tell of [...listeners]) tell();
  });
  expect(root.findAllByType(BarStyle)).toEqual([]);
});

test('a toast lies above the sheets that opened before it', async () => {
  const host = await draw(
    <GestureHandlerRootView>
      <ToastHost />
    </GestureHandlerRootView>,
  );
  // Of an iPhone's overlays the newest is on top, so there must be none that waits.
  if (Platform.OS === 'ios') expect(JSON.stringify(host.toJSON())).not.toContain('Overlay');
  await act(async () => {
    toastPresenter.show({ title: 'Copied' }, { duration: Number.POSITIVE_INFINITY });
  });
  expect(JSON.stringify(host.toJSON())).toContain('Copied');
});

/** Whether a screen reader gets to a text. */
function canRead(root: ReactTestInstance, text: string): boolean {
  const isHidden = (element: ReactTestInstance | null): boolean =>
    element !== null && (element.props['aria-hidden'] === true || isHidden(element.parent));
  const overlays = windowOverlay ? root.findAllByType(windowOverlay) : [];
  // An iPhone's reader stays in the newest overlay that is modal.
  const modal = overlays.findLast(({ props }) => props.unstable_accessibilityContainerViewIsModal);
  return (modal ?? root).findAllByProps({ children: text }).some((element) => !isHidden(element));
}

test('a screen reader stays in the topmost sheet, where Android’s can read toasts too', async () => {
  const lower = createRef<SheetHandle>();
  const upper = createRef<SheetHandle>();
  const { root } = await draw(
    <GestureHandlerRootView>
      <PortalHost>
        <PortalBackground>
          <Text>Page</Text>
          <SheetPartial ref={lower} index={0}>
            <Text>Lower sheet</Text>
          </SheetPartial>
          <SheetPartial ref={upper} index={0}>
            <Text>Upper sheet</Text>
          </SheetPartial>
        </PortalBackground>
        <Text>Toast</Text>
      </PortalHost>
    </GestureHandlerRootView>,
  );
  const readable = () => ['Page', 'Lower sheet'].filter((text) => canRead(root, text));

  expect(canRead(root, 'Upper sheet')).toBe(true);
  expect(readable()).toEqual([]);
  // An iPhone says a toast instead.
  expect(canRead(root, 'Toast')).toBe(Platform.OS === 'android');
  await act(async () => upper.current?.close());
  expect(readable()).toEqual(['Lower sheet']);
  await act(async () => lower.current?.close());
  expect(readable()).toContain('Page');
});

test('a screen reader hears that a day was chosen, and what the period has become', async () => {
  // A toast of the test before is said late.
  await waitForNews();
  const say = listen();
  const { root } = await draw(
    <GestureHandlerRootView>
      <PortalHost>
        <CalendarSheet
          ref={(sheet) => void sheet?.open()}
          selectionType="range"
          initialMonth="2027-02"
          today="2027-02-01"
          startDateLabel="Check in"
          endDateLabel="Check out"
          onSelectStartDate={() => {}}
          closeCalendar={() => {}}
        />
      </PortalHost>
    </GestureHandlerRootView>,
  );
  const choose = (day: string) => {
    const cell = () =>
      root
        .findAll(({ props }) => props.onPress && props.role !== undefined)
        .find((one) => one.findAllByProps({ children: day }).length > 0);
    act(() => cell()?.props.onPress());
    return cell()?.props['aria-selected'];
  };
  expect(choose('Wednesday, February 3, 2027')).toBe(true);
  expect(choose('Friday, February 5, 2027')).toBe(true);
  expect(say.mock.calls.flat()).toEqual(['Check in Feb 3, 2027', 'Choose the last day', 'Check out Feb 5, 2027']);
});

test('a sheet is out of the way while the system shows a photo picker, which an iPhone draws beneath it', async () => {
  const { root } = await draw(
    <GestureRoot style={{}}>
      <SheetPartial index={0}>
        <Text>Add photos</Text>
      </SheetPartial>
    </GestureRoot>,
  );
  const isInTheWay = () => {
    const overlays = windowOverlay ? root.findAllByType(windowOverlay) : [];
    return overlays.some(
      (overlay) =>
        overlay.findAll(({ props }) => StyleSheet.flatten(props.style)?.opacity === 0 && props.pointerEvents === 'none')
          .length === 0,
    );
  };
  const { promise: picked, resolve: close } = Promise.withResolvers<{ canceled: true; assets: null }>();
  jest.mocked(launchImageLibraryAsync).mockReturnValueOnce(picked);
  expect(isInTheWay()).toBe(Platform.OS === 'ios');
  let result: Promise<unknown> | undefined;
  await act(async () => {
    result = pickPhotos();
  });
  expect(isInTheWay()).toBe(false);
  // The second of two quick presses.
  expect(await pickPhotos()).toEqual({ status: 'cancelled' });
  expect(launchImageLibraryAsync).toHaveBeenCalledTimes(1);
  await act(async () => close({ canceled: true, assets: null }));
  expect(await result).toEqual({ status: 'cancelled' });
  expect(isInTheWay()).toBe(Platform.OS === 'ios');

  // The system may never say that its view is gone. The member's next touch does.
  waitForNextPress();
  jest.spyOn(Share, 'share').mockReturnValueOnce(new Promise(() => {}));
  await act(async () => void shareText({ title: 'Gift card', text: 'https://zelk.example/gift' }));
  expect(isInTheWay()).toBe(false);
  waitForNextPress();
  act(() => root.findAll(({ props }) => props.onTouchStart)[0]?.props.onTouchStart());
  expect(isInTheWay()).toBe(Platform.OS === 'ios');
});

test('a screen reader finds nothing beneath the demand for an update', async () => {
  const { root } = await draw(
    <GestureHandlerRootView>
      <Provider store={store}>
        <PortalHost isCovered>
          <PortalBackground>
            <Text>Page</Text>
            <SheetPartial index={0}>
              <Text>Sheet</Text>
            </SheetPartial>
          </PortalBackground>
        </PortalHost>
        <RootUpdateGate blocking />
      </Provider>
    </GestureHandlerRootView>,
  );
  expect(['Page', 'Sheet', 'Update now'].filter((text) => canRead(root, text))).toEqual(['Update now']);
});

const closeMenu = jest.fn();
const cancelScan = jest.fn();
const isBelowStatusBar: Record<string, boolean> = {};

const Blank = () => null;

const WithLayers = () => (
  <>
    <ContextMenu
      visible
      onClose={closeMenu}
      anchor={createRef()}
      options={[{ id: 1, label: 'Newest' }]}
      onSelect={() => {}}
    />
    <DateTimePickerDialog isOpen title="Pickup" mode="date" value={new Date()} onResult={() => {}} />
    <CardTapLayer scan={{ status: 'listening', cancelScan }} />
  </>
);

function Frame({ name, isModal, children }: ScreenFrameProps) {
  isBelowStatusBar[name] = isModal;
  return <>{children}</>;
}

test('what a link opens lies in front of modal screens, and of the menus and dialogs that were open', async () => {
  jest.spyOn(DateTimePickerAndroid, 'open').mockImplementation();
  const dismiss = jest.spyOn(DateTimePickerAndroid, 'dismiss').mockResolvedValue(true);
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  const card = { component: Blank, options: { presentation: 'card' }, needsSignIn: false } as const;
  const screens: AppScreen[] = [
    { ...card, name: 'HomeTabs' },
    { ...card, name: 'Card' },
    { ...card, name: 'Merchant', component: WithLayers, options: { presentation: 'fullScreenModal' } },
    { ...card, name: 'Linked' },
  ];
  const { root } = await draw(
    <NavigationContainer ref={navigation}>
      <RootStack screens={screens} frame={Frame} />
    </NavigationContainer>,
  );
  for (const name of ['Card', 'Merchant', 'Linked']) {
    expect([closeMenu, cancelScan, dismiss].flatMap(({ mock }) => mock.calls)).toEqual([]);
    await act(async () => navigation.navigate(name));
  }
  expect(closeMenu).toHaveBeenCalledTimes(1);
  expect(cancelScan).toHaveBeenCalledTimes(1);
  expect(dismiss).toHaveBeenCalledTimes(Platform.OS === 'android' ? 1 : 0);
  const drawn = root.findAll(({ type, props }) => typeof type === 'string' && props.stackPresentation);
  expect(drawn.map(({ props }) => props.stackPresentation)).toEqual(['push', 'push', 'fullScreenModal', 'modal']);
  expect(isBelowStatusBar).toMatchObject({ Card: false, Linked: Platform.OS === 'ios' });
});

const OverPicture = () => <ZelkSystemBars style="light" />;

test('an iPhone’s navigator hears which color the clock has on the screen in front', async () => {
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  const card = { options: { presentation: 'card' }, needsSignIn: false } as const;
  const screens: AppScreen[] = [
    { ...card, name: 'HomeTabs', component: OverPicture },
    { ...card, name: 'Card', component: Blank },
  ];
  const { root } = await draw(
    <>
      <BarStyle isDark={false} />
      <NavigationContainer ref={navigation}>
        <RootStack screens={screens} frame={Frame} />
      </NavigationContainer>
    </>,
  );
  const getStyle = () =>
    root.findAll(({ type, props }) => typeof type === 'string' && props.stackPresentation).at(-1)?.props.statusBarStyle;
  const styles = [getStyle()];
  for (const move of [() => navigation.navigate('Card'), () => navigation.goBack()]) {
    await act(async () => move());
    styles.push(getStyle());
  }
  expect(styles).toEqual(Platform.OS === 'ios' ? ['light', 'dark', 'light'] : [undefined, undefined, undefined]);
});

const close = (closed: string) => () => replaceScreens((name) => name === closed);

// An iPhone can neither reorder its modals nor take one out from beneath others.
test.each<[what: string, act: () => void, onIPhone: string[], onAndroid: string[]]>([
  ['opened again', () => navigateUnchecked('Category'), ['Category'], ['Merchant', 'Checkout', 'Category']],
  ['closed beneath a modal', close('Category'), ['Merchant', 'Checkout'], ['Merchant', 'Checkout']],
  ['a modal closed beneath another', close('Merchant'), ['Category', 'Merchant', 'Checkout'], ['Category', 'Checkout']],
])('the screens in front after one was %s', async (_, change, onIPhone, onAndroid) => {
  const card = { component: Blank, options: { presentation: 'card' }, needsSignIn: false } as const;
  const screens: AppScreen[] = [
    { ...card, name: 'HomeTabs' },
    { ...card, name: 'Category', getId: () => 'dining' },
    { ...card, name: 'Merchant', options: { presentation: 'fullScreenModal' } },
    { ...card, name: 'Checkout' },
  ];
  await draw(
    <NavigationContainer ref={navigationRef}>
      <RootStack screens={screens} frame={Frame} />
    </NavigationContainer>,
  );
  for (const name of ['Category', 'Merchant', 'Checkout']) await act(async () => navigateUnchecked(name));
  await act(async () => change());
  const inFront = Platform.OS === 'ios' ? onIPhone : onAndroid;
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', ...inFront]);
});

test('the confirmation of a class comes in place of its steps, which an iPhone can’t take out from beneath it', async () => {
  const modal = { component: Blank, options: { presentation: 'modal' }, needsSignIn: false } as const;
  const names = ['HomeTabs', 'Merchant', 'ChangeFitnessSeat', 'FitnessBookingConfirmation'];
  await draw(
    <NavigationContainer ref={navigationRef}>
      <RootStack screens={names.map((name) => ({ ...modal, name }))} frame={Frame} />
    </NavigationContainer>,
  );
  for (const name of ['Merchant', 'ChangeFitnessSeat']) await act(async () => navigateUnchecked(name));
  await act(async () => useFitnessNavigation().goToBookingConfirmation({ brand: 'soulcycle', zelkClassId: 'ride' }));
  const open = navigationRef.getRootState()?.routes.map(({ name }) => name);
  expect(open).toEqual(['HomeTabs', 'Merchant', 'FitnessBookingConfirmation']);
});

test('what scrolls by itself in a sheet keeps its finger', async () => {
  const { root } = await draw(
    <GestureHandlerRootView>
      <PortalHost>
        <InfoModal show close={() => {}} title="What’s new" />
        <SheetPartial index={0} enableScroll={false} isContentDraggable={false}>
          <FlatList data={['Receipt']} renderItem={({ item }) => <Text>{item}</Text>} />
        </SheetPartial>
      </PortalHost>
    </GestureHandlerRootView>,
  );
  const gesturesAround = (type: typeof ScrollView | typeof FlatList) =>
    root
      .findAllByType(GestureDetector)
      .filter((detector) => detector.findAllByType(type as typeof ScrollView).length > 0)
      .map(({ props }) => props.gesture);
  const [sheet, list] = gesturesAround(ScrollView);
  expect(list.gestureRelations.blocksHandlers).toEqual([sheet.handlerTag]);
  expect(gesturesAround(FlatList)).toEqual([]);
});

test('a field of several lines has room for them, grows with its text and leaves the scrolling to what is around it', async () => {
  const { root } = await draw(<TextEntry label="Message" multiline numberOfLines={4} />);
  const { scrollEnabled, numberOfLines, style } = root.findByType(TextInput).props;
  expect({ scrollEnabled, numberOfLines }).toEqual({ scrollEnabled: false, numberOfLines: undefined });
  const { minHeight, lineHeight = Number.NaN } = StyleSheet.flatten(style);
  expect(minHeight).toBeGreaterThanOrEqual(4 * lineHeight);
});

test('a small phone shows the whole amount that a member types in the largest text', async () => {
  const { root } = await draw(<AmountField text="$1,250.00" onChange={() => {}} onSubmit={() => {}} />);
  const { value, style, maxFontSizeMultiplier = 3 } = root.findByType(TextInput).props;
  // A letter is about half as wide as its font is high.
  expect(value.length * 0.5 * StyleSheet.flatten(style).fontSize * maxFontSizeMultiplier).toBeLessThan(280);
});

test('a small phone breaks neither the name of a class nor an amount, however long what stands beside it is', async () => {
  await loadLayoutEngine();
  const window = Dimensions.get('window');
  Dimensions.set({ window: { width: 320, height: 568, scale: 2, fontScale: 1 } });
  const drawn = await draw(
    <View style={{ paddingHorizontal: 20 }}>
      <MiniCard variant="cta" headline="Precision Run" ctaLabel="Add to Cal" />
      <Provider store={store}>
        <NavigationContext value={{} as never}>
          <RecentPaymentCard payment={{ id: 'rent', amountCents: 2140_00 as Cents, status: 'Action Required' }} />
        </NavigationContext>
      </Provider>
    </View>,
  );
  expect(findLayoutFaults(drawn.toJSON() as Drawn)).toEqual([]);
  Dimensions.set({ window });
});

test('the field for a code is there for screen readers and pasting, and keeps the keyboard while a code is checked', async () => {
  const change = jest.fn();
  const { root } = await draw(<CodeField value="123456" onChange={change} onComplete={() => {}} isBusy />);
  const { style, editable, caretHidden, onChangeText } = root.findByType(TextInput).props;
  expect(StyleSheet.flatten(style).opacity).toBeGreaterThan(0);
  // Android has no "Paste" for a field without a caret.
  expect(caretHidden).not.toBe(true);
  expect(editable).not.toBe(false);
  act(() => onChangeText('1234567'));
  expect(change).not.toHaveBeenCalled();
});

test('the field for a code takes the focus once its screen is drawn: before, a phone would leave the keyboard closed', async () => {
  const focus = jest.mocked(TextInput.prototype.focus).mockClear();
  await draw(<CodeField value="" onChange={() => {}} onComplete={() => {}} />);
  expect(focus).not.toHaveBeenCalled();
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(focus).toHaveBeenCalled();
});

const Room = () => <Text>{useKeyboardHeight()}</Text>;

test('a screen that opens while an iPhone’s keyboard closes leaves no room for it', async () => {
  const tell = (event: string) => act(() => DeviceEventEmitter.emit(event, { endCoordinates: { height: 336 } }));
  const before = await draw(<Room />);
  await tell('keyboardWillShow');
  await tell('keyboardDidShow');
  expect(before.toJSON()).toMatchObject({ children: [Platform.OS === 'ios' ? '336' : '0'] });
  await tell('keyboardWillHide');
  const opened = await draw(<Room />);
  await tell('keyboardDidHide');
  expect(opened.toJSON()).toMatchObject({ children: ['0'] });
});

test('a sheet takes the keyboard from the field that it covers, and not from its own', () => {
  jest.useFakeTimers();
  const fields = { own: {}, covered: {} };
  const sheet = { contains: (field: unknown) => field === fields.own } as never;
  const blur = jest.spyOn(TextInput.State, 'blurTextInput').mockImplementation();
  for (const field of [undefined, fields.own, fields.covered]) {
    jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValueOnce(field as never);
    holdFocus(sheet, sheet);
    jest.runAllTimers();
  }
  jest.useRealTimers();
  expect(blur.mock.calls).toEqual([[fields.covered]]);
});

test('the view that asks for a card lets the member read what is wrong with it, and closes by Back', async () => {
  const stop = jest.fn(async () => {});
  const readTag = jest.fn(() => new Promise<undefined>(() => {})).mockResolvedValueOnce({} as never);
  Object.assign(cardReader, { isSupported: async () => true, isEnabled: async () => true, start: stop, stop, readTag });
  const back = jest.spyOn(BackHandler, 'addEventListener');
  const { root } = await draw(
    <GestureHandlerRootView>
      <PortalHost>
        <CardTapButton label="Tap my card" surface="test" verify={async () => true} />
      </PortalHost>
      <ToastHost />
    </GestureHandlerRootView>,
  );
  const find = (text: RegExp) => root.findAllByType('Text' as never).filter(({ props }) => text.test(props.children));
  await act(async () => root.findAll(({ props }) => props.onPress)[0]?.props.onPress());
  expect(find(/^Tap your Zelk card/)).not.toEqual([]);
  expect(find(/couldn’t read this card/)).not.toEqual([]);
  // Android's modals are windows of their own, above everything else that the app draws.
  expect(root.findAllByType(Modal)).toEqual([]);
  await act(async () => void back.mock.lastCall?.[1]({} as never));
  expect(find(/^Tap your Zelk card/)).toEqual([]);
});

test('the end of one scan, of which an iPhone tells late, doesn’t end the next', async () => {
  const heard = new Map<string, ((event?: object) => void) | null>();
  const reader = {
    setEventListener: (name: string, listener: () => void) => void heard.set(name, listener),
    registerTagEvent: async () => {},
    unregisterTagEvent: async () => void setImmediate(() => heard.get('closed')?.()),
  };
  const NfcEvents = { DiscoverTag: 'tag', SessionClosed: 'closed' };
  jest.doMock('react-native-nfc-manager', () => ({ __esModule: true, default: reader, NfcEvents, NfcAdapter: {} }));
  let kit: typeof import('@platform/nfc') | undefined;
  jest.isolateModules(() => {
    kit = require('@platform/nfc');
  });
  const readNext = async (tag: object) => {
    const reading = kit?.cardReader.readTag('Hold your card to the phone');
    await new Promise(setImmediate);
    heard.get('tag')?.(tag);
    return reading;
  };
  expect(await readNext({ id: 'key fob' })).toEqual({ id: 'key fob' });
  expect(await readNext({ id: 'Zelk card' })).toEqual({ id: 'Zelk card' });
});

const Price = createContext('none');
let setPrice: (price: string) => void;

const PriceTag = memo(function PriceTag() {
  const price = use(Price);
  if (price === 'broken') throw new Error(price);
  return <Text>Price: {price}</Text>;
});

function Shop() {
  const [price, set] = useState('$1');
  setPrice = set;
  return (
    <Price value={price}>
      <Portal>
        <PriceTag />
      </Portal>
    </Price>
  );
}

test('a portal’s content follows the contexts around it, and an error in it stays with its screen', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const { root } = await draw(
    <PortalHost>
      <Text>Tabs</Text>
      <ErrorBoundary onError={() => {}} FallbackComponent={() => <Text>Try again</Text>}>
        <Shop />
      </ErrorBoundary>
    </PortalHost>,
  );
  const texts = () => root.findAllByType(Text).map(({ props }) => [props.children].flat().join(''));
  expect(texts()).toEqual(['Tabs', 'Price: $1']);
  await act(async () => setPrice('$2'));
  expect(texts()).toEqual(['Tabs', 'Price: $2']);
  await act(async () => setPrice('broken'));
  expect(texts()).toEqual(['Tabs', 'Try again']);
});

test('while a portal’s content loads, what lies around its host stays', async () => {
  let arrive: (part: { default: () => ReactElement }) => void = () => {};
  const Late = lazy(() => new Promise<{ default: () => ReactElement }>((resolve) => (arrive = resolve)));
  const { root } = await draw(
    <Suspense fallback={<Text>Loading</Text>}>
      <PortalHost>
        <Text>Tabs</Text>
        <Portal>
          <Late />
        </Portal>
      </PortalHost>
    </Suspense>,
  );
  const texts = () => root.findAllByType(Text).map(({ props }) => props.children);
  expect(texts()).toEqual(['Tabs']);
  await act(async () => arrive({ default: () => <Text>Sheet</Text> }));
  expect(texts()).toEqual(['Tabs', 'Sheet']);
});

const LINK = { url: 'zelkrewards://rent' };

test.each<[string, object]>([
  ['Android phone', { content: { data: LINK }, trigger: { type: 'push', remoteMessage: {} } }],
  ['iPhone', { content: { data: null }, trigger: { type: 'push', payload: { aps: {}, ...LINK } } }],
])('the notification that opened the app leads to its link on an %s', (_, request) => {
  const response = { notification: { request } } as Notifications.NotificationResponse;
  jest.mocked(Notifications.getLastNotificationResponse).mockReturnValueOnce(response);
  const onOpened = jest.fn();
  pushService.onOpened(onOpened);
  expect(onOpened).toHaveBeenCalledWith(LINK);
});

test('a notification that is pressed while the app runs opens its link once, also when the app is drawn anew', () => {
  let last: Notifications.NotificationResponse | null = null;
  let press = (_: Notifications.NotificationResponse) => {};
  const kit = jest.mocked(Notifications);
  kit.getLastNotificationResponse.mockImplementation(() => last);
  kit.clearLastNotificationResponse.mockImplementation(() => {
    last = null;
  });
  kit.addNotificationResponseReceivedListener.mockImplementation((listener) => {
    press = (response) => {
      last = response;
      listener(response);
    };
    return { remove() {} };
  });
  const onOpened = jest.fn();
  pushService.onOpened(onOpened);
  press({ notification: { request: { content: { data: LINK } } } } as never);
  pushService.onOpened(onOpened);
  expect(onOpened.mock.calls).toEqual([[LINK]]);
});

test('the link that ends a sign-in page leads nowhere else', async () => {
  const heard = jest.fn();
  const listen = jest.spyOn(Linking, 'addEventListener');
  onLink(heard);
  const arrive = (url: string) => listen.mock.calls.at(-1)?.[1]({ url });
  jest.mocked(openAuthSessionAsync).mockImplementationOnce(async () => {
    arrive('zelkrewards://sso/done');
    return { type: 'success', url: 'zelkrewards://sso/done' };
  });
  await inAppBrowser.openAuthSession('https://zelk.example/sso', 'zelkrewards://sso/done');
  // Without a name, Android would hand the address back to the app that claims it.
  const browser = Platform.select({ android: { browserPackage: 'browser' }, default: {} });
  expect(jest.mocked(openAuthSessionAsync).mock.calls[0]?.[2]).toMatchObject(browser);
  expect(heard).not.toHaveBeenCalled();
  arrive('zelkrewards://rent');
  expect(heard).toHaveBeenCalledWith('zelkrewards://rent');
});

test('a link that is tapped twice opens its page once', async () => {
  jest
    .mocked(openBrowserAsync)
    .mockClear()
    .mockResolvedValue({ type: 'opened' } as never);
  await Promise.all([1, 2].map(() => inAppBrowser.open('https://zelk.example/privacy')));
  expect(openBrowserAsync).toHaveBeenCalledTimes(1);
});

test('a button that is tapped twice opens one share sheet for a link', async () => {
  // An Android phone says so before the sheet shows.
  const share = jest.spyOn(Share, 'share').mockClear();
  share.mockResolvedValue({ action: 'sharedAction', activityType: undefined });
  const tap = () => shareText({ title: 'Gift card', text: 'https://zelk.example/gift' });
  await tap();
  await tap();
  expect(share).toHaveBeenCalledTimes(1);
  waitForNextPress();
  await tap();
  expect(share).toHaveBeenCalledTimes(2);
});

test('a booking is written to a calendar that the member sees, and only once, at the times and the place that it has by now', async () => {
  const booking = { title: 'Flight to Rome', start: '2026-06-01T14:30:00', end: '2026-06-01T16:30:00' };
  const add = (event: typeof booking, locationName = 'Newark') =>
    deviceCalendar.createCalendarEvent({ ...event, locationName, timeZone: null, geoLocation: {} });
  await add(booking);
  await add(booking);
  await add({ ...booking, start: '2026-06-01T17:30:00', end: '2026-06-01T19:30:00' });
  await add({ ...booking, start: '2026-06-01T15:30:00', end: '2026-06-01T17:30:00' }, 'JFK');
  const written = mockCalendarEvents.map((event) => [
    event.startDate.getHours(),
    event.endDate.getHours(),
    event.location,
  ]);
  expect(written).toEqual([
    [15, 17, 'JFK'],
    [17, 19, 'Newark'],
  ]);
});

if (Platform.OS === 'ios') {
  test('a booking is written to the calendar of a member who lets the app add events only', async () => {
    mockMayReadEvents = false;
    const startTime = '2026-07-01T14:30:00';
    await addEventToCalendar({ title: 'Flight to Oslo', startTime, endTime: startTime });
    expect(mockCalendarEvents.at(-1)?.title).toBe('Flight to Oslo');
  });
}

test('an iPhone closes the in-app browser over the page that a link opens', async () => {
  const listen = jest.spyOn(Linking, 'addEventListener');
  const { promise: closed, resolve: close } = Promise.withResolvers<never>();
  jest.mocked(openBrowserAsync).mockReturnValueOnce(closed);
  jest.mocked(dismissBrowser).mockImplementationOnce(async () => close(undefined as never) as never);
  const isClosed = inAppBrowser.open('https://zelk.example/terms');
  await new Promise(setImmediate);
  listen.mock.lastCall?.[1]({ url: 'zelkrewards://rent' });
  await isClosed;
});

test('an iPhone’s member who closes the in-app browser has come back to the app, as an Android phone says itself', async () => {
  const states: string[] = [];
  const current = jest.replaceProperty(AppState, 'currentState', 'active');
  const stop = onAppStateChange((state) => states.push(state));
  const { promise: closed, resolve: close } = Promise.withResolvers<never>();
  jest.mocked(openBrowserAsync).mockReturnValueOnce(closed);
  const isClosed = inAppBrowser.open('https://gym.example/link-account');
  await new Promise(setImmediate);
  const beneath = getAppState();
  // A touch reaches the app only once the page is gone, also where the phone hasn't said so.
  waitForNextPress();
  noteTouch();
  const afterTouch = getAppState();
  close(undefined as never);
  await isClosed;
  stop();
  const isIPhone = Platform.OS === 'ios';
  expect([beneath, afterTouch]).toEqual([isIPhone ? 'inactive' : 'active', 'active']);
  expect(states).toEqual(isIPhone ? ['inactive', 'active'] : []);
  current.restore();
});

/** The phone's links as the app's scripts find them, and the way to start these again. */
function startLinks(opened = { by: 'zelkrewards://wallet', isHandled: false }) {
  const { zelkStorage } = jest.requireActual('@platform/key-value/zelk-storage');
  const listen = jest.fn((_: string, _listener: (event: { url: string }) => void) => ({ remove() {} }));
  jest.doMock('@platform/key-value/zelk-storage', () => ({ zelkStorage }));
  jest.doMock('expo-linking', () => ({
    getInitialURL: async () => opened.by,
    getLinkingURL: () => (opened.isHandled ? null : opened.by),
    clearInitialURL: () => {
      opened.isHandled = true;
    },
    addEventListener: listen,
  }));
  const begin = () => {
    let links: typeof import('@platform/links') | undefined;
    jest.isolateModules(() => {
      links = require('@platform/links');
    });
    return links as typeof import('@platform/links');
  };
  return { begin, listen };
}

test('the app is drawn anew by another link that opens it, and by no older one', async () => {
  const opened = { by: 'zelkrewards://wallet', isHandled: false };
  const links = startLinks(opened).begin();
  expect(await links.getInitialLink()).toBe('zelkrewards://wallet');
  expect(await links.getInitialLink()).toBeNull();
  opened.isHandled = false;
  expect(await links.getInitialLink()).toBe('zelkrewards://wallet');
});

test('an address without a scheme, of which an iPhone makes one with http, leads into the app as well', async () => {
  const { begin, listen } = startLinks({ by: 'http://zelk.example/wallet', isHandled: false });
  const links = begin();
  expect(await links.getInitialLink()).toBe('https://zelk.example/wallet');
  const heard = jest.fn();
  links.onLink(heard);
  listen.mock.lastCall?.[1]({ url: 'http://Zelk.example/rent?tab=A' });
  expect(heard).toHaveBeenCalledWith('https://zelk.example/rent?tab=A');
});

test('a restart goes back to no link but the one that the member has just come by', async () => {
  const { begin, listen } = startLinks();
  const restart = async ({ restartScripts }: typeof import('@platform/links')) => {
    await restartScripts(async () => {}, { keepsLink: true });
    return begin();
  };

  const opened = begin();
  expect(await opened.getInitialLink()).toBe('zelkrewards://wallet');
  const restarted = await restart(opened);
  expect(await restarted.getInitialLink()).toBeNull();
  restarted.onLink(() => {});
  listen.mock.lastCall?.[1]({ url: 'zelkrewards://rent' });
  expect(await (await restart(restarted)).getInitialLink()).toBe('zelkrewards://rent');
  expect(await begin().getInitialLink()).toBe('zelkrewards://wallet');
});

test('an iPhone without Face ID offers no passkeys, which it would refuse after the member’s proof', () => {
  jest.doMock('react-native-passkeys', () => ({ isSupported: () => true }));
  const canUseBiometricAuthentication = jest.fn(() => false);
  jest.doMock('expo-secure-store', () => ({ canUseBiometricAuthentication }));
  jest.isolateModules(() => {
    const { passkeys } = require('@platform/passkeys') as typeof import('@platform/passkeys');
    expect(passkeys.isSupported()).toBe(Platform.OS === 'android');
    canUseBiometricAuthentication.mockReturnValue(true);
    expect(passkeys.isSupported()).toBe(true);
  });
});

test('a photo from the camera doesn’t say where it was taken', async () => {
  const note = 'GPSLatitude="40,41N"';
  const bytes = [0xff, 0xd8, 0xff, 0xe1, 0, note.length + 2, ...Buffer.from(note), 0xff, 0xda, 0, 2, 1];
  mockFile.bytes.mockResolvedValue(Uint8Array.from(bytes));
  expect(await takePhoto()).toMatchObject({ status: 'picked', files: [{ uri: 'file:///photo.jpg' }] });
  const written = Buffer.from(mockFile.write.mock.lastCall[0]);
  expect(written).toHaveLength(bytes.length);
  expect(written.toString()).not.toContain('40,41N');
});

test('a photo that Android has made a JPEG of is taken for one, whatever it was before', async () => {
  const asset = { uri: 'file:///cache/1.jpeg', fileName: 'IMG_1.heic', mimeType: 'image/heic' };
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets: [asset as never] });
  const pick = () => pickPhotos({ types: ['image/jpeg'] });
  mockFile.bytes.mockResolvedValue(Uint8Array.from([0xff, 0xd8, 0xff, 0xda, 0, 2, 1]));
  expect(await pick()).toMatchObject({ files: [{ name: 'IMG_1.jpg', type: 'image/jpeg' }], rejected: [] });
  expect(jest.mocked(launchImageLibraryAsync).mock.lastCall?.[0]?.quality).toBeLessThan(1);
  waitForNextPress();
  mockFile.bytes.mockResolvedValue(new Uint8Array(12));
  expect(await pick()).toMatchObject({ files: [], rejected: [{ reason: 'type' }] });
});

test.each([
  ['a new installation finds nothing that a deleted one left in the keychain', true, false, [undefined, 'own']],
  ['every later start finds the session', false, true, ['left', 'own']],
  ['an older installation finds the session, and is marked', false, false, ['left', 'own']],
  ['an app whose key-value store was damaged finds the session', true, true, ['left', 'own']],
])('%s', async (_, isFirstStart, wasInstalled, found) => {
  mockFile.exists = wasInstalled;
  mockFile.create.mockClear();
  const keychain = new Map([['session', 'left']]);
  jest.doMock('expo-secure-store', () => ({
    getItemAsync: async (name: string) => keychain.get(name) ?? null,
    setItemAsync: async (name: string, text: string) => void keychain.set(name, text),
    deleteItemAsync: async (name: string) => void keychain.delete(name),
  }));
  jest.doMock('@platform/key-value/zelk-storage', () => ({ isFirstStart }));
  let kit: typeof import('@platform/secure-storage') | undefined;
  jest.isolateModules(() => {
    kit = require('@platform/secure-storage');
  });
  const { secureStorage } = kit as typeof import('@platform/secure-storage');
  const before = await secureStorage.getItem('session');
  await secureStorage.setItem('session', 'own');
  expect([before, await secureStorage.getItem('session')]).toEqual(found);
  expect(mockFile.create).toHaveBeenCalledTimes(wasInstalled ? 0 : 1);
});

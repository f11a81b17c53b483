import { ServiceForTests } from '@app/teams/platform/features/session/service-for-tests';
import type { Component, ComponentType } from 'react';
import { AppRegistry, Dimensions, Platform, ScrollView, Text, View } from 'react-native';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';
import { type Drawn, findDrawnFaults, findSplitLines, findStopsWithinStops, textsIn } from './drawn-faults';
import { findLayoutFaults, loadLayoutEngine } from './layout-faults';
import { connectByNode } from './network';

type Name = string | RegExp;

/** A small phone: with the largest text on one system, and the usual one on the other. */
const WINDOW = { width: 320, height: 568, scale: 2, fontScale: Platform.OS === 'ios' ? 3 : 1 };
const SCREEN = { x: 0, y: 0, width: WINDOW.width, height: 700 };
/** A busy machine is no fault. */
const PATIENCE_MS = 30_000;

/** Jest lays nothing out. Here every element hears a size when it appears, and what waits for one is drawn. */
function reportSizes() {
  for (const { prototype } of [View, Text, ScrollView] as unknown as { prototype: Component }[]) {
    prototype.componentDidMount = function (this: Component<{ onLayout?: (event: object) => void }>) {
      this.props.onLayout?.({ nativeEvent: { layout: SCREEN } });
    };
  }
}

/** What the app's error boundaries catch. */
function collectCrashes(): string[] {
  const crashes: string[] = [];
  const { ErrorBoundary } = require('@app/teams/platform/features/error-boundaries/ErrorBoundary');
  const { SilentErrorBoundary } = require('@concierge/SilentErrorBoundary');
  for (const { prototype } of [ErrorBoundary, SilentErrorBoundary] as { prototype: Component }[]) {
    const report = prototype.componentDidCatch;
    prototype.componentDidCatch = function (error, info) {
      crashes.push(`${error}${info.componentStack?.split('\n').slice(0, 4).join('')}`);
      report?.call(this, error, info);
    };
  }
  return crashes;
}

const matches = (text: string, name: Name) => (typeof name === 'string' ? text === name : name.test(text));

const textOf = (node: ReactTestInstance | string): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

const nameOf = (control: ReactTestInstance): string =>
  control.props.accessibilityLabel ?? control.props['aria-label'] ?? textOf(control);

/** The whole app as a phone starts it, on a local service of its own, and what a member does with it. */
export class PhoneApp {
  private constructor(
    readonly service: ServiceForTests,
    private readonly renderer: ReactTestRenderer,
    private readonly intervals: jest.SpyInstance,
    private readonly crashes: string[],
  ) {}

  static async start(): Promise<PhoneApp> {
    const intervals = jest.spyOn(globalThis, 'setInterval');
    const service = await ServiceForTests.start();
    connectByNode();
    await loadLayoutEngine();
    Dimensions.set({ window: WINDOW, screen: WINDOW });
    reportSizes();
    const crashes = collectCrashes();
    // The phones' engine has no such method.
    Reflect.deleteProperty(Array.prototype, 'toSorted');
    const register = jest.spyOn(AppRegistry, 'registerComponent');
    require('../../../index');
    const Root = register.mock.calls.at(-1)?.[1]() as ComponentType;
    let renderer: ReactTestRenderer | undefined;
    await act(async () => {
      renderer = create(<Root />);
    });
    return new PhoneApp(service, renderer as ReactTestRenderer, intervals, crashes);
  }

  async stop() {
    await act(async () => this.renderer.unmount());
    // The trusted clock synchronizes for as long as the app lives, which would be beyond the test's environment.
    for (const { value } of this.intervals.mock.results) clearInterval(value);
    await this.service.stop();
  }

  get root() {
    return this.renderer.root;
  }

  private elements = () => [this.renderer.toJSON()].flat() as unknown as Drawn[];

  /** All texts that are drawn, also on screens that lie under others. */
  text = () => this.elements().flatMap(textsIn).join(' ');

  /** What went wrong since the last call. Some parts just stay away when they crash, so the screen doesn't tell all. */
  takeFaults(): string[] {
    const crash = /Something went wrong\.|stopped working/.exec(this.text())?.[0];
    const drawn = this.elements().flatMap((element) => [
      ...findDrawnFaults(element),
      ...findStopsWithinStops(element),
      ...findSplitLines(element),
      ...findLayoutFaults(element),
    ]);
    return [...this.crashes.splice(0), ...(crash ? [crash] : []), ...new Set(drawn)];
  }

  /** Lets the app work for a moment. */
  wait = (ms = 50) => act(() => new Promise<void>((resolve) => setTimeout(resolve, ms)));

  /** Waits until the texts on the screen stay as they are. */
  async settle() {
    let last: string | undefined;
    for (let waited = 0; waited < 3000 && last !== this.text(); waited += 150) {
      last = this.text();
      await this.wait(150);
    }
  }

  private async until<Found>(find: () => Found | undefined | false, wanted: Name): Promise<Found> {
    const end = Date.now() + PATIENCE_MS;
    for (;;) {
      const found = find();
      if (found) return found;
      if (Date.now() > end) throw new Error(`The phone doesn't show ${wanted}: …${this.text().slice(-500)}`);
      await this.wait();
    }
  }

  see = (text: string) => this.until(() => this.text().includes(text), text);
  seeNoMore = (text: string) => this.until(() => !this.text().includes(text), `itself without ${text}`);

  /** Presses the innermost control with a name, on the topmost screen or sheet that has one, once it isn't busy. */
  async press(name: Name) {
    const isControl = ({ props }: ReactTestInstance) => typeof props.onPress === 'function';
    const control = await this.until(() => {
      // The innermost one, since only it knows whether the control is off.
      const found = this.root.findAll(isControl).findLast((one) => matches(nameOf(one), name));
      return !found?.props.disabled && !found?.props['aria-busy'] && found;
    }, name);
    await act(async () => {
      control.props.onPress({ nativeEvent: {}, preventDefault() {}, stopPropagation() {} });
    });
    await this.wait();
  }

  async fill(label: string, value: string) {
    const isField = ({ type, props }: ReactTestInstance) => typeof type === 'string' && props.onChangeText;
    const field = await this.until(
      () => this.root.findAll(isField).findLast((found) => nameOf(found) === label),
      label,
    );
    await act(async () => field.props.onChangeText(value));
  }

  /** Unfolds what the screen on top holds, such as further details and answers to questions. */
  async unfold(): Promise<void> {
    const { ScreenFrame } = require('@app/navigation/ScreenFrame');
    const isFolded = ({ props }: ReactTestInstance) => props['aria-expanded'] === false && props.onPress;
    const folded = this.root.findAllByType(ScreenFrame).at(-1)?.findAll(isFolded, { deep: false }) ?? [];
    await act(async () => {
      for (const { props } of folded) props.onPress();
    });
  }

  /** Opens each sheet that the screen on top holds, whatever a member does to get to it. */
  async openSheets(): Promise<number> {
    const { ScreenFrame } = require('@app/navigation/ScreenFrame');
    const { SheetCore } = require('@kit/sheets/core/SheetCore');
    const sheets = this.root.findAllByType(ScreenFrame).at(-1)?.findAllByType(SheetCore) ?? [];
    await act(async () => {
      for (const { props } of sheets) props.ref?.current?.present();
    });
    return sheets.length;
  }

  /** Opens a screen over the home tabs, or the tabs themselves. */
  async open(name: string, params?: object) {
    const { navigationRef } = require('@core/services/navigation/navigation-ref');
    const routes = name === 'HomeTabs' ? [{ name, params }] : [{ name: 'HomeTabs' }, { name, params }];
    await act(async () => navigationRef.resetRoot({ index: routes.length - 1, routes }));
    await this.wait();
  }
}

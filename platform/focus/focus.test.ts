import { holdFocus, readFrom } from '.';
import { keepFocusPlace } from './keep-place';

/** Whether the control with the focus can be seen. */
let tellSight = (_: { isIntersecting: boolean }[]) => {};

beforeAll(() => {
  class SightObserver {
    constructor(tell: typeof tellSight) {
      tellSight = tell;
    }
    observe() {}
    disconnect() {}
  }
  globalThis.IntersectionObserver = SightObserver as never;
  Element.prototype.getBoundingClientRect = function drawn() {
    return { top: 0, bottom: this.closest('[hidden]') ? 0 : 20 } as DOMRect;
  };
});

test('a layer gives the focus back to what opened it, or to what stands there if that is gone', () => {
  document.body.innerHTML = `
    <div tabindex="-1"><p id="account">Savings</p><button id="remove"></button></div>
    <div id="question" tabindex="-1"></div>`;
  const [account, remove, question] = ['account', 'remove', 'question'].map(
    (id) => document.getElementById(id) as HTMLElement,
  );
  const ask = () => {
    remove?.focus();
    const release = holdFocus(question as never, question as never);
    expect(document.activeElement).toBe(question);
    return release;
  };
  ask()();
  expect(document.activeElement).toBe(remove);
  const release = ask();
  remove?.remove();
  release();
  expect(document.activeElement).toBe(account);
});

test('two layers that close together give the focus back to what opened the first', () => {
  const open = () => {
    document.body.innerHTML = `
      <button id="destination"></button>
      <div id="search" tabindex="-1"><button id="airport"></button></div>
      <div id="pickup" tabindex="-1"></div>`;
    const [destination, search, airport, pickup] = ['destination', 'search', 'airport', 'pickup'].map(
      (id) => document.getElementById(id) as HTMLElement,
    );
    destination?.focus();
    // The search begins in its field.
    airport?.focus();
    const closeSearch = holdFocus(search as never, search as never);
    // The list of results closes as soon as one is pressed.
    airport?.remove();
    return { closeSearch, closePickup: holdFocus(pickup as never, pickup as never) };
  };
  const stop = keepFocusPlace();
  const first = open();
  first.closeSearch();
  first.closePickup();
  expect(document.activeElement?.id).toBe('destination');
  const second = open();
  second.closePickup();
  second.closeSearch();
  expect(document.activeElement?.id).toBe('destination');
  stop();
});

test.each([
  ['lower', 'upper'],
  ['upper', 'lower'],
])('of two layers that open at once, first the %s one, the upper one is in reach until it closes', (...order) => {
  document.body.innerHTML = '<div id="lower" tabindex="-1"></div><div id="upper" tabindex="-1"></div>';
  const find = (id: string) => document.getElementById(id) as HTMLElement;
  const isInReach = (id: string) => !find(id).hasAttribute('inert');
  const closes = Object.fromEntries(order.map((id) => [id, holdFocus(find(id) as never, find(id) as never)]));
  expect([isInReach('lower'), isInReach('upper')]).toEqual([false, true]);
  closes.upper?.();
  expect(isInReach('lower')).toBe(true);
  closes.lower?.();
});

test('a message that comes up under another layer has the focus once that one is gone', () => {
  document.body.innerHTML = `
    <button id="pay"></button>
    <div id="progress" tabindex="-1"></div>
    <div id="message" tabindex="-1"></div>`;
  const [pay, progress, message] = ['pay', 'progress', 'message'].map((id) => document.getElementById(id));
  const { focus } = HTMLElement.prototype;
  const reach = jest.spyOn(HTMLElement.prototype, 'focus').mockImplementation(function focusAsBrowsers(
    this: HTMLElement,
  ) {
    if (!this.closest('[inert]')) focus.call(this);
  });
  pay?.focus();
  const endProgress = holdFocus(progress as never, progress as never);
  const close = holdFocus(message as never, message as never);
  progress?.remove();
  endProgress();
  expect(document.activeElement).toBe(message);
  close();
  expect(document.activeElement).toBe(pay);
  reach.mockRestore();
});

test('when a control with the focus is gone, the focus is before what has come there, until a next step takes it', async () => {
  document.body.innerHTML = `
    <div tabindex="-1">
      <h1 id="title">Orders</h1>
      <p id="mug">Mug</p>
      <button>Remove</button>
      <button data-testid="skip-link">Skip to navigation</button>
      <div id="tee">Tee<button>Remove</button></div>
      <p>Cap</p>
    </div>`;
  const [title, mug, tee] = ['title', 'mug', 'tee'].map((id) => document.getElementById(id) as HTMLElement);
  const stop = keepFocusPlace();
  tee?.querySelector('button')?.focus();
  tee?.remove();
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(document.activeElement).toBe(mug);
  readFrom(title as never);
  expect(document.activeElement).toBe(title);
  stop();
});

test('a layer that begins in its field opens also where what opened it is gone by then', () => {
  document.body.innerHTML = '<button id="add"></button><div id="sheet" tabindex="-1"><input id="name" /></div>';
  const [add, sheet, name] = ['add', 'sheet', 'name'].map((id) => document.getElementById(id) as HTMLElement);
  const stop = keepFocusPlace();
  add?.focus();
  add?.remove();
  name?.focus();
  const release = holdFocus(sheet as never, sheet as never);
  expect(document.activeElement).toBe(name);
  release();
  stop();
});

test('a list that comes in the place of “Try again” is read from what stands above it, unless the button was scrolled away', async () => {
  const stop = keepFocusPlace();
  const loadMore = async (isScrolledAway: boolean) => {
    document.body.innerHTML = `
      <div tabindex="-1">
        <h1 id="title">Hotels</h1>
        <p hidden>Map</p>
        <div id="list"><div id="failure">We couldn’t load hotels<button id="retry">Try again</button></div></div>
      </div>`;
    const [title, failure, retry] = ['title', 'failure', 'retry'].map((id) => document.getElementById(id));
    retry?.focus();
    tellSight([{ isIntersecting: !isScrolledAway }]);
    // A list draws its rows before what it shows without any.
    failure?.insertAdjacentHTML('beforebegin', '<p>The first</p><p>The last</p>');
    failure?.remove();
    await new Promise((resolve) => setTimeout(resolve, 150));
    return document.activeElement === title;
  };
  expect(await loadMore(false)).toBe(true);
  expect(await loadMore(true)).toBe(false);
  stop();
});

test('when everything around the pressed control is replaced, the focus is at the top of what has come', async () => {
  document.body.innerHTML =
    '<div id="sheet" tabindex="-1"><p>Remove this flight?</p><button id="remove">Remove</button></div>';
  const stop = keepFocusPlace();
  document.getElementById('remove')?.focus();
  (document.getElementById('sheet') as HTMLElement).innerHTML = '<p>Flight removed</p><button>Back to trip</button>';
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(document.activeElement?.textContent).toBe('Flight removed');
  stop();
});

test('a message that opens as the pressed button goes gives the focus back to what stands before its place', () => {
  document.body.innerHTML = `
    <div tabindex="-1"><p id="total">$40</p><button id="book">Book</button></div>
    <div id="message" tabindex="-1"></div>`;
  const stop = keepFocusPlace();
  const [total, book, message] = ['total', 'book', 'message'].map((id) => document.getElementById(id));
  book?.focus();
  book?.remove();
  holdFocus(message as never, message as never)();
  expect(document.activeElement).toBe(total);
  stop();
});

import { ZelkVgsModule } from '.';

test.each([
  ['a card number', () => ZelkVgsModule.revealData({ path: '/card', headers: {}, cardRef: 'card' })],
  ['the code of a gift card', () => ZelkVgsModule.giftCardRevealData({ path: '/gift-card', headers: {} })],
])('%s that gets no response is given up, so that it can be asked for again', async (_, reveal) => {
  jest.useFakeTimers();
  globalThis.fetch = () => new Promise(() => {});
  const ended = jest.fn();
  reveal().catch(ended);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(ended).toHaveBeenCalled();
  jest.useRealTimers();
});

import type { UpdateService } from './types';

/** The service as it is after the page was loaded anew. */
function load(): UpdateService {
  jest.resetModules();
  return require('./index.web').updateService;
}

test('a rollback is offered until it runs, and not again at every start', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  globalThis.fetch = jest.fn(async () => ({
    ok: true,
    status: 200,
    json: async () => ({ type: 'rollback', id: 'b1' }),
  })) as never;
  const heard = jest.fn();
  const before = load();
  before.onAnnouncement(heard);
  expect(await before.check()).toEqual({ isAvailable: true, updateId: 'b1' });
  expect(heard).toHaveBeenLastCalledWith({
    currentlyRunning: {},
    availableUpdate: { type: 'rollback', updateId: 'b1' },
  });
  await before.fetch();
  await before.reload();

  const after = load();
  after.onAnnouncement(heard);
  expect(await after.check()).toMatchObject({ isAvailable: false });
  expect(heard).toHaveBeenLastCalledWith({ currentlyRunning: { updateId: 'b1' } });
});

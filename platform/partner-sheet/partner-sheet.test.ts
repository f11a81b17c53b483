import { askPartner, partnerQuestions } from '.';

const question = { partner: 'Bank', icon: 'bank-regular', title: 'Connect?', choices: { agree: 'Agree' } };

test('a new question cancels the open one, whose signal then no longer closes the sheet', async () => {
  const controller = new AbortController();
  const first = askPartner({ ...question, signal: controller.signal });
  const second = askPartner({ ...question, simulate: { down: 'Bank is unavailable' } });
  expect(await first).toBeUndefined();

  controller.abort();
  partnerQuestions.current()?.settle('down');
  expect(await second).toBe('down');
  expect(partnerQuestions.current()).toBeUndefined();
});

test('aborting closes the sheet, and an aborted signal never opens it', async () => {
  const controller = new AbortController();
  const answer = askPartner({ ...question, signal: controller.signal });
  controller.abort();
  expect(await answer).toBeUndefined();
  expect(await askPartner({ ...question, signal: controller.signal })).toBeUndefined();
  expect(partnerQuestions.current()).toBeUndefined();
});

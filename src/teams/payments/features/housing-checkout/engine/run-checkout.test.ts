import { runCheckout, STOP } from './run-checkout';

const failure = new Error('refused');

function setUp({
  steps = [],
  pay = async () => {},
}: Partial<Pick<Parameters<typeof runCheckout>[0], 'steps' | 'pay'>>) {
  const did: string[] = [];
  const run = (onError?: (error: unknown) => boolean | Promise<boolean>) =>
    runCheckout({
      steps: steps.map((step, index) => async () => {
        did.push(`step ${index + 1}`);
        return step();
      }),
      pay: async (results) => {
        did.push(`pay ${JSON.stringify(results)}`);
        return pay(results);
      },
      onError,
      showFailure: (error) => did.push(`say ${(error as Error).message}`),
    });
  return { did, run };
}

test('the steps come in order, and the payment learns what they learned', async () => {
  const { did, run } = setUp({ steps: [async () => undefined, async () => ({ userConsent: true })] });
  await run();
  expect(did).toEqual(['step 1', 'step 2', 'pay {"userConsent":true}']);
});

test('a step that turns back ends the run without a word', async () => {
  const { did, run } = setUp({ steps: [async () => STOP, async () => undefined] });
  await run();
  expect(did).toEqual(['step 1']);
});

test('who goes away while something is looked up pays nothing, and is told', async () => {
  const did: string[] = [];
  const step = (name: string) => async () => {
    did.push(name);
    return undefined;
  };
  await runCheckout({
    steps: [step('look it up'), step('next step')],
    pay: step('pay'),
    hasLeft: () => did.length > 0,
    showFailure: () => did.push('say'),
  });
  expect(did).toEqual(['look it up', 'say']);
});

test.each<[string, ((error: unknown) => boolean | Promise<boolean>) | undefined, string[]]>([
  ['dealt with', () => true, []],
  ['left by the screen', () => false, ['say refused']],
  ['without a handler', undefined, ['say refused']],
  [
    'whose handler fails as well',
    () => {
      throw new Error('broken');
    },
    ['say refused'],
  ],
])('a failure %s', async (_, onError, said) => {
  const inStep = setUp({
    steps: [
      async () => {
        throw failure;
      },
    ],
  });
  await inStep.run(onError);
  expect(inStep.did).toEqual(['step 1', ...said]);

  const inPayment = setUp({
    pay: async () => {
      throw failure;
    },
  });
  await inPayment.run(onError);
  expect(inPayment.did).toEqual(['pay {}', ...said]);
});

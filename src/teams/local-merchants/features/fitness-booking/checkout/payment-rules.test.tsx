import type { FitnessBookingRequest } from '@core/features/fitness/requests';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getBookingRequestPayload } from './booking-request';
import type { FitnessCheckoutFormValues } from './form-values';
import { type Answers, createBookingStore, showForm } from './test-support';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

const instances = [
  { id: 'part', redemptionDetail: '10', typeDetails: { description: '$10 off' } },
  { id: 'whole', typeDetails: { redemptionType: 1, description: 'Free class' } },
];
const ANSWERS: Answers = [
  [
    /zelk-cash$/,
    ({ params = {} }) => ({
      zelkCashBalanceCents: 12_00,
      eligibleToUseAmountCents: Math.min(Number(params.amountCents), 12_00),
    }),
  ],
  [/loyalty\/user$/, () => ({ availablePoints: 3000 })],
  [/credits/, () => ({ instances })],
];

const priceInPoints = 2520;
const [PARTIAL, WHOLE, POINTS, CASH] = ['$10 off', 'Free class', 'Pay with 2,520 points', 'Zelk Cash'];
const WAYS = [PARTIAL, WHOLE, POINTS, CASH];

/** The same sequence at every run, so that a failure can be looked at again. */
function createDice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % sides;
  };
}

/** What the button says of a request for a class at this price. */
function labelOf({ paymentMethod, paymentMethodData = {} }: FitnessBookingRequest, price: number) {
  if (paymentMethod === 'PWP') return 'Book for 2,520 points';
  if (paymentMethod === 'CRED') return 'Book with your credit';
  const { instanceId, zelkCashSpendData } = paymentMethodData;
  const credit = instanceId ? Math.min(price, 10) : 0;
  return `Book for $${price - credit - (zelkCashSpendData?.amountInCents ?? 0) / 100}.00`;
}

function openCheckout() {
  const store = createBookingStore(ANSWERS);
  const submit = jest.fn<void, [FitnessCheckoutFormValues]>();
  const open = (change: Partial<FitnessClassRecord> = {}) => showForm(store, { priceInPoints, ...change }, submit);
  let page = open();

  const find = (way: string) =>
    screen.queryByRole(way === CASH ? 'switch' : 'checkbox', { name: (name) => name.startsWith(way), hidden: true });
  const isOn = (way: string) => find(way)?.getAttribute('aria-checked') === 'true';

  /** The ways to pay that are on, once the page has settled. Its button, summary and request must agree. */
  async function read(price = 28) {
    const button = await waitFor(() => {
      const found = screen.getByRole('button', { name: /^Book/, hidden: true });
      expect(found.getAttribute('aria-busy')).toBeNull();
      expect(screen.queryByText('Checking your balance…')).toBeNull();
      return found;
    });
    const terms = screen.getByRole('checkbox', { name: /terms/, hidden: true });
    if (terms.getAttribute('aria-checked') === 'false') fireEvent.click(terms);
    fireEvent.click(button);
    const values = submit.mock.lastCall?.[0];
    if (!values) throw new Error('Nothing was sent');
    submit.mockClear();
    const label = labelOf(getBookingRequestPayload('class', values), price);
    expect(button.textContent).toBe(label);
    const charged = screen.getByText('Charged to your card').nextSibling?.textContent;
    expect(charged).toBe(/\$.*/.exec(label)?.[0] ?? '$0.00');
    return WAYS.filter(isOn);
  }

  return {
    read,
    /** Whether the page took the press. */
    press(way: string) {
      const row = find(way);
      const isTaken = row !== null && row.getAttribute('aria-disabled') !== 'true';
      if (isTaken) fireEvent.click(row);
      return isTaken;
    },
    change: (change: Partial<FitnessClassRecord>) => page.change({ priceInPoints, ...change }),
    leaveFor(change: Partial<FitnessClassRecord>) {
      page.unmount();
      page = open(change);
    },
  };
}

test('a class is paid as the member last chose, whatever they look at meanwhile', async () => {
  const roll = createDice(2);
  const { read, press, change, leaveFor } = openCheckout();
  await screen.findByText(PARTIAL);
  const chosen = new Set<string>();

  function listApplied() {
    // Either pays for the whole class, so what is chosen beside it waits.
    const whole = [POINTS, WHOLE].find((way) => chosen.has(way));
    return whole ? [whole] : WAYS.filter((way) => chosen.has(way));
  }

  function choose(way: string) {
    if (!press(way)) return;
    if (listApplied().includes(way)) return chosen.delete(way);
    // A credit takes the place of another one, and of points.
    if (way === PARTIAL || way === WHOLE) for (const other of [PARTIAL, WHOLE, POINTS]) chosen.delete(other);
    chosen.add(way);
  }

  async function lookAtAnotherClass() {
    const others = [{ priceInPoints: 0 }, { priceInPoints: 5000 }, { priceInDollars: 6 }];
    leaveFor({ zelkClassId: 'other', ...others[roll(3)] });
    await screen.findByText(PARTIAL);
    leaveFor({});
    await screen.findByText(PARTIAL);
  }

  async function lowerPrice() {
    change({ priceInDollars: 6 });
    await read(6);
    change({});
  }

  for (let step = 0; step < 40; step++) {
    const action = roll(8);
    if (action === 0) await lookAtAnotherClass();
    else if (action === 1) await lowerPrice();
    else choose(WAYS[roll(4)] ?? CASH);
    expect(await read()).toEqual(listApplied());
  }
});

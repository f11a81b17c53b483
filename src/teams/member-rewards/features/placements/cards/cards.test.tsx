import { setAuthTokens } from '@core/features/auth/state';
import type { BlockType, OfferBlockVariant } from '@core/features/placements/display-types';
import type { PlxOffer } from '@core/features/placements/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, screen } from '@testing-library/react';
import { Suspense } from 'react';
import { Provider } from 'react-redux';
import { resolveLook } from '../blocks';

const offer = {
  campaignId: 'dinner',
  zelkCategory: 'DINING',
  merchant: { zelkMerchantId: 'osteria', zelkMerchantName: 'Osteria Lina' },
  displayConfig: {
    baseTitle: '[STRIKE:$5|$10]',
    inlineBenefitTitle: '[STRIKE:$5|$10]',
    inlineBenefitIcon: 'gift-regular',
  },
  routing: {
    destination: {
      actionKeys: ['CLAIM_OFFER'],
      metadata: { campaignIds: ['dinner'], preclaimPillText: 'Claim to earn' },
    },
  },
} as PlxOffer;

function renderCard(kind: string, cardOffer: PlxOffer, variant: OfferBlockVariant, answer: () => Promise<object>) {
  const [blockType, blockTypeVariant] = kind.split(' ') as [BlockType, string?];
  const look = resolveLook({ displayType: 'HORIZONTAL_SCROLL', blockType, blockTypeVariant }, 390);
  if (!look) throw new Error('No such card');
  const store = createAppStore({ fetcher: { get: answer, post: answer }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  return render(
    <Provider store={store}>
      <Suspense>
        <look.Card offer={cardOffer} blockType={look.blockType} variant={variant} onPress={() => {}} />
      </Suspense>
    </Provider>,
  );
}

test.each([
  'TILE',
  'CARD_BASE',
  'CARD_BASE emphasis',
  'CARD_BASE section',
  'CARD_SUGGESTION',
  'CARD_FEATURED',
  'CARD_SPOTLIGHT',
  'CARD_COMPACT',
  'VALUE_ITEM',
  'VALUE_ITEM expandable',
  'LISTING_MENU',
  'LISTING_RESULT',
])('the card %s names the offer’s value, and says that it must be claimed, or has been used', async (kind) => {
  const answerWith = (userOfferStatuses: object) => async () => ({ data: { userOfferStatuses } });
  const used = renderCard(kind, offer, 'OFFER', answerWith({ dinner: { status: 'REDEEMED' } }));
  await screen.findByText('Used');
  used.unmount();

  const { container } = renderCard(kind, offer, 'OFFER', answerWith({}));
  await screen.findByText('Claim to earn');
  // Benefits are mere icons on a featured card.
  if (kind !== 'CARD_FEATURED') expect(container.textContent).toContain('$10');
  expect(container.textContent).not.toContain('STRIKE');
});

test.each<[string, Partial<PlxOffer>]>([
  ['CARD_BASE section', { stackedOffers: [offer] }],
  ['LISTING_RESULT', { _serviceSearch: { offers: [{ valueType: 'EARN_POINTS' }, offer] } }],
])('the card %s says that another benefit than its first must be claimed', async (kind, others) => {
  renderCard(kind, { ...offer, routing: undefined, ...others }, 'MERCHANT', async () => ({ data: {} }));
  await screen.findByText('Claim to earn');
});

test('a press on why a result fits the search opens it, as one on its name does', async () => {
  renderCard('LISTING_RESULT', { ...offer, aiSummaryHeader: 'Pasta by hand' }, 'MERCHANT', async () => ({ data: {} }));
  const row = (await screen.findByText('Pasta by hand')).closest('button, [role=button]');
  expect(row?.textContent).toContain('Osteria Lina');
});

test('a row stops asking for the claim once the offer is claimed', async () => {
  const claimable = { ...offer, displayConfig: { ...offer.displayConfig, ctaText: 'Claim offer' } };
  const userOfferStatuses = { dinner: { status: 'ISSUED' } };
  const { container } = renderCard('VALUE_ITEM', claimable, 'OFFER', async () => ({ data: { userOfferStatuses } }));
  await act(async () => {});
  expect(container.textContent).toContain('$10');
  expect(container.textContent).not.toContain('Claim');
});

test.each(['CARD_SPOTLIGHT', 'CARD_FEATURED', 'LISTING_RESULT'])(
  'the card %s of a booked class leads to the booking',
  async (kind) => {
    const item = { zelkClassId: 'flow', brand: 'y7', canBook: true, availableSpots: 3 };
    const booking = { zelkClassId: 'flow', summaryDetails: {} };
    const yoga: PlxOffer = { zelkCategory: 'FITNESS', categoryDetails: { fitness: item } };
    renderCard(kind, yoga, 'ITEM', async () => ({ data: [booking] }));
    await screen.findByText('View booking');
  },
);

test.each(['CARD_COMPACT', 'LISTING_RESULT'])('the card %s doesn’t call unknown times fully booked', async (kind) => {
  const categoryDetails = { bookingUrl: 'https://tables.opentable.com/lina' };
  renderCard(kind, { zelkCategory: 'DINING', categoryDetails }, 'MERCHANT', async () => ({ data: {} }));
  await screen.findByText('View availability');
});

test.each([
  ['LISTING_RESULT', 'View location'],
  ['CARD_FEATURED', 'View studio'],
])('the card %s of a studio leads to its page when its only class is full', async (kind, label) => {
  const startDateTime = '2090-01-01T12:00:00-05:00';
  const fitness = [{ zelkClassId: 'flow', brand: 'y7', canBook: true, availableSpots: 0, startDateTime }];
  const availableTimes = [{ time: startDateTime }];
  const studio: PlxOffer = { ...offer, zelkCategory: 'FITNESS', categoryDetails: { fitness, availableTimes } };
  renderCard(kind, studio, 'MERCHANT', async () => ({ data: [] }));
  await screen.findByText(label);
});

describe('while its card is on screen', () => {
  beforeEach(() => void jest.useFakeTimers({ now: Date.parse('2026-03-01T16:59:30Z') }));
  afterEach(() => void jest.useRealTimers());

  const noon = '2026-03-01T17:00:00Z';
  const gymClass = { zelkClassId: 'lift', brand: 'equinox', startDateTime: noon };
  const bookingUrl = 'https://tables.opentable.com/lina';
  const awaited = { serviceDataStatus: 'PENDING', categoryDetails: { bookingUrl, availableTimes: [] } };
  const lastTable = { categoryDetails: { bookingUrl, availableTimes: [{ time: '2026-03-01T12:00:00-05:00' }] } };

  test.each<[string, PlxOffer, string, string]>([
    [
      'an experience opens',
      { zelkCategory: 'EXPERIENCES', item: { enrollmentStartTime: noon } },
      'Drops at 12:00 PM',
      'View experience',
    ],
    [
      'a gym class starts',
      { zelkCategory: 'FITNESS', categoryDetails: { fitness: gymClass } },
      'Book 12:00 PM',
      'Unavailable',
    ],
    [
      'a restaurant doesn’t answer',
      { zelkCategory: 'DINING', ...awaited },
      'Checking for tables…',
      'View availability',
    ],
    [
      'the time of its last table passes',
      { zelkCategory: 'DINING', ...lastTable },
      '12:00 PM, Mar 1 for 2',
      'View availability',
    ],
  ])('%s', async (_, cardOffer, before, after) => {
    renderCard('LISTING_RESULT', cardOffer, 'ITEM', async () => ({ data: [] }));
    await act(async () => jest.advanceTimersByTime(1000));
    screen.getByText(before);
    await act(async () => jest.advanceTimersByTime(60_000));
    screen.getByText(after);
  });
});

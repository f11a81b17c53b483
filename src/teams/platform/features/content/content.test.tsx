import { DynamicContent } from '@app/teams/payments/features/buy-a-home/parts/DynamicContent';
import type { RouteRecord, TextBlockRecord } from '@core/services/content/records';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { TextBlocks } from './blocks/TextBlocks';
import { Markdown } from './markdown/Markdown';
import { CmsContentSheet } from './sheet/CmsContentSheet';
import { useCmsContentSheet } from './sheet/use-cms-content-sheet';

const mockOpenLink = jest.fn();
jest.mock('@core/services/links/open-link', () => ({ openLink: (url: string) => mockOpenLink(url) }));
const mockCollections = jest.fn();
jest.mock('./requests', () => ({ useGetCollectionsQuery: () => mockCollections() }));

beforeEach(() => jest.clearAllMocks());

test('links open through the app, and a script is only text', () => {
  render(<Markdown>{'[Terms](zelkrewards://terms) and [this](javascript:alert(1))'}</Markdown>);
  fireEvent.click(screen.getByRole('link', { name: 'Terms' }));
  expect(mockOpenLink.mock.calls).toEqual([['zelkrewards://terms']]);
  expect(screen.getAllByRole('link')).toHaveLength(1);
  expect(screen.getByText('this')).toBeTruthy();
});

test('a picture stands in its place among the paragraphs', () => {
  const { container } = render(<Markdown>{'Before ![A room](https://img.zelk.example/a.png) after'}</Markdown>);
  const column = container.firstElementChild as Element;
  expect([...column.children].map((child) => child.textContent || 'picture')).toEqual(['Before ', 'picture', ' after']);
});

test('a picture in a link, in bold or in a heading is drawn, and the link still leads on', () => {
  const { container } = render(
    <Markdown>
      {
        'See **our ![Bold](https://img.zelk.example/b.png) best** and [![Menu](/a.png) more](/menu)\n\n# Hi ![H](/h.png)'
      }
    </Markdown>,
  );
  expect(container.querySelectorAll('img')).toHaveLength(3);
  expect(container.textContent).toBe('See our  best and  moreHi ');
  fireEvent.click(screen.getByRole('link', { name: 'Menu' }));
  fireEvent.click(screen.getByRole('link', { name: 'more' }));
  expect(mockOpenLink.mock.calls).toEqual([['/menu'], ['/menu']]);
});

test('a caller restyles one element and replaces another', () => {
  render(
    <Markdown
      overrideStyles={{ paragraph: { lineHeight: 20 } }}
      rules={{
        strong: ({ key, children }) => <b key={key}>{`(${children[0]?.content})`}</b>,
        heading2: ({ key }, title) => <h4 key={key}>{title}</h4>,
      }}
    >
      {'## Terms\n\nEarn **more**'}
    </Markdown>,
  );
  expect(screen.getByRole('heading', { name: 'Terms', level: 4 })).toBeTruthy();
  expect(screen.getByText('(more)')).toBeTruthy();
  expect(screen.getByText('Earn').style.lineHeight).toBe('20px');
});

test.each([null, undefined, ''])('no text (%p) draws nothing', (text) => {
  expect(render(<Markdown>{text}</Markdown>).container.innerHTML).toBe('');
});

test('a kind of block that came after this version is left out', () => {
  const newer = { id: '1', _modelApiKey: 'poll', title: 'Which one?' } as unknown as TextBlockRecord;
  expect(render(<TextBlocks blocks={[newer]} />).container.innerHTML).toBe('');
});

interface BenefitProps {
  onClose?: () => void;
  ctaRoute?: RouteRecord | null;
}

const BENEFITS: RouteRecord = {
  id: 'r',
  _modelApiKey: 'route',
  name: null,
  externalUrlMobile: 'zelkrewards://wallet',
};

function Benefit({ onClose = () => {}, ctaRoute = BENEFITS }: BenefitProps) {
  const sheet = useCmsContentSheet(true);
  const closeSheet = () => {
    onClose();
    sheet.close();
  };
  return (
    <GestureHandlerRootView>
      <CmsContentSheet
        sheetRef={sheet.ref}
        isOpen={sheet.isOpen}
        closeSheet={closeSheet}
        title="Gold"
        content={[{ id: '1', _modelApiKey: 'editorial_text', text: 'Earn **more**.' }]}
        ctaText="See all"
        ctaRoute={ctaRoute}
      />
    </GestureHandlerRootView>
  );
}

test.each([
  ['its own button, which leads on', () => fireEvent.click(screen.getByRole('button', { name: 'See all' })), 1],
  ['the member', () => fireEvent.keyDown(document.body, { key: 'Escape' }), 0],
])('a content sheet that starts open is closed once by %s', async (_, leave, links) => {
  const onClose = jest.fn();
  render(<Benefit onClose={onClose} />);
  expect(await screen.findByRole('dialog', { name: 'Gold' })).toBeTruthy();
  leave();
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(mockOpenLink).toHaveBeenCalledTimes(links);
});

const TAB = { id: 'PayRent', _modelApiKey: 'catalog_tab', name: 'Pay rent' };

test.each<[string, Partial<RouteRecord> | null, string[] | undefined]>([
  [
    'a tab of the app goes before the website',
    { navigationRef: TAB, externalUrl: '/rent' },
    ['zelkrewards://rent?deepLinkTabId=PayRent'],
  ],
  ['no route only closes', null, []],
  ['a screen that this version lacks has no button', { externalUrlMobile: 'zelkrewards://no/such/screen' }, undefined],
])('the button of a content sheet: %s', async (_, fields, links) => {
  render(<Benefit ctaRoute={fields && { id: 'r', _modelApiKey: 'route', name: null, ...fields }} />);
  await screen.findByRole('dialog', { name: 'Gold' });
  const button = screen.queryByRole('button', { name: 'See all' });
  if (!links) return expect(button).toBeNull();
  fireEvent.click(button as HTMLElement);
  expect(mockOpenLink.mock.calls.flat()).toEqual(links);
});

test.each([
  ['loading', {}],
  ['an empty answer', { currentData: { collections: [] } }],
  ['the answer for another place', { data: { collections: [{ id: '1', title: 'Lofts' }] } }],
])('collections: %s draws nothing', (_, answer) => {
  mockCollections.mockReturnValue(answer);
  expect(render(<DynamicContent location="Boston" />).container.innerHTML).toBe('');
});

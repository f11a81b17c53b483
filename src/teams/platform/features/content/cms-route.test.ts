import { openableLink } from './cms-route';

jest.mock('@app/navigation/known-links', () => ({ leadsSomewhere: (link: string) => !link.includes('unbuilt') }));

const WEB = 'https://zelk.example/dining';

test.each<[object, string | undefined]>([
  [
    { externalUrlMobile: 'zelkrewards://rent', navigationRef: { id: 'Dining' }, externalUrl: WEB },
    'zelkrewards://rent',
  ],
  [{ navigationRef: { id: 'Dining' }, externalUrl: WEB }, 'zelkrewards://neighborhood?deepLinkTabId=Dining'],
  [{ externalUrlMobile: '', navigationRef: { id: 'unknown' }, externalUrl: WEB }, WEB],
  [{ externalUrlMobile: 'zelkrewards://unbuilt', externalUrl: WEB }, undefined],
  [{ _modelApiKey: 'sheet', externalUrl: WEB }, undefined],
  [{ _modelApiKey: 'benefit_section', slug: 'dining' }, 'zelkrewards://benefits'],
])('%j opens %s', (fields, link) => {
  expect(openableLink({ _modelApiKey: 'route', ...fields })).toBe(link);
});

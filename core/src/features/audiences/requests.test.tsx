import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useAudienceIds } from './requests';

const asked: unknown[] = [];
const get = async (request: unknown) => {
  asked.push(request);
  return { data: { audienceIds: ['a', 'b'] } };
};

function Audiences({ skip }: { skip?: boolean }) {
  const { audienceIds, audienceIdsString } = useAudienceIds({ skip });
  return <p>{JSON.stringify([audienceIds, audienceIdsString])}</p>;
}

test('the audiences of a member are asked for once, and not at all while nobody wants them', async () => {
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const draw = (skip: boolean) => (
    <Provider store={store}>
      <Audiences skip={skip} />
      <Audiences skip={skip} />
    </Provider>
  );
  const { rerender } = render(draw(true));
  expect(screen.getAllByText('[[],""]')).toHaveLength(2);
  expect(asked).toEqual([]);
  rerender(draw(false));
  expect(await screen.findAllByText('[["a","b"],"a,b"]')).toHaveLength(2);
  expect(asked).toEqual([{ url: '/audiences', auth: true, priority: 0 }]);
});

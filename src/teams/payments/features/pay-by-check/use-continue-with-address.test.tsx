import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { showToast } from '@kit/toasts/show-toast';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useContinueWithAddress } from './use-continue-with-address';

const goOn = jest.fn();
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const store = createAppStore({} as ThunkExtra);
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

test.each([
  { lineOne: 'P.O. Box 12', checkMailType: 'FEDEX_TWO_DAY', goesOn: false },
  { lineOne: 'P.O. Drawer 7', checkMailType: 'FEDEX_TWO_DAY', goesOn: false },
  { lineOne: '163 Mill Street', checkMailType: 'FEDEX_TWO_DAY', goesOn: true },
  { lineOne: 'P.O. Box 12', checkMailType: 'USPS', goesOn: true },
])('a check to $lineOne by $checkMailType goes on: $goesOn', async ({ lineOne, checkMailType, goesOn }) => {
  jest.clearAllMocks();
  const { result } = renderHook(useContinueWithAddress, { wrapper });
  await result.current({ recipient: { lineOne }, checkMailType }, goOn);
  expect(goOn).toHaveBeenCalledTimes(goesOn ? 1 : 0);
  expect(jest.mocked(showToast).mock.calls).toEqual(
    goesOn ? [] : [[{ type: 'negative', title: expect.stringContaining('PO boxes') }]],
  );
});

import { SHARE_ORIGIN } from '@core/services/navigation/link-settings';
import { getShareMessage } from './share';

const CLASS = { zelkClassId: 'y7=1=a=2', brand: 'y7', title: 'Slow Flow', locationName: 'Y7 Studio' };
const LINK = `${SHARE_ORIGIN}redeem/fitness/y7/y7=1=a=2`;

test.each([
  [CLASS, `Check out this class: Slow Flow at Y7 Studio - ${LINK}`],
  [{ ...CLASS, locationName: undefined }, `Check out this class: Slow Flow - ${LINK}`],
  [{ ...CLASS, brand: undefined }, 'Check out this class: Slow Flow at Y7 Studio - '],
  [{ ...CLASS, title: undefined }, undefined],
])('%j', (fitnessClass, message) => expect(getShareMessage(fitnessClass)).toBe(message));

import { getTravelSvcApiHost, setTravelSvcApiHost } from './service-host';

test('the host can be read only while one is set', () => {
  expect(getTravelSvcApiHost).toThrow('not configured');
  setTravelSvcApiHost('https://travel.example.com');
  expect(getTravelSvcApiHost()).toBe('https://travel.example.com');
  setTravelSvcApiHost('');
  expect(getTravelSvcApiHost).toThrow('not configured');
});

import { openBookingPage } from '@core/features/placements/booking-providers';
import { handleError } from '@core/services/errors/handle-error';
import { showToast } from '@kit/toasts/show-toast';
import { inAppBrowser } from '@platform/in-app-browser';
import { openSystemLink } from '@platform/links';
import { renderHook, waitFor } from '@testing-library/react';
import { Linking, Platform } from 'react-native';
import { openMapsWithAddress, openMapsWithLocation, useAddressWith3rdParty } from './links';

jest.mock('@platform/links', () => ({ openSystemLink: jest.fn(async () => {}) }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));
jest.mock('@core/services/errors/handle-error', () => ({ handleError: jest.fn() }));

afterEach(() => {
  jest.restoreAllMocks();
  jest.clearAllMocks();
});

test.each([
  ['android', "geo:40.7,-74?q=40.7,-74(Joe's%20Pizza)"],
  ['ios', "https://maps.apple.com/?ll=40.7,-74&q=Joe's%20Pizza"],
  ['web', 'https://www.google.com/maps/search/?api=1&query=40.7,-74'],
] as const)('directions on %s use a link that opens there', (os, link) => {
  jest.replaceProperty(Platform, 'OS', os);
  openMapsWithLocation(40.7, -74, "Joe's Pizza");
  expect(openSystemLink).toHaveBeenCalledWith(link);
});

test.each([
  ['android', 'geo:0,0?q=8%20Elm%20%232'],
  ['ios', 'https://maps.apple.com/?q=8%20Elm%20%232'],
  ['web', 'https://www.google.com/maps/search/?api=1&query=8%20Elm%20%232'],
] as const)('directions to an address on %s look it up there', (os, link) => {
  jest.replaceProperty(Platform, 'OS', os);
  openMapsWithAddress('8 Elm #2');
  expect(openSystemLink).toHaveBeenCalledWith(link);
});

test('directions open in the browser on a phone without a maps app', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  jest.spyOn(console, 'warn').mockImplementation();
  const openPage = jest.spyOn(inAppBrowser, 'open').mockResolvedValue();
  jest.mocked(openSystemLink).mockRejectedValueOnce(new Error('No Activity found to handle Intent'));
  openMapsWithLocation(40.7, -74);
  await waitFor(() =>
    expect(openPage).toHaveBeenCalledWith('https://www.google.com/maps/search/?api=1&query=40.7,-74'),
  );
});

test('a booking link that is no web address stays closed', () => {
  jest.spyOn(console, 'warn').mockImplementation();
  openBookingPage('zelkrewards://rent/pay');
  openBookingPage('https://tables.example/lina');
  expect(jest.mocked(openSystemLink).mock.calls).toEqual([['https://tables.example/lina']]);
});

test('an address opens encoded, and a map app that can’t open is named', async () => {
  const canOpen = jest.spyOn(Linking, 'canOpenURL');
  const { openAppleMaps, openGoogleMaps } = renderHook(() => useAddressWith3rdParty({ address: '8 Elm #2' })).result
    .current;
  canOpen.mockResolvedValueOnce(true).mockRejectedValueOnce(new Error('No answer'));
  await openAppleMaps();
  await openGoogleMaps();
  expect(jest.mocked(openSystemLink).mock.calls).toEqual([['https://maps.apple.com/?address=8%20Elm%20%232']]);
  expect(showToast).toHaveBeenCalledWith(expect.objectContaining({ title: 'Failed to open Google Maps' }));
  expect(handleError).toHaveBeenCalledWith(expect.objectContaining({ tags: { operationId: 'openGoogleMaps' } }));
});

import { screen } from '@testing-library/react';
import type { ComponentType } from 'react';
import AwayNoticeScreen from '../features/away-notices/AwayNoticeScreen';
import DocumentCenterScreen from '../features/documents/DocumentCenterScreen';
import GuestRegistrationScreen from '../features/guests/GuestRegistrationScreen';
import MyPackagesScreen from '../features/packages/MyPackagesScreen';
import { showAtHome } from './test-support';

const DAYS = { startDate: '2027-01-01', endDate: '2027-01-03' };
const ACCESS = { accessStartDate: '2027-01-01', accessEndDate: '2027-01-03' };

test.each<[string, ComponentType, good: object, bad: object | null]>([
  ['away-notices', AwayNoticeScreen, { id: '1', body: 'Good one', ...DAYS }, { id: '2', body: 'Undated' }],
  ['guests', GuestRegistrationScreen, { id: '1', guestName: 'Good one', ...ACCESS }, { id: '2' }],
  ['packages', MyPackagesScreen, { id: '1', sender: { name: 'Good one' }, createTime: '2027-01-01' }, null],
  ['documents', DocumentCenterScreen, { id: '1', name: 'Good one' }, null],
])('one unreadable record leaves the other %s on the page', async (list, Page, good, bad) => {
  showAtHome(<Page />, { answers: { [`/property/alder/resident/ada/${list}`]: [bad, good] } });
  expect(await screen.findByText('Good one')).toBeTruthy();
  expect(screen.queryByText('Undated')).toBeNull();
});
